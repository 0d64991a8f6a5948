#pragma once

#include "studio/songs/Wave.h"

namespace Zorvan::Studio::Band {

using Four = float __attribute__((vector_size(16)));

// Four ringing modes at once, each a point that goes round and draws nearer to the middle.
class FourModes {
 public:
  // `keep` is what is left of it after a sample, `turns` where it begins.
  void Set(int index, float hertz, float level, float keep, float turns) {
    _x[index] = level * std::sin(2 * Pi * turns);
    _y[index] = -level * std::cos(2 * Pi * turns);
    _turn[index] = keep * std::cos(2 * Pi * hertz / Rate);
    _lift[index] = keep * std::sin(2 * Pi * hertz / Rate);
  }

  Four Next() {
    const Four x = _x * _turn - _y * _lift;
    _y = _x * _lift + _y * _turn;
    return _x = x;
  }

 private:
  Four _x{}, _y{}, _turn{}, _lift{};
};

inline float SumOf(Four four) {
  return four[0] + four[1] + four[2] + four[3];
}

}  // namespace Zorvan::Studio::Band
