#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/time/TimeSpan.h"

namespace Zorvan {

// A calendar date and time of day in units of 100 nanoseconds since the start of year 1. Comparison
// looks at the clock reading alone, never at the kind.
class DateTime {
 public:
  enum class Kind : std::uint8_t { Unspecified, Utc, Local };

  constexpr DateTime() = default;
  constexpr explicit DateTime(std::int64_t ticks, Kind kind = Kind::Unspecified)
      : _data(static_cast<std::uint64_t>(ticks) | static_cast<std::uint64_t>(kind) << 62) {}
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
           int millisecond = 0, Kind kind = Kind::Unspecified);

  static constexpr DateTime MinValue() { return DateTime(); }
  static constexpr DateTime MaxValue() { return DateTime(3155378975999999999); }
  static DateTime FromUnixMilliseconds(std::int64_t value, Kind kind = Kind::Utc);

  // ISO 8601 with "T" or a blank, with or without fraction, "Z" or offset. A text with an offset
  // becomes the device's local reading of that instant; one without stays as read.
  static std::optional<DateTime> ParseIso(std::string_view text);
  // The forms of ParseIso and the usual general forms ("2026/1/2 3:04:05").
  static std::optional<DateTime> Parse(std::string_view text);

  constexpr std::int64_t Ticks() const { return static_cast<std::int64_t>(_data & ~(3ULL << 62)); }
  constexpr Kind GetKind() const { return static_cast<Kind>(_data >> 62); }

  int Year() const { return Parts().Year; }
  int Month() const { return Parts().Month; }
  int Day() const { return Parts().Day; }
  int Hour() const { return static_cast<int>(Ticks() / (TimeSpan::PerSecond * 3600) % 24); }
  int Minute() const { return static_cast<int>(Ticks() / (TimeSpan::PerSecond * 60) % 60); }
  int Second() const { return static_cast<int>(Ticks() / TimeSpan::PerSecond % 60); }
  int Millisecond() const { return static_cast<int>(Ticks() / TimeSpan::PerMillisecond % 1000); }
  int DayOfWeek() const { return static_cast<int>((Ticks() / TimeSpan::PerDay + 1) % 7); }
  DateTime Date() const { return DateTime(Ticks() - Ticks() % TimeSpan::PerDay, GetKind()); }
  TimeSpan TimeOfDay() const { return {Ticks() % TimeSpan::PerDay}; }
  static int DaysInMonth(int year, int month);

  DateTime AddMilliseconds(double value) const { return *this + TimeSpan::FromSeconds(value / 1000); }
  DateTime AddSeconds(double value) const { return *this + TimeSpan::FromSeconds(value); }
  DateTime AddMinutes(double value) const { return *this + TimeSpan::FromMinutes(value); }
  DateTime AddHours(double value) const { return *this + TimeSpan::FromHours(value); }
  DateTime AddDays(double value) const { return *this + TimeSpan::FromDays(value); }
  // Keeps to the month's last day.
  DateTime AddMonths(int months) const;

  DateTime ToLocal() const;
  DateTime ToUtc() const;
  std::int64_t ToUnixMilliseconds() const;

  // Patterns of y, M, d, H, h, m, s, f, F, t; "ddd" and "dddd" name the weekday in the language.
  // "O" is the form with seven fraction digits and zone that travels in JSON.
  std::string Format(std::string_view pattern, bool japanese = false) const;

  // Results beyond the calendar stop at its ends.
  friend DateTime operator+(DateTime a, TimeSpan b);
  friend DateTime operator-(DateTime a, TimeSpan b) { return a + TimeSpan{-b.Ticks}; }
  friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return {a.Ticks() - b.Ticks()}; }
  friend constexpr bool operator==(DateTime a, DateTime b) { return a.Ticks() == b.Ticks(); }
  friend constexpr auto operator<=>(DateTime a, DateTime b) { return a.Ticks() <=> b.Ticks(); }

 private:
  struct YearMonthDay {
    int Year, Month, Day;
  };
  YearMonthDay Parts() const;

  std::uint64_t _data = 0;
};

}  // namespace Zorvan
