#pragma once

#include <functional>

namespace Zorvan {

// Queues a job for the main thread; the answers of the device arrive there, never inside the call.
using DevicePost = std::function<void(std::function<void()>)>;

}  // namespace Zorvan
