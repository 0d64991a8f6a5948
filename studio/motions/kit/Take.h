#pragma once

// Poses one after another, joined by curves that ease at every turning point and never overshoot.
//
//   Take().To(.3, raised).Poster().Swing(3, .2, left, right).Rest(.4)

#include <functional>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "studio/motions/kit/Pose.h"

namespace Zorvan::Studio::Acting {

class Take {
 public:
  explicit Take(const Pose& first = Standing()) : _keys{{0, first}} {}
  // For movement that is worked out rather than posed; `pose` gets the share of the time gone by.
  static Take Computed(float seconds, const std::function<Pose(float)>& pose);

  Take& To(float seconds, Pose pose);
  Take& Hold(float seconds) { return To(seconds, _keys.back().Value); }
  Take& Swing(int times, float secondsEach, const Pose& one, const Pose& other);
  Take& Rest(float seconds) { return To(seconds, Standing()); }
  // Back to the first pose, and on through it without a stop.
  Take& Loop(float seconds);
  Take& Blink(float atSeconds);
  Take& Event(std::string name);
  // Wherever the poses stand at that moment.
  Take& Cue(float atSeconds, std::string event, float number = 0);
  // Of a loop: once, on the way into it.
  Take& OpenWith(std::string event);
  // The latest pose is the one on the motion's thumbnail.
  Take& Poster();

  float Length() const { return _keys.back().Time; }
  float PosterTime() const { return _posterTime; }
  const std::string& Opening() const { return _opening; }
  bool IsLoop() const { return _isLoop; }
  Pose At(float seconds) const;
  AnimationClip ToClip(std::string name) const;

 private:
  struct Key {
    float Time;
    Pose Value;
  };
  Pose Between(float seconds) const;

  std::vector<Key> _keys;
  std::vector<float> _blinks;
  std::vector<AnimationEvent> _events;
  std::string _opening;
  float _posterTime = 0;
  bool _isLoop = false;
  bool _isComputed = false;
};

struct ShapeWeight {
  const char* Mesh;
  const char* Shape;
  float Weight;
};
std::vector<ShapeWeight> ShapesOf(const Expression& expression);

}  // namespace Zorvan::Studio::Acting
