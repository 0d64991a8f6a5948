#pragma once

#include <vector>

namespace Zorvan {

// A value over the distance from the listener: 0 is the source, 1 its maximum distance. It runs
// straight from key to key, and level before the first and behind the last.
struct DistanceCurve {
  struct Key {
    float Time = 0, Value = 0;
    friend bool operator==(const Key&, const Key&) = default;
  };

  float Evaluate(float time) const;
  friend bool operator==(const DistanceCurve&, const DistanceCurve&) = default;

  std::vector<Key> Keys;
};

}  // namespace Zorvan
