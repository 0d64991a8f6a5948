#pragma once

// A piece of movement: keyed values of nodes, which it names by their path, and events in between.
// Clips never change once they are made, so all who play one share it.
//
//   AnimationTrack turn{.Path = "door", .Kind = TrackKind::Rotation, .Times = {0, 1}, .Values = …};
//   auto clip = std::make_shared<AnimationClip>("Open", std::vector{turn});
//   animator->OverrideClip("MotionOneShot", clip);

#include <cstdint>
#include <string>
#include <vector>

namespace Zorvan {

enum class TrackKind : std::uint8_t { Position, Rotation, Scale, BlendShape };

struct AnimationTrack {
  // From the animator's object down, such as "hips/spine"; empty for that object itself. A step may
  // leap over nodes that the clip does not know of.
  std::string Path;
  TrackKind Kind = TrackKind::Rotation;
  // The name of a blend shape of the node's mesh.
  std::string Shape;
  // Seconds, rising.
  std::vector<float> Times;
  // For each time the local x y z, a rotation's x y z w, or a shape's weight from 0 to 100.
  std::vector<float> Values;
  // Holds each key until the next one.
  bool IsStepped = false;

  int Width() const {
    return Kind == TrackKind::Rotation ? 4 : Kind == TrackKind::BlendShape ? 1 : 3;
  }
  // Writes Width() numbers. Before the first key and after the last, these hold.
  void Sample(float seconds, float* value) const;
};

// Reaches every IAnimationEventReceiver on the object that plays the clip.
struct AnimationEvent {
  float Time = 0;
  std::string Name;
  float Number = 0;
  std::string Text;
};

struct IAnimationEventReceiver {
  virtual void OnAnimationEvent(const AnimationEvent& event) = 0;
};

class AnimationClip {
 public:
  // Lasts until its last key or event. Throws std::invalid_argument for a track without keys, with
  // times that fall, with too few or too many values, or with one that is not a number.
  AnimationClip(std::string name, std::vector<AnimationTrack> tracks,
                std::vector<AnimationEvent> events = {});

  const std::string& Name() const { return _name; }
  // Seconds.
  float Length() const { return _length; }
  const std::vector<AnimationTrack>& Tracks() const { return _tracks; }
  // In the order of their times.
  const std::vector<AnimationEvent>& Events() const { return _events; }

 private:
  std::string _name;
  std::vector<AnimationTrack> _tracks;
  std::vector<AnimationEvent> _events;
  float _length = 0;
};

}  // namespace Zorvan
