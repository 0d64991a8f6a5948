#include "engine/window/WorldScale.h"

#include <algorithm>
#include <cmath>

namespace Zorvan {

namespace {

// Beyond 30 pictures a second, sharper ones are worth more than further ones.
constexpr WorldScale::Seconds FrameTime{1 / 30.f};
constexpr float LeastShare = 0.4f;
// Of a machine whose speed is not known yet.
constexpr float FirstShare = 0.65f;
// A size that nearly fits stays. Any other is reached in steps that nobody sees.
constexpr float Tolerance = 0.08f, Step = 0.04f;

}  // namespace

WorldScale::WorldScale() : _share(FirstShare) {
  _fitting.fill(FirstShare);
}

float WorldScale::Next(bool isMoving) {
  _isMoving = isMoving;
  return isMoving ? _share : 1;
}

void WorldScale::Took(Seconds time) {
  // Most of a still picture is a copy of the one before.
  if (!_isMoving) return;
  const float fitting = _share * std::sqrt(FrameTime / std::max(time, Seconds(1e-4f)));
  _fitting[_count++ % _fitting.size()] = std::clamp(fitting, LeastShare, 1.f);
  // Now and then a frame has more to do, and says nothing of the next ones.
  std::array<float, 5> sorted = _fitting;
  std::ranges::sort(sorted);
  const float ratio = sorted[sorted.size() / 2] / _share;
  _isChanging = std::abs(ratio - 1) > (_isChanging ? Step / 2 : Tolerance);
  if (_isChanging) _share = std::min(_share * std::clamp(ratio, 1 - Step, 1 + Step), 1.f);
}

}  // namespace Zorvan
