#include "engine/render/BlobShadow.h"

#include "engine/render/frame/FrameRecorder.h"

namespace Zorvan {

namespace {

// Above paving that is not quite level.
constexpr Vector3 Lift{0, 0.025f, 0};
// The soft edge lies beyond the radius.
constexpr float Softness = 1.2f;

}  // namespace

Bounds BlobShadow::WorldBounds() const {
  const float reach = Radius * Softness * Owner()->LocalToWorld().Column(0).Xyz().Length();
  return {Owner()->Position() + Lift, {reach, 0, reach}};
}

void BlobShadow::Record(FrameRecorder& recorder) {
  const Bounds bounds = WorldBounds();
  if (!bounds.Center.IsFinite() || !bounds.Extents.IsFinite()) return;
  recorder.AddBlobShadow(bounds.Center, bounds.Extents.X, Opacity);
}

}  // namespace Zorvan
