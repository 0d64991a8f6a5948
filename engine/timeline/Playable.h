#pragma once

#include <memory>
#include <vector>

namespace Zorvan {

class Object;
class PlayableBehaviour;
class PlayableGraph;

// A node of a timeline as somebody plays it: a track, whose inputs are its clips in their order, or
// a clip.
class Playable {
 public:
  // None for a track that has nothing to do by itself.
  const std::shared_ptr<PlayableBehaviour>& Behaviour() const { return _behaviour; }
  const std::vector<Playable>& Inputs() const { return _inputs; }

  // Seconds since the clip's start; a track's are those of the timeline.
  double Time() const { return _time; }
  double Duration() const { return _duration; }
  // How much a clip counts: 0 while the time lies outside of it, less than 1 while it fades.
  float Weight() const { return _weight; }

 private:
  friend class PlayableGraph;

  std::shared_ptr<PlayableBehaviour> _behaviour;
  std::vector<Playable> _inputs;
  double _time = 0, _duration = 0;
  float _weight = 0;
  bool _isInside = false, _isPlaying = false;
};

// What a clip or a track does. Every player has its own, for as long as it has the timeline. A call
// that fails is reported and keeps nobody else from a turn.
class PlayableBehaviour {
 public:
  virtual ~PlayableBehaviour() = default;

  // At the first evaluation since the player was made or stopped, and when it stops.
  virtual void OnGraphStart(const Playable& self) {}
  virtual void OnGraphStop(const Playable& self) {}

  // The player runs and its time has come into the clip; for a track, the player runs.
  virtual void OnBehaviourPlay(const Playable& self) {}
  // The time has left the clip, or the player pauses or stops.
  virtual void OnBehaviourPause(const Playable& self) {}
  // For clips that play, in every evaluation; the first comes right after OnBehaviourPlay.
  virtual void PrepareFrame(const Playable& self) {}

  // For tracks, in every evaluation, after all clips. The inputs' weights tell how to mix them; the
  // target is what the track is bound to, or none.
  virtual void ProcessFrame(const Playable& self, Object* target) {}
};

}  // namespace Zorvan
