/*
 * Poses the nodes of an object from the motion clips of a track. Each frame starts from the rig's
 * rest pose, mixes in the clips that have weight and writes the result. Where none has weight, the
 * last clip begun is held at its end. The rig and the clips' channels belong to one object, so
 * they are made anew when the target changes.
 */
#include <cmath>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Rig.h"
#include "engine/core/SceneObject.h"
#include "engine/timeline/Playable.h"
#include "engine/timeline/TimelineKinds.h"
#include "engine/timeline/tracks/EngineTracks.h"

namespace Zorvan {

namespace {

struct MotionClip : PlayableAsset {
  double NaturalLength() const override { return Motion ? Motion->Length() : 0; }

  std::shared_ptr<AnimationClip> Motion;
  bool Loops = false;
};

// Poses the nodes below its object. Between clips, and after the last, the pose holds.
class MotionMixer : public PlayableBehaviour {
 public:
  explicit MotionMixer(const TimelineTrack& track) : _track(track) {
    for (const TimelineClip& clip : track.Clips) {
      // One entry for each clip, also for one without a motion, so that indices match those of the
      // track and the inputs.
      _clips.push_back({.Clip = static_cast<const MotionClip&>(*clip.Asset).Motion});
    }
  }

  void ProcessFrame(const Playable& self, Object* target) override {
    const auto object = dynamic_cast<SceneObject*>(target);
    if (object != _object) Take(object);
    if (!object) return;
    float total = 0;
    // The number of clips stands for none begun; with no clips at all the method returns below as
    // well.
    std::size_t last = _clips.size();
    for (std::size_t i = 0; i < _clips.size(); ++i) {
      total += self.Inputs()[i].Weight();
      // Time is negative before a clip starts, so this ends at the last one in order that has
      // begun.
      if (self.Inputs()[i].Time() >= 0) last = i;
    }
    // Before the first clip the object is nobody's.
    if (last == _clips.size()) return;
    // The member still holds the last frame's pose, and a motion need not move every node.
    _pose = _rig->Rest();
    if (total <= 0) {
      // Sampling at the clip's full duration gives the pose it ended with.
      Sample(last, self.Inputs()[last].Duration(), _pose);
    } else {
      Mix(self, total);
    }
    _rig->Write(_pose);
  }

 private:
  void Take(SceneObject* object) {
    _object = object;
    _rig = object ? std::make_unique<Rig>(*object) : nullptr;
    for (BoundClip& clip : _clips) {
      // The channels were bound through the former rig and mean nothing to the new one.
      clip.Channels.clear();
      if (_rig && clip.Clip) _rig->Bind(clip, false);
    }
  }

  // Clips that fade in alone come out of the rest pose.
  void Mix(const Playable& self, float total) {
    // The rest pose has whatever weight the clips leave. One clip at 0.25 starts from 0.75 and is
    // mixed in by 0.25 / 1. Two at 0.5 leave it nothing: the first is taken whole, the second by
    // 0.5 / 1. A sum above 1 is evened out in the same way.
    float mixed = std::max(0.0f, 1 - total);
    for (std::size_t i = 0; i < _clips.size(); ++i) {
      const float weight = self.Inputs()[i].Weight();
      if (weight <= 0) continue;
      Pose pose = _rig->Rest();
      Sample(i, self.Inputs()[i].Time(), pose);
      mixed += weight;
      _pose.MixTowards(pose, weight / mixed);
    }
  }

  void Sample(std::size_t index, double seconds, Pose& pose) const {
    const auto& motion = static_cast<const MotionClip&>(*_track.Clips[index].Asset);
    // Without a motion the pose stays as passed in, so such a clip counts as the rest pose.
    if (!motion.Motion) return;
    const double length = motion.Motion->Length();
    // Two and a half seconds into a looping motion of 1 second shows it at 0.5.
    if (motion.Loops && length > 0) seconds = std::fmod(seconds, length);
    _rig->Sample(_clips[index], static_cast<float>(seconds), false, nullptr, pose);
  }

  const TimelineTrack& _track;
  Ref<SceneObject> _object;
  std::unique_ptr<Rig> _rig;
  std::vector<BoundClip> _clips;
  Pose _pose;
};

class MotionTrack : public TimelineTrackOf<SceneObject> {
  std::shared_ptr<PlayableBehaviour> CreateTrackMixer(PlayableGraph&, SceneObject&) const override {
    return std::make_shared<MotionMixer>(*this);
  }
  bool IsScript() const override { return false; }
};

}  // namespace

void AddMotionTrack() {
  TimelineKinds::Add<MotionTrack, MotionClip>("motion")
      .Field("motion", &MotionClip::Motion)
      .Field("loop", &MotionClip::Loops);
}

}  // namespace Zorvan
