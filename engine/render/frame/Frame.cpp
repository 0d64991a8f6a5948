/*
 * Holds the small sums over a recorded frame: how much of a light reaches a point, the time for
 * its shaders and its count of triangles.
 */
#include "engine/render/frame/Frame.h"

#include <algorithm>

#include "engine/core/App.h"
#include "engine/math/Math.h"

namespace Zorvan {

float FrameLight::StrengthAt(Vector3 point) const {
  if (Place.W == 0) return 1;
  const Vector3 way = point - Place.Xyz();
  // Half the range away, a quarter of the light is left.
  const float fade = std::max(1 - way.Length() * Place.W, 0.f);
  const float cosine = Vector3::Dot(way.Normalized(), Aim.Xyz());
  // For an Aim.W of -3 the soft edge ends at -1.4, below any cosine, so such a light has no cone.
  return fade * fade * Math::SmoothStep(Aim.W, Aim.W * 0.6f + 0.4f, cosine);
}

float Frame::TimeNow() {
  // Shaders count in single precision; the jump of wind and water once an hour goes unnoticed.
  constexpr double Period = 3600;
  return static_cast<float>(std::fmod(App::Current().Time().GameTime(), Period));
}

std::size_t MeshDraw::TriangleCount() const {
  // Ink draws the mesh a second time.
  const std::size_t copies = Instances ? Instances->size() : HasInk ? 2 : 1;
  return Range.IndexCount / 3 * copies;
}

std::size_t Frame::TriangleCount() const {
  std::size_t count = 0;
  for (const MeshDraw& draw : Draws) count += draw.TriangleCount();
  return count;
}

}  // namespace Zorvan
