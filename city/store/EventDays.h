#pragma once

#include <algorithm>

#include "app/api/ops/specialevent/SpecialEventRecords.h"
#include "city/server/Call.h"
#include "city/store/CityDay.h"

namespace Zorvan {

// The days around today of which somebody asks for the events.
struct EventDays {
  EventDays(const Call& call, const SpecialEventRequest& request) {
    const DateTime today = CityDay::BeginningOf(call.Now);
    From = today.AddDays(-1.0 * std::clamp(request.DaysBefore, 0, Most));
    Until = today.AddDays(1.0 + std::clamp(request.DaysAfter, 0, Most));
  }

  DateTime From, Until;

 private:
  static constexpr std::int32_t Most = 3660;
};

}  // namespace Zorvan
