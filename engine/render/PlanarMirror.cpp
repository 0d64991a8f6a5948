/*
 * Draws a unit quad, scaled to Size, with the look that the recorder hands back for a reflection
 * in the quad's plane.
 */
#include "engine/render/PlanarMirror.h"

#include "engine/math/Plane.h"
#include "engine/render/frame/FrameRecorder.h"

namespace Zorvan {

Matrix4 PlanarMirror::Place() const {
  return Owner()->LocalToWorld() * Matrix4::Scale({Size.X, Size.Y, 1});
}

Bounds PlanarMirror::WorldBounds() const {
  return Mesh::Quad()->LocalBounds().Transformed(Place());
}

void PlanarMirror::Record(FrameRecorder& recorder) {
  // A picture that is itself a reflection stops here; otherwise two facing mirrors would ask for
  // each other's picture without end.
  if (recorder.IsReflection()) return;
  const Plane glass = Plane::Through(Owner()->Position(), Owner()->Forward());
  if (auto look = recorder.Reflect(glass, Tint)) recorder.AddDraw(Mesh::Quad(), Place(), look);
}

}  // namespace Zorvan
