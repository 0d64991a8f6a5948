/*
 * Curves are cubic pieces between keys, each shaped by the slopes at its two ends; ReadTuned works
 * out the slopes that the text leaves out.
 */
#include "engine/math/Curve.h"

#include <algorithm>

#include "engine/assets/ReadTuned.h"

namespace Zorvan {

namespace {

float Slope(const Curve::Key& from, const Curve::Key& to) {
  return to.Time > from.Time ? (to.Value - from.Value) / (to.Time - from.Time) : 0;
}

}  // namespace

Curve Curve::Linear(float startTime, float start, float endTime, float end) {
  const float slope = Slope({startTime, start}, {endTime, end});
  return {{{startTime, start, slope, slope}, {endTime, end, slope, slope}}};
}

Curve Curve::EaseInOut(float startTime, float start, float endTime, float end) {
  return {{{startTime, start}, {endTime, end}}};
}

float Curve::Evaluate(float time) const {
  if (Keys.empty()) return 0;
  // The first key after the time, so the span below is never 0. Of keys at one time the last
  // counts, which makes a jump.
  const auto next = std::ranges::upper_bound(Keys, time, {}, &Key::Time);
  if (next == Keys.begin()) return Keys.front().Value;
  if (next == Keys.end()) return Keys.back().Value;
  const Key &from = next[-1], &to = *next;
  const float span = to.Time - from.Time, t = (time - from.Time) / span;
  // The first part eases between the values, the second bends it by the slopes. From 0 to 1 at t =
  // 0.25 they give 0.15625 and, with both slopes 1, 0.09375: together 0.25, a straight line.
  return from.Value + (to.Value - from.Value) * t * t * (3 - 2 * t) +
         span * t * (1 - t) * (from.Out * (1 - t) - to.In * t);
}

bool ReadTuned(std::string_view text, Curve& curve) {
  std::vector<Curve::Key> keys;
  bool wasPlain = false;
  for (const std::string_view item : SplitTuned(text, ';')) {
    const std::vector<std::string_view> parts = SplitTuned(item, ',');
    if (parts.size() != 2 && parts.size() != 4) return false;
    Curve::Key key;
    float* const values[] = {&key.Time, &key.Value, &key.In, &key.Out};
    for (std::size_t i = 0; i < parts.size(); ++i) {
      if (!ReadTuned(parts[i], *values[i])) return false;
    }
    if (!keys.empty() && key.Time < keys.back().Time) return false;
    // A plain key's way out is known only once the next key is read. In "0,1;0.2,1;1,0" the middle
    // one arrives with 0 and leaves with -1 / 0.8 = -1.25.
    if (wasPlain) keys.back().Out = Slope(keys.back(), key);
    wasPlain = parts.size() == 2;
    if (wasPlain && !keys.empty()) key.In = Slope(keys.back(), key);
    keys.push_back(key);
  }
  // Only now, so that a text that fails leaves the curve as it was.
  curve.Keys = std::move(keys);
  return true;
}

}  // namespace Zorvan
