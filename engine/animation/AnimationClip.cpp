/*
 * Checks keyed tracks when a clip is made and reads values from them at any time afterwards.
 * Sample takes the first key's time and slices of Values without looking, so it counts on the
 * constructor having refused empty, unsorted or badly sized tracks. Between two keys it mixes
 * numbers along a straight line and rotations along the arc.
 */
#include "engine/animation/AnimationClip.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace Zorvan {

namespace {

bool AreFinite(const std::vector<float>& numbers) {
  return std::ranges::all_of(numbers, [](float number) { return std::isfinite(number); });
}

// Sorted still allows equal neighbours, so two keys at one time make a jump.
bool IsSound(const AnimationTrack& track) {
  return !track.Times.empty() && track.Values.size() == track.Times.size() * track.Width() &&
         AreFinite(track.Times) && AreFinite(track.Values) && std::ranges::is_sorted(track.Times);
}

// The last key at or before a time that lies inside the track.
std::size_t KeyBefore(const std::vector<float>& times, float seconds) {
  // Most tracks are keyed at an even rate, where the key can be computed.
  const float share = (seconds - times.front()) / (times.back() - times.front());
  // Five even keys from 0 to 2 s, asked for 1.2 s: the share is 0.6, times 4 is 2.4, so key 2 is
  // tried, and 1.0 <= 1.2 < 1.5 confirms it. Unevenly spaced keys may fail that check and are
  // searched for.
  const std::size_t guess = share < 1 ? static_cast<std::size_t>(share * (times.size() - 1)) : 0;
  if (guess + 1 < times.size() && times[guess] <= seconds && seconds < times[guess + 1]) {
    return guess;
  }
  // Of keys that share a time this finds the last, so the key after it is later and Sample does
  // not divide by zero.
  return std::ranges::upper_bound(times, seconds) - times.begin() - 1;
}

void MixRotations(const float* a, const float* b, float t, float* value) {
  const float dot = a[0] * b[0] + a[1] * b[1] + a[2] * b[2] + a[3] * b[3];
  float ofA = 1 - t, ofB = t;
  // Close keys are told apart well enough by a straight line.
  if (std::abs(dot) < 0.98f) {
    // The usual division by the sine of the whole angle is left out, since the scaling to length 1
    // below makes up for it.
    const float angle = std::acos(std::abs(dot));
    ofA = std::sin(ofA * angle);
    ofB = std::sin(ofB * angle);
  }
  // A quaternion and its negative are the same rotation; turning the sign takes the shorter way
  // round.
  if (dot < 0) ofB = -ofB;
  float square = 0;
  for (int i = 0; i < 4; ++i) {
    value[i] = a[i] * ofA + b[i] * ofB;
    square += value[i] * value[i];
  }
  const float scale = square > 0 ? 1 / std::sqrt(square) : 0;
  for (int i = 0; i < 4; ++i) value[i] *= scale;
}

}  // namespace

void AnimationTrack::Sample(float seconds, float* value) const {
  const int width = Width();
  // Written as a negation so that NaN lands here too and gives the first key. A track with a
  // single key always ends here, which spares KeyBefore a span of zero.
  if (!(seconds > Times.front()) || seconds >= Times.back()) {
    std::copy_n(seconds >= Times.back() ? Values.end() - width : Values.begin(), width, value);
    return;
  }
  const std::size_t key = KeyBefore(Times, seconds);
  const float* from = &Values[key * width];
  const float* to = from + width;
  const float t = IsStepped ? 0 : (seconds - Times[key]) / (Times[key + 1] - Times[key]);
  if (Kind == TrackKind::Rotation) return MixRotations(from, to, t, value);
  for (int i = 0; i < width; ++i) value[i] = from[i] + (to[i] - from[i]) * t;
}

AnimationClip::AnimationClip(std::string name, std::vector<AnimationTrack> tracks,
                             std::vector<AnimationEvent> events)
    : _name(std::move(name)), _tracks(std::move(tracks)), _events(std::move(events)) {
  for (const AnimationTrack& track : _tracks) {
    if (!IsSound(track)) {
      throw std::invalid_argument("clip " + _name + ": the keys of '" + track.Path +
                                  "' are damaged");
    }
    _length = std::max(_length, track.Times.back());
  }
  for (const AnimationEvent& event : _events) {
    if (!std::isfinite(event.Time) || event.Time < 0) {
      throw std::invalid_argument("clip " + _name + ": the event " + event.Name + " has no time");
    }
    _length = std::max(_length, event.Time);
  }
  // Stable, so events at the same time keep the order in which they were given.
  std::ranges::stable_sort(_events, {}, &AnimationEvent::Time);
}

}  // namespace Zorvan
