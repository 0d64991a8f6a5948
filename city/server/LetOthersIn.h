#pragma once

#include <chrono>
#include <thread>

#include "city/server/Call.h"

namespace Zorvan {

// Between two pieces of a long change, so that nobody waits for all of it. What the first has written
// stays, whatever becomes of the call.
inline void LetOthersIn(Call& call) {
  call.Aside([] { std::this_thread::sleep_for(std::chrono::microseconds(200)); });
}

}  // namespace Zorvan
