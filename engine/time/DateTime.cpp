/*
 * Turns calendar dates into a single count of ticks and back, and reads, writes and shifts them.
 * Reading goes from text through Scanner and ParseWith to DateTicks; writing goes back through
 * Parts, which Format and AddMonths share. ToLocal and ToUtc both ask LocalOffsetSeconds for the
 * device's offset, whose answers are cached per thread. Shifts by a TimeSpan end in the addition
 * at the bottom, which holds results within the calendar.
 */
#include "engine/time/DateTime.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <ctime>

namespace Zorvan {

namespace {

// Ticks from the start of year 1 to 1 January 1970: 719162 days of 864,000,000,000 ticks each.
constexpr std::int64_t UnixEpochTicks = 621355968000000000;

bool IsLeap(int year) { return (year % 4 == 0 && year % 100 != 0) || year % 400 == 0; }

// Counts the whole years before `year`, with one more day for each leap year among them. For 1970,
// y is 1969: 718685 + 492 - 19 + 4 = 719162 days.
std::int64_t DaysBeforeYear(int year) {
  const std::int64_t y = year - 1;
  return y * 365 + y / 4 - y / 100 + y / 400;
}

// Days before each month of a common year. The thirteenth entry lets DaysInMonth subtract
// neighbours for December too.
constexpr std::array<int, 13> DaysBeforeMonth = {0,   31,  59,  90,  120, 151, 181,
                                                 212, 243, 273, 304, 334, 365};

// Checks nothing: `month` must be 1 to 12, as it indexes the table. The leap day counts only from
// March on, because in February `day` itself covers it.
std::int64_t DateTicks(int year, int month, int day) {
  const std::int64_t days = DaysBeforeYear(year) + DaysBeforeMonth[month - 1] +
                            (month > 2 && IsLeap(year) ? 1 : 0) + day - 1;
  return days * TimeSpan::PerDay;
}

// Offsets change at full quarters of an hour at most. The last answers are kept, because the system
// takes long for each and the same dates come by the thousand.
std::int64_t LocalOffsetSeconds(std::int64_t unixSeconds) {
  struct Answer {
    // No real quarter reaches this value, so an unused slot can't pass for an answer.
    std::int64_t Quarter = INT64_MIN;
    long Zone = 0;
    std::int64_t Offset = 0;
  };
  static thread_local std::array<Answer, 64> answers;
  // Rounds down before 1970 as well: second -1 belongs to quarter -1, where plain division would
  // put it into quarter 0 with the seconds after it.
  const std::int64_t quarter = unixSeconds / 900 - (unixSeconds % 900 < 0);
  // A negative quarter wraps to a huge unsigned number, which still finds a proper slot since 64
  // divides its range: -1 goes to slot 63. Quarters that share a slot replace each other.
  Answer& answer = answers[static_cast<std::size_t>(quarter) % answers.size()];
  // A change of the process's `timezone` value outdates an answer as well.
  if (answer.Quarter != quarter || answer.Zone != timezone) {
    std::time_t time = unixSeconds;
    std::tm local{};
    localtime_r(&time, &local);
    answer = {quarter, timezone, local.tm_gmtoff};
  }
  return answer.Offset;
}

// Reads numbers and marks from the front of a text.
struct Scanner {
  std::string_view Rest;

  // Takes at most `maxDigits`, which also keeps the value from overflowing. Digits are used up
  // even when there are too few, so a caller has to give up after a failure.
  bool Number(int minDigits, int maxDigits, int& value) {
    value = 0;
    int digits = 0;
    while (digits < maxDigits && !Rest.empty() && Rest[0] >= '0' && Rest[0] <= '9') {
      value = value * 10 + (Rest[0] - '0');
      Rest.remove_prefix(1);
      ++digits;
    }
    return digits >= minDigits;
  }
  bool Mark(std::string_view marks) {
    if (Rest.empty() || marks.find(Rest[0]) == std::string_view::npos) return false;
    Rest.remove_prefix(1);
    return true;
  }
  // The first digit is worth 1,000,000 ticks, so ".5" gives 5,000,000. After seven digits the unit
  // is 0, and further ones are read but add nothing.
  std::int64_t Fraction() {
    std::int64_t ticks = 0, unit = TimeSpan::PerSecond / 10;
    while (!Rest.empty() && Rest[0] >= '0' && Rest[0] <= '9') {
      ticks += (Rest[0] - '0') * unit;
      unit /= 10;
      Rest.remove_prefix(1);
    }
    return ticks;
  }
};

std::optional<DateTime> ParseWith(std::string_view text, std::string_view dateMarks,
                                  int minDigits) {
  Scanner scan{text};
  int year, month, day, hour = 0, minute = 0, second = 0;
  std::int64_t fraction = 0;
  if (!scan.Number(4, 4, year) || !scan.Mark(dateMarks) || !scan.Number(minDigits, 2, month) ||
      !scan.Mark(dateMarks) || !scan.Number(minDigits, 2, day)) {
    return std::nullopt;
  }
  // The time may be missing, which means midnight. Once begun it needs hour and minute; only
  // seconds may carry a fraction.
  if (scan.Mark("Tt ")) {
    if (!scan.Number(minDigits, 2, hour) || !scan.Mark(":") || !scan.Number(2, 2, minute)) {
      return std::nullopt;
    }
    if (scan.Mark(":")) {
      if (!scan.Number(2, 2, second)) return std::nullopt;
      if (scan.Mark(".,")) fraction = scan.Fraction();
    }
  }
  // The month is checked before DaysInMonth uses it as an index. Hour 24 and second 60 are
  // refused.
  if (year < 1 || month < 1 || month > 12 || day < 1 || day > DateTime::DaysInMonth(year, month) ||
      hour > 23 || minute > 59 || second > 59) {
    return std::nullopt;
  }
  const std::int64_t ticks = DateTicks(year, month, day) +
                             ((hour * 60LL + minute) * 60 + second) * TimeSpan::PerSecond +
                             fraction;
  if (scan.Rest.empty()) return DateTime(ticks);
  if (scan.Mark("Zz")) {
    if (!scan.Rest.empty()) return std::nullopt;
    return DateTime(ticks, DateTime::Kind::Utc).ToLocal();
  }
  // The sign has to be looked at before Mark takes it away. Minutes and colon are optional: "+09",
  // "+0900" and "+09:00" mean the same.
  const bool negative = scan.Rest[0] == '-';
  int offsetHours, offsetMinutes = 0;
  if (!scan.Mark("+-") || !scan.Number(2, 2, offsetHours)) return std::nullopt;
  scan.Mark(":");
  if (!scan.Rest.empty() && !scan.Number(2, 2, offsetMinutes)) return std::nullopt;
  if (!scan.Rest.empty()) return std::nullopt;
  const std::int64_t offset = (offsetHours * 60LL + offsetMinutes) * 60 * TimeSpan::PerSecond;
  // The offset is what the reading is ahead of UTC, so it goes off again: 12:00+09:00 is 03:00
  // UTC.
  const DateTime utc = DateTime(ticks, DateTime::Kind::Utc) + TimeSpan{negative ? offset : -offset};
  return utc.ToLocal();
}

// Sunday comes first to match DayOfWeek, which gives 0 for it.
constexpr std::array<std::string_view, 7> WeekdaysEn = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                                        "Thursday", "Friday", "Saturday"};
constexpr std::array<std::string_view, 7> WeekdaysJa = {"日", "月", "火", "水", "木", "金", "土"};

// Widens but never cuts: 2026 at width 1 stays "2026".
std::string Padded(std::int64_t value, std::size_t width) {
  std::string text = std::to_string(value);
  if (text.size() < width) text.insert(0, width - text.size(), '0');
  return text;
}

}  // namespace

// The parts are summed without a check, so hour 25 runs into the next day; the month must be 1 to
// 12.
DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond,
                   Kind kind)
    : DateTime(DateTicks(year, month, day) +
                   ((hour * 60LL + minute) * 60 + second) * TimeSpan::PerSecond +
                   millisecond * TimeSpan::PerMillisecond,
               kind) {}

// Only Local moves the clock; Unspecified keeps the UTC reading and just drops the label.
DateTime DateTime::FromUnixMilliseconds(std::int64_t value, Kind kind) {
  const DateTime utc = DateTime(UnixEpochTicks, Kind::Utc) + TimeSpan::FromMilliseconds(value);
  return kind == Kind::Local ? utc.ToLocal() : DateTime(utc.Ticks(), kind);
}

std::optional<DateTime> DateTime::ParseIso(std::string_view text) { return ParseWith(text, "-", 2); }

// Blanks at the end must go first, or ParseWith would take one for the mark before a time. Month,
// day and hour may have one digit, minutes and seconds need two.
std::optional<DateTime> DateTime::Parse(std::string_view text) {
  while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
  while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
  return ParseWith(text, "-/.", 1);
}

int DateTime::DaysInMonth(int year, int month) {
  return month == 2 && IsLeap(year) ? 29 : DaysBeforeMonth[month] - DaysBeforeMonth[month - 1];
}

DateTime::YearMonthDay DateTime::Parts() const {
  std::int64_t days = Ticks() / TimeSpan::PerDay;
  // 400 years have 146097 days, so this is a close guess that the loops put right. For 1 January
  // 1970, 719162 * 400 / 146097 is 1968, the guess 1969, and the second loop moves on to 1970.
  int year = static_cast<int>(days * 400 / 146097) + 1;
  while (DaysBeforeYear(year) > days) --year;
  while (DaysBeforeYear(year + 1) <= days) ++year;
  days -= DaysBeforeYear(year);
  int month = 1;
  while (days >= DaysInMonth(year, month)) days -= DaysInMonth(year, month++);
  return {year, month, static_cast<int>(days) + 1};
}

DateTime DateTime::AddMonths(int months) const {
  const YearMonthDay date = Parts();
  // Months counted through from year 0. 31 January 2024 plus 1 gives 24289, which is year 2024 and
  // month 2; the day then drops to 29.
  const int index = date.Year * 12 + date.Month - 1 + months;
  const int year = index / 12, month = index % 12 + 1;
  // Has to come before DaysInMonth, since a negative index would also give a month below 1.
  if (year < 1) return MinValue();
  if (year > 9999) return MaxValue();
  const int day = std::min(date.Day, DaysInMonth(year, month));
  return DateTime(DateTicks(year, month, day) + TimeOfDay().Ticks, GetKind());
}

// Here as in ToUtc, a reading without a kind counts as one of the device's clock.
DateTime DateTime::ToLocal() const {
  if (GetKind() != Kind::Utc) return DateTime(Ticks(), Kind::Local);
  const std::int64_t unixSeconds = (Ticks() - UnixEpochTicks) / TimeSpan::PerSecond;
  const DateTime local = *this + TimeSpan{LocalOffsetSeconds(unixSeconds) * TimeSpan::PerSecond};
  // The sum still carries the kind Utc, so the reading is labelled anew.
  return DateTime(local.Ticks(), Kind::Local);
}

DateTime DateTime::ToUtc() const {
  if (GetKind() == Kind::Utc) return *this;
  // Offsets are looked up by UTC, which isn't known yet, so the reading stands in for it and the
  // second lookup corrects the guess. Where the offset goes from +1 to +2 hours at 01:00 UTC, a
  // reading of 01:30 first finds +2 and guesses 23:30; there it is +1, which gives 00:30.
  const std::int64_t reading = (Ticks() - UnixEpochTicks) / TimeSpan::PerSecond;
  const std::int64_t guess = reading - LocalOffsetSeconds(reading);
  const DateTime utc = *this - TimeSpan{LocalOffsetSeconds(guess) * TimeSpan::PerSecond};
  return DateTime(utc.Ticks(), Kind::Utc);
}

std::int64_t DateTime::ToUnixMilliseconds() const {
  return (ToUtc().Ticks() - UnixEpochTicks) / TimeSpan::PerMillisecond;
}

std::string DateTime::Format(std::string_view pattern, bool japanese) const {
  if (pattern == "O" || pattern == "o") {
    std::string text = Format("yyyy-MM-ddTHH:mm:ss.fffffff");
    if (GetKind() == Kind::Utc) return text + "Z";
    if (GetKind() == Kind::Unspecified) return text;
    const std::int64_t minutes = (Ticks() - ToUtc().Ticks()) / TimeSpan::PerSecond / 60;
    // The sign is written apart, since -30 minutes would lose it in the division by 60.
    const std::int64_t size = minutes < 0 ? -minutes : minutes;
    return text + (minutes < 0 ? "-" : "+") + Padded(size / 60, 2) + ":" + Padded(size % 60, 2);
  }
  const YearMonthDay date = Parts();
  std::string result;
  for (std::size_t i = 0; i < pattern.size();) {
    const char mark = pattern[i];
    if (mark == '\\' && i + 1 < pattern.size()) {
      result += pattern[i + 1];
      i += 2;
      continue;
    }
    if (mark == '\'') {
      // A quote that isn't closed runs to the end of the pattern.
      const std::size_t end = std::min(pattern.find('\'', i + 1), pattern.size());
      result += pattern.substr(i + 1, end - i - 1);
      i = end + 1;
      continue;
    }
    // The length of a run of the same letter chooses width or form.
    std::size_t count = 1;
    while (i + count < pattern.size() && pattern[i + count] == mark) ++count;
    switch (mark) {
      case 'y': result += Padded(count == 2 ? date.Year % 100 : date.Year, count); break;
      case 'M': result += Padded(date.Month, count); break;
      case 'd':
        if (count <= 2) {
          result += Padded(date.Day, count);
        } else if (japanese) {
          result += WeekdaysJa[DayOfWeek()];
          if (count > 3) result += "曜日";
        } else {
          result += WeekdaysEn[DayOfWeek()].substr(0, count == 3 ? 3 : std::string_view::npos);
        }
        break;
      case 'H': result += Padded(Hour(), count); break;
      // Hours 0 and 12 both give 12, and 13 gives 1.
      case 'h': result += Padded((Hour() + 11) % 12 + 1, count); break;
      case 'm': result += Padded(Minute(), count); break;
      case 's': result += Padded(Second(), count); break;
      // Padded to seven digits before the cut, so 500,000 ticks with "fff" give "050". Digits are
      // cut off, not rounded, and "F" keeps zeros at the end like "f".
      case 'f':
      case 'F': result += Padded(Ticks() % TimeSpan::PerSecond, 7).substr(0, count); break;
      case 't': result += Hour() < 12 ? "AM" : "PM"; break;
      default: result.append(count, mark); break;
    }
    i += count;
  }
  return result;
}

DateTime operator+(DateTime a, TimeSpan b) {
  std::int64_t ticks;
  const std::int64_t last = DateTime::MaxValue().Ticks();
  // The sum must not leave the calendar in either direction, because the kind sits in the top two
  // bits and a negative count would overwrite it.
  if (__builtin_add_overflow(a.Ticks(), b.Ticks, &ticks)) ticks = b.Ticks < 0 ? 0 : last;
  return DateTime(std::clamp<std::int64_t>(ticks, 0, last), a.GetKind());
}

}  // namespace Zorvan
