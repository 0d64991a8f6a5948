#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Zorvan {

// What somebody does, or what befalls them, so many seconds after all have met. The verbs and what
// their numbers mean are in Deeds.cpp and RandomEvening.cpp.
struct Deed {
  double At = 0;
  int Who = 0;
  std::string What;
  double A = 0, B = 0;
};

// An evening as a text of lines:
//   place plaza 4 12 7     where, how many people, from which hour on, and with which chances (or 0)
//   5.1 1 use 3 0          after 5.1 s the second one uses the thing 3
struct EveningPlan {
  static EveningPlan Parse(const std::string& text);
  // The same seed always gives the same evening.
  static EveningPlan ByChance(const std::string& place, std::uint32_t seed, double seconds);
  std::string ToText() const;

  std::string Place;
  int People = 0;
  int Hour = 12;
  std::uint32_t Chances = 0;
  std::vector<Deed> Deeds;
};

}  // namespace Zorvan
