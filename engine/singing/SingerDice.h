#pragma once

#include <cstdint>

namespace Zorvan {

// Chance from -1 to 1, the same everywhere.
class SingerDice {
 public:
  explicit SingerDice(std::uint32_t seed) : _state(seed * 2654435761u | 1) {}

  float operator()() {
    _state ^= _state << 13;
    _state ^= _state >> 17;
    _state ^= _state << 5;
    return static_cast<float>(static_cast<std::int32_t>(_state)) * 0x1p-31f;
  }

 private:
  std::uint32_t _state;
};

}  // namespace Zorvan
