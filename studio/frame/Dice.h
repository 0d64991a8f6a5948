/*
 * Draws repeatable numbers from a single 64-bit state that each draw moves on, so the same seed
 * and the same order of calls give the same results.
 */
#pragma once

#include <cstdint>
#include <initializer_list>
#include <string_view>

namespace Zorvan::Studio {

// Chance that is the same with every standard library, which the std distributions are not.
class Dice {
 public:
  explicit Dice(std::uint64_t seed = 1) : _state(seed) {}
  explicit Dice(std::string_view name) : _state(0xcbf29ce484222325) {
    for (const unsigned char letter : name) _state = (_state ^ letter) * 0x100000001b3;
  }

  // Keeps 24 bits, as many as a float holds exactly; 2^23 of 2^24 lands halfway between low and
  // high.
  float operator()(float low, float high) { return low + (high - low) * (Next() >> 40) / 0x1p24f; }
  // The 31 bits left fit an int. The count has to be above zero.
  int Below(int count) { return static_cast<int>((Next() >> 33) % count); }
  bool OneIn(int count) { return Below(count) == 0; }
  template <class T>
  T Of(std::initializer_list<T> choices) {
    return choices.begin()[Below(static_cast<int>(choices.size()))];
  }

 private:
  std::uint64_t Next() {
    std::uint64_t mixed = _state += 0x9e3779b97f4a7c15;
    mixed = (mixed ^ mixed >> 30) * 0xbf58476d1ce4e5b9;
    mixed = (mixed ^ mixed >> 27) * 0x94d049bb133111eb;
    return mixed ^ mixed >> 31;
  }

  std::uint64_t _state;
};

}  // namespace Zorvan::Studio
