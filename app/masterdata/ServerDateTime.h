#pragma once

#include <cstdint>

#include "engine/time/DateTime.h"

namespace Zorvan {

// The server's clock. It follows the device's until the server has told its time.
class ServerDateTime {
 public:
  // Stands still within a frame.
  static DateTime Now();
  // Counts from the next frame on. A reply without a time leaves the clock running.
  static void SetServerTime(DateTime dateTime);
  static DateTime UnixTimeMillisecondsToLocalDateTime(std::int64_t unixTimeMilliseconds);
};

}  // namespace Zorvan
