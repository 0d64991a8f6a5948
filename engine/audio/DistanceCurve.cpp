#include "engine/audio/DistanceCurve.h"

namespace Zorvan {

float DistanceCurve::Evaluate(float time) const {
  if (Keys.empty()) return 0;
  const auto to = std::ranges::find_if(Keys, [time](const Key& key) { return key.Time > time; });
  if (to == Keys.begin()) return to->Value;
  const Key& from = *(to - 1);
  if (to == Keys.end()) return from.Value;
  return std::lerp(from.Value, to->Value, (time - from.Time) / (to->Time - from.Time));
}

}  // namespace Zorvan
