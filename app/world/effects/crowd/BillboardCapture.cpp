/*
 * Works out the size of one view in a square atlas and its scale against the whole, giving 0 where
 * a divisor is 0. With the defaults a view is 1024 / 4 = 256 wide, so the scales are 0.25 and 4.
 */
#include "app/world/effects/crowd/BillboardCapture.h"

#include <algorithm>
#include <cmath>

namespace Zorvan {

namespace {

Vector2 Ratio(IntPair a, IntPair b) {
  const auto ratio = [](int top, int bottom) { return bottom == 0 ? 0 : 1.f * top / bottom; };
  return {ratio(a.X, b.X), ratio(a.Y, b.Y)};
}

}  // namespace

int BillboardCapture::EdgeCount() const {
  // Rounds down: 16 slices give 4, and so do 20.
  return static_cast<int>(std::sqrt(std::max(*_sliceCount, 0)));
}

IntPair BillboardCapture::FrameUnitSize() const {
  const int edge = EdgeCount();
  return edge == 0 ? IntPair() : IntPair{_outputSize->X / edge, _outputSize->Y / edge};
}

Vector2 BillboardCapture::CaptureTexCoordScale() const {
  return Ratio(FrameUnitSize(), *_outputSize);
}

Vector2 BillboardCapture::OutputTexCoordScale() const {
  return Ratio(*_outputSize, FrameUnitSize());
}

}  // namespace Zorvan
