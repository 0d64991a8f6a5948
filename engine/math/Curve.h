#pragma once

// A value over time, through keys.
//
//   TUNED(Curve, _fade, Curve::EaseInOut(0, 1, 1, 0));   // fade=0,1;0.2,1;1,0
//   float alpha = _fade->Evaluate(t);

#include <string_view>
#include <vector>

namespace Zorvan {

struct Curve {
  struct Key {
    float Time = 0, Value = 0;
    // The slopes with which it arrives and leaves.
    float In = 0, Out = 0;

    bool operator==(const Key&) const = default;
  };

  static Curve Linear(float startTime, float start, float endTime, float end);
  static Curve EaseInOut(float startTime, float start, float endTime, float end);

  // Before the first key and after the last, these hold; 0 without keys.
  float Evaluate(float time) const;
  // So that it can serve as an ease.
  float operator()(float time) const { return Evaluate(time); }
  bool operator==(const Curve&) const = default;

  // By rising time.
  std::vector<Key> Keys;
};

// Keys of "time,value", which are joined by straight lines, or of "time,value,in,out".
bool ReadTuned(std::string_view text, Curve& curve);

}  // namespace Zorvan
