/*
 * Formats dates in the pattern of the user's language and words the time that is left until a
 * moment. The formatters share Write, which picks one of two patterns. The remaining time uses
 * coarser units the further away the target is.
 */
#include "app/text/DateTimeExtensions.h"

#include "app/masterdata/Localized.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan::DateTimeExtensions {

namespace {

std::string Write(DateTime value, std::string_view japanese, std::string_view english) {
  return value.Format(Localized(japanese, english));
}

}  // namespace

std::string ToLocalizedFullDateTime(DateTime value) {
  return Write(value, "yyyy/MM/dd HH:mm", "MM/dd/yyyy HH:mm");
}
std::string ToLocalizedLongDateTime(DateTime value) {
  return Write(value, "yyyy/MM/dd HH:mm:ss", "MM/dd/yyyy HH:mm:ss");
}
std::string ToLocalizedDateTime(DateTime value) {
  return Write(value, "yyyy/MM/dd HH", "MM/dd/yyyy HH");
}
std::string ToLocalizedDateOnly(DateTime value) { return Write(value, "yyyy/MM/dd", "MM/dd/yyyy"); }
std::string ToLocalizedDayMonthOnly(DateTime value) { return Write(value, "MM/dd", "dd/MM"); }

std::string GetLocalizedRemainingText(DateTime target, DateTime current) {
  if (target < current) return "";
  // Clocks may be put forward or back until then.
  const TimeSpan left = target.ToUtc() - current.ToUtc();
  // Integer division drops the rest at each step: 119 minutes count as 1 hour, and 59 seconds as 0
  // minutes.
  const std::int64_t minutes = left.Ticks / (TimeSpan::PerSecond * 60);
  const std::int64_t hours = minutes / 60;
  // From 24 hours on, the text names the target's date and hour instead of a duration.
  if (hours >= 24) return Texts::UntilTimeText({ToLocalizedDateTime(target)});
  if (hours >= 1) return Texts::UntilHoursText({hours});
  if (minutes >= 1) return Texts::UntilMinutesText({minutes});
  // Less than a whole minute is left, which includes a target equal to the current time.
  return Texts::UntilOneMinutesText();
}

std::string GetWeekTextEn(DateTime value) {
  constexpr const char* names[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
  // The table starts with Sunday, so the index must run from 0 for Sunday to 6 for Saturday.
  return names[value.DayOfWeek()];
}

std::string GetWeekTextJa(DateTime value) {
  constexpr const char* names[] = {"日", "月", "火", "水", "木", "金", "土"};
  return names[value.DayOfWeek()];
}

}  // namespace Zorvan::DateTimeExtensions
