#pragma once

#include <string>

#include "engine/time/DateTime.h"

namespace Zorvan {

// Until when a registration holds: places to stream from are free again at five in the morning, by
// the clocks of the city.
struct LiveSettingUtil {
  // The last moment of a use that begins then.
  static DateTime GetRoomResetAt(DateTime roomUseStartAt);
  static DateTime nextRoomResetAt() { return GetRoomResetAt(CityTime()); }
  // What the clocks of the city show now.
  static DateTime CityTime();
  // A reading of these clocks. Where the device's own differ it says whose they are.
  static std::string ToText(DateTime cityTime);
  // Of a moment in the device's time, such as those that the server tells.
  static DateTime ToCityTime(DateTime time);
  static DateTime FromCityTime(DateTime cityTime);
  // The device's clocks show the same.
  static bool IsDeviceOnCityTime();
};

}  // namespace Zorvan
