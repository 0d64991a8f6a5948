/*
 * Holds a length of time as one signed count of ticks, so that sums, differences and comparisons
 * are plain integer work. The From functions for seconds and longer units all pass through
 * FromSeconds and its rounding; the Total functions give the whole length in one unit, the others
 * just one part of it.
 */
#pragma once

#include <compare>
#include <cstdint>

namespace Zorvan {

// A length of time in units of 100 nanoseconds.
struct TimeSpan {
  static constexpr std::int64_t PerMillisecond = 10'000;
  static constexpr std::int64_t PerSecond = 10'000'000;
  static constexpr std::int64_t PerDay = 864'000'000'000;

  std::int64_t Ticks = 0;

  static constexpr TimeSpan FromMilliseconds(std::int64_t value) { return {value * PerMillisecond}; }
  // The cast cuts toward zero, so half a tick is added away from zero first: 29.999999 ticks
  // become 30, not 29, and likewise below zero.
  static constexpr TimeSpan FromSeconds(double value) {
    return {static_cast<std::int64_t>(value * PerSecond + (value < 0 ? -0.5 : 0.5))};
  }
  static constexpr TimeSpan FromMinutes(double value) { return FromSeconds(value * 60); }
  static constexpr TimeSpan FromHours(double value) { return FromSeconds(value * 3600); }
  static constexpr TimeSpan FromDays(double value) { return FromSeconds(value * 86400); }

  constexpr double TotalMilliseconds() const { return static_cast<double>(Ticks) / PerMillisecond; }
  constexpr double TotalSeconds() const { return static_cast<double>(Ticks) / PerSecond; }
  constexpr double TotalMinutes() const { return TotalSeconds() / 60; }
  constexpr double TotalHours() const { return TotalSeconds() / 3600; }
  constexpr double TotalDays() const { return TotalSeconds() / 86400; }
  // These four cut toward zero, and a negative length has negative parts: -90 minutes give -1 hour
  // and -30 minutes.
  constexpr int Days() const { return static_cast<int>(Ticks / PerDay); }
  constexpr int Hours() const { return static_cast<int>(Ticks / (PerSecond * 3600) % 24); }
  constexpr int Minutes() const { return static_cast<int>(Ticks / (PerSecond * 60) % 60); }
  constexpr int Seconds() const { return static_cast<int>(Ticks / PerSecond % 60); }

  friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;
  friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.Ticks + b.Ticks}; }
  friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.Ticks - b.Ticks}; }
  friend constexpr TimeSpan operator-(TimeSpan a) { return {-a.Ticks}; }
};

}  // namespace Zorvan
