#pragma once

#include <random>

#include "tests/support/Stranger.h"

namespace Zorvan {

class Reveller;

// Spends the evening where the others are, with a program of their own, and does in each frame
// whatever might spoil it: asks, answers, takes, leaves behind, screams, comes and goes.
class Troublemaker {
 public:
  // Where this one is.
  Troublemaker(City& city, Reveller& host);

  // In each frame.
  void Act(double seconds);

 private:
  std::uint32_t Any(std::uint32_t count) { return _random() % count; }
  std::int32_t AnyThing() { return _things.empty() ? 1 : _things[Any(_things.size())]; }
  ReplicatedObjectId AnyObject() { return 1 + Any(60); }
  void TalkOfSeats();
  void TakeThings();
  void Misbehave();

  Stranger _member;
  std::mt19937 _random{7};
  std::vector<std::int32_t> _things;
  std::uint32_t _time = 0;
};

}  // namespace Zorvan
