/*
 * Fits a world box around the eight moved corners of the local one; turning can make any corner
 * the outermost, so two would not do.
 */
#include "app/core/authoring/Renderer.h"

#include "engine/core/SceneObject.h"

namespace Zorvan {

Bounds Renderer::WorldBounds() const {
  std::array<Vector3, 8> corners = BoundsExtension::GetVertices(LocalBounds);
  for (Vector3& corner : corners) corner = Owner()->TransformPoint(corner);
  const auto [min, max] = VectorUtils::GetMinMax(corners);
  return Bounds::FromMinMax(min, max);
}

}  // namespace Zorvan
