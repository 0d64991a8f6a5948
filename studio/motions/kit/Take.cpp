/*
 * Strings poses together as timed keys and samples them into an animation clip. The builder
 * methods append at the current end, so the order of calls is the order in time; `Event` and
 * `Poster` mark the end as it stands when they are called. `Between` blends two keys as plain
 * floats, `At` adds the trailing of head and hands and the eyelids, and `ToClip` solves the
 * resulting poses at even steps into tracks.
 */
#include "studio/motions/kit/Take.h"

#include <algorithm>
#include <bit>

#include "engine/math/Math.h"

namespace Zorvan::Studio::Acting {

using namespace Tailoring;

namespace {

using Numbers = std::array<float, sizeof(Pose) / sizeof(float)>;

constexpr float KeysPerSecond = 30, ComputedKeysPerSecond = 60;
// Head and hands trail the body a little; all at once looks like a puppet.
constexpr float TrailSeconds = .045f;

// The harmonic mean of two neighbouring speeds, 3 for 2 and 6, leans towards the slower one and so
// prevents overshoot. When the direction turns or one side stands still it is 0, which makes the
// curve ease at that key.
float Slope(float before, float after) {
  return before * after > 0 ? 2 * before * after / (before + after) : 0;
}

// A quaternion and its negative are the same rotation, but blending the numbers between opposite
// signs would take the long way round.
void TakeShortWay(Quaternion from, Quaternion& to) {
  if (Quaternion::Dot(from, to) < 0) to = {-to.X, -to.Y, -to.Z, -to.W};
}

void Append(AnimationTrack& track, float time, std::initializer_list<float> values) {
  track.Times.push_back(time);
  track.Values.insert(track.Values.end(), values);
}

// Drops the keys in the middle of a stretch without change.
void Thin(AnimationTrack& track) {
  const size_t width = track.Width(), count = track.Times.size();
  const auto key = [&](size_t i) { return track.Values.begin() + i * width; };
  const auto isSame = [&](size_t a, size_t b) { return std::equal(key(a), key(a + 1), key(b)); };
  std::vector<float> times, values;
  for (size_t i = 0; i < count; ++i) {
    // Neighbours are compared in the untouched track, so the first and last key of each flat
    // stretch survive. A track that never changes shrinks to two keys, and its length is kept.
    if (i > 0 && i + 1 < count && isSame(i, i - 1) && isSame(i, i + 1)) continue;
    times.push_back(track.Times[i]);
    values.insert(values.end(), key(i), key(i + 1));
  }
  track.Times = std::move(times);
  track.Values = std::move(values);
}

}  // namespace

// `ToClip` creates its tracks from this list and later fills them in the same order, so the
// entries and their order must not depend on the expression. Only the weights may.
std::vector<ShapeWeight> ShapesOf(const Expression& e) {
  return {{"eye_obj", "Blink", e.Blink},        {"eye_obj", "Blink_L", e.Wink},
          {"eye_obj", "Joy", e.SmilingEyes},    {"eye_obj", "Sorrow", e.Tears},
          {"eye_obj", "Squeeze", e.Squeeze},    {"eye_obj", "Angry", e.Angry * (1 - e.Squeeze)},
          {"eye_obj", "Surprise", e.Surprise},  {"eye_obj", "LookUp", e.LookUp},
          {"eyebrow_obj", "Joy", e.Laugh},      {"eyebrow_obj", "Angry", e.Angry},
          {"eyebrow_obj", "Sorrow", e.Sad},     {"eyebrow_obj", "Surprise", e.Surprise},
          {"mouth_obj", "Joy", e.Laugh},        {"mouth_obj", "Angry", e.Angry},
          {"mouth_obj", "Sorrow", e.Sad},       {"mouth_obj", "Fun", e.Smile},
          {"mouth_obj", "Surprise", e.Surprise}};
}

// The function is never asked for a share of 1: one second gives poses at 0, 1/60 and so on to
// 59/60, and `Loop` closes with the first pose again. The movement should therefore arrive where
// it began. `seconds` must be long enough for at least one step.
Take Take::Computed(float seconds, const std::function<Pose(float)>& pose) {
  const int steps = Math::RoundToInt(seconds * ComputedKeysPerSecond);
  Take take(pose(0));
  for (int i = 1; i < steps; ++i) take.To(seconds / steps, pose(float(i) / steps));
  take._isComputed = true;
  return take.Loop(seconds / steps);
}

Take& Take::To(float seconds, Pose pose) {
  // The pose is taken by value so that its signs can be matched to the key before it. Only the
  // arms hold quaternions; everything else in a pose blends as it is.
  for (const auto arm : {&Pose::RightArm, &Pose::LeftArm}) {
    TakeShortWay((_keys.back().Value.*arm).Shoulder, (pose.*arm).Shoulder);
    TakeShortWay((_keys.back().Value.*arm).Wrist, (pose.*arm).Wrist);
  }
  _keys.push_back({Length() + seconds, pose});
  return *this;
}

Take& Take::Swing(int times, float secondsEach, const Pose& one, const Pose& other) {
  for (int i = 0; i < times; ++i) To(secondsEach, one).To(secondsEach, other);
  return *this;
}

Take& Take::Loop(float seconds) {
  _isLoop = true;
  return To(seconds, _keys.front().Value);
}

Take& Take::Blink(float atSeconds) {
  _blinks.push_back(atSeconds);
  return *this;
}

Take& Take::Event(std::string name) {
  _events.push_back({.Time = Length(), .Name = std::move(name)});
  return *this;
}

Take& Take::Cue(float atSeconds, std::string event, float number) {
  _events.push_back({.Time = atSeconds, .Name = std::move(event), .Number = number});
  return *this;
}

Take& Take::OpenWith(std::string event) {
  _opening = std::move(event);
  return *this;
}

Take& Take::Poster() {
  _posterTime = Length();
  return *this;
}

// Needs at least two keys, no two at the same time. Times outside the take are clamped to its
// first or last key.
Pose Take::Between(float seconds) const {
  const int last = static_cast<int>(_keys.size()) - 1;
  int from = 0;
  while (from + 1 < last && _keys[from + 1].Time <= seconds) ++from;
  const auto numbers = [&](int key) { return std::bit_cast<Numbers>(_keys[key].Value); };
  const auto speeds = [&](int stretch) {
    Numbers speed{};
    // In a loop the stretch before the first is the last one, and the one after the last is the
    // first, so speed carries across the seam. Otherwise the speed beyond either end is 0 and the
    // take starts and stops gently.
    if (_isLoop) stretch = (stretch + last) % last;
    if (stretch < 0 || stretch >= last) return speed;
    const Numbers a = numbers(stretch), b = numbers(stretch + 1);
    const float time = _keys[stretch + 1].Time - _keys[stretch].Time;
    for (size_t i = 0; i < speed.size(); ++i) speed[i] = (b[i] - a[i]) / time;
    return speed;
  };

  const Numbers before = speeds(from - 1), during = speeds(from), after = speeds(from + 1);
  const float span = _keys[from + 1].Time - _keys[from].Time;
  const float t = Math::Clamp01((seconds - _keys[from].Time) / span), s = 1 - t;
  Numbers value = numbers(from);
  for (size_t i = 0; i < value.size(); ++i) {
    // A cubic Hermite curve: the first term eases from key to key, the other two add the speeds at
    // both ends. With every speed equal to 1 over one second, t = .25 gives .156 + .141 - .047 =
    // .25, a straight line.
    value[i] += span * (during[i] * t * t * (3 - 2 * t) + Slope(before[i], during[i]) * t * s * s -
                        Slope(during[i], after[i]) * t * t * s);
  }
  return std::bit_cast<Pose>(value);
}

Pose Take::At(float seconds) const {
  Pose pose = Between(seconds);
  // Worked-out movement is taken as it is: no trailing, no sharpened eyelids and no `_blinks`.
  if (_isComputed) return pose;
  const float fromAnEnd = std::min(seconds, Length() - seconds);
  // The delay shrinks to nothing towards both ends and is full from .25 seconds inwards. The clip
  // thus begins and ends exactly on its keys, which lets a loop's start, loop and end clips meet.
  const Pose earlier = Between(seconds - TrailSeconds * Math::SmoothStep(0, .25f, fromAnEnd));
  pose.HeadTurn = earlier.HeadTurn;
  pose.RightArm.Wrist = earlier.RightArm.Wrist;
  pose.LeftArm.Wrist = earlier.LeftArm.Wrist;
  // Eyes that linger half shut look drowsy.
  Expression& face = pose.Mood;
  // Weights up to .3 become fully open and from .7 fully closed; .4 drops to about .16, so the
  // lids pass quickly through the middle.
  for (float* lid : {&face.Blink, &face.Wink, &face.SmilingEyes, &face.Tears, &face.Squeeze}) {
    *lid = Math::SmoothStep(.3f, .7f, *lid);
  }
  for (const float blink : _blinks) {
    // The edges run backwards, so the weight grows as the moment nears: none at .085 seconds away,
    // full from .045.
    pose.Mood.Blink += Math::SmoothStep(.085f, .045f, std::abs(seconds - blink));
  }
  return pose;
}

AnimationClip Take::ToClip(std::string name) const {
  std::vector<AnimationTrack> tracks;
  for (int bone = 0; bone < BoneCount; ++bone) tracks.push_back({.Path = PathOf(bone)});
  tracks.push_back({.Path = PathOf(Hips), .Kind = TrackKind::Position});
  // An empty expression will do here, because only the names are used.
  for (const ShapeWeight& shape : ShapesOf({})) {
    tracks.push_back({.Path = std::string("head_GP/") + shape.Mesh,
                      .Kind = TrackKind::BlendShape,
                      .Shape = shape.Shape});
  }

  const int steps =
      Math::RoundToInt(Length() * (_isComputed ? ComputedKeysPerSecond : KeysPerSecond));
  Frames previous = RestPose();
  for (int step = 0; step <= steps; ++step) {
    // Dividing the length evenly puts the last sample exactly on the end. A take of .87 seconds
    // gets 26 steps of about .0335 seconds rather than 1/30.
    const float time = Length() * step / steps;
    const Pose pose = At(time);
    Frames bones = pose.Solve();
    auto track = tracks.begin();
    for (int bone = 0; bone < BoneCount; ++bone) {
      Quaternion& turn = bones[bone].Turn;
      TakeShortWay(previous[bone].Turn, turn);
      Append(*track++, time, {turn.X, turn.Y, turn.Z, turn.W});
    }
    Append(*track++, time, {bones[Hips].At.X, bones[Hips].At.Y, bones[Hips].At.Z});
    for (const ShapeWeight& shape : ShapesOf(pose.Mood)) {
      Append(*track++, time, {100 * shape.Weight});
    }
    // Keeps the signs chosen above, so that each sample is matched to the one actually written
    // before it.
    previous = bones;
  }
  std::ranges::for_each(tracks, Thin);
  return {std::move(name), std::move(tracks), _events};
}

}  // namespace Zorvan::Studio::Acting
