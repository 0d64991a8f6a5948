#pragma once

#include <cstdint>

#include "engine/time/DateTime.h"

namespace Zorvan {

// The server's clock. It follows the device's until the server has told its time.
class ServerDateTime {
 public:
  // Of the clocks of the city, which are those of Japan.
  static constexpr TimeSpan CityOffset = TimeSpan::FromHours(9);

  // Stands still within a frame.
  static DateTime Now();
  // Counts from the next frame on. A reply without a time leaves the clock running.
  static void SetServerTime(DateTime dateTime);
  // What the clocks of the city show then.
  static DateTime InCity(DateTime time);
  static DateTime UnixTimeMillisecondsToLocalDateTime(std::int64_t unixTimeMilliseconds);
};

}  // namespace Zorvan
