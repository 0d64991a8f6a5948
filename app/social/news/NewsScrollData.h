#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/Callback.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

struct SystemInformations;

// A notice as a row of the list.
struct NewsScrollData {
  // So long a notice counts as new.
  static constexpr int NewDays = 7;

  // None outside of its period, and for dates that can't be read.
  static std::optional<NewsScrollData> IfCurrent(const SystemInformations& notice, DateTime now);
  bool IsRecent(DateTime now) const { return now < PublicationDate.AddDays(NewDays); }

  std::int64_t Id = 0;
  std::int32_t Tag = 0;
  std::string Title;
  DateTime PublicationDate;
  DateTime PeriodDate;
  Callback<void(const NewsScrollData&)> OnSelected;
  // From the one to the other no row takes a tap.
  Callback<void()> ItemSelectedNotifier;
  Callback<void()> DialogCloseNotifier;

  bool operator==(const NewsScrollData&) const = default;
};

}  // namespace Zorvan
