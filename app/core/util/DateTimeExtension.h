#pragma once

#include "engine/time/DateTime.h"

namespace Zorvan::DateTimeExtension {

// From six in the morning to six in the evening, by the time's own reading.
inline bool IsDayTime(DateTime time) { return time.Hour() >= 6 && time.Hour() < 18; }

}  // namespace Zorvan::DateTimeExtension
