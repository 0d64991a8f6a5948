#pragma once

#include <cstdint>

namespace Zorvan {

// Both cut off fractions, and multiply in single precision: 10 x 1.3 is 13.
struct ScoreCalculator {
  static std::int32_t CalcIncrementScore(std::int32_t score, float scoreScale) {
    return static_cast<std::int32_t>(static_cast<float>(score) * scoreScale);
  }
};

struct PowerCalculator {
  static std::int32_t Calc(std::int32_t increase, float scalePower) {
    return static_cast<std::int32_t>(static_cast<float>(increase) * scalePower);
  }
};

}  // namespace Zorvan
