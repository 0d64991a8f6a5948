#pragma once

#include <cstdint>

namespace Zorvan {

// How a wait for a session, a chat or a further scene has ended.
enum class TaskCompletionStatus : std::int32_t { Unknown, Succeed, Cancelled, Timeout, Fault };

}  // namespace Zorvan
