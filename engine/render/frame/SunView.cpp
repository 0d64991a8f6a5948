/*
 * Fits an orthographic lens along the sunlight to the casters within the shadow reach. Casters
 * outside are dropped, and the rest set the width, depth and resolution of the map.
 */
#include "engine/render/frame/SunView.h"

#include <algorithm>
#include <optional>

namespace Zorvan {

namespace {

constexpr float WidestSmallMap = 30;

void Grow(std::optional<Bounds>& all, const Bounds& more) {
  if (!all) all = more;
  all->Encapsulate(more);
}

}  // namespace

std::shared_ptr<const ShadowCasters> SeeFromSun(std::vector<MeshDraw> draws, const Mood& mood) {
  const Vector3 along = -mood.ToSun.Normalized();
  // With light from almost straight above, the usual up would be parallel to the view and give no
  // rotation.
  const Vector3 up = std::abs(along.Y) > 0.99f ? Vector3::Forward() : Vector3::Up();
  const Matrix4 view = Matrix4::View({}, Quaternion::LookRotation(along, up));
  const Bounds reach{mood.ShadowCenter, Vector3::One() * mood.ShadowReach};
  // Across holds the parts within reach and sets the width; deep holds whole casters, so that a
  // tower rising out of the reach towards the sun is not cut off.
  std::optional<Bounds> across, deep;
  std::erase_if(draws, [&](const MeshDraw& draw) {
    const Bounds bounds = draw.Mesh->LocalBounds().Transformed(draw.Place);
    if (!bounds.Intersects(reach)) return true;
    const Bounds within = Bounds::FromMinMax(Vector3::Max(bounds.Min(), reach.Min()),
                                             Vector3::Min(bounds.Max(), reach.Max()));
    Grow(across, within.Transformed(view));
    Grow(deep, bounds.Transformed(view));
    return false;
  });
  if (draws.empty()) return nullptr;

  // Extents of 50 give a margin of 0.7.
  const Vector3 margin = Vector3::One() * 0.2f + across->Extents * 0.01f;
  const Vector3 low = across->Min() - margin, high = across->Max() + margin;
  const float width = std::max(high.X - low.X, high.Y - low.Y);
  const int size = width > WidestSmallMap ? 4096 : 2048;
  // The view looks along negative z, so distances are negated: z from -40 to -10 gives planes at 9
  // and 41.
  const Matrix4 lens =
      Matrix4::Ortho(low.X, high.X, low.Y, high.Y, -deep->Max().Z - 1, -deep->Min().Z + 1);
  return std::make_shared<ShadowCasters>(std::move(draws), lens * view, size, width / size);
}

}  // namespace Zorvan
