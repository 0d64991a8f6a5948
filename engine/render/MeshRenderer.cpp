/*
 * Reads the object's transform anew for both bounds and drawing, so a moved object needs no
 * notice. Without a mesh the bounds are default ones and nothing is recorded.
 */
#include "engine/render/MeshRenderer.h"

#include "engine/render/frame/FrameRecorder.h"

namespace Zorvan {

MeshRenderer::MeshRenderer(std::shared_ptr<const Mesh> mesh, std::shared_ptr<Material> material)
    : _mesh(std::move(mesh)) {
  SetMaterial(std::move(material));
}

Bounds MeshRenderer::WorldBounds() const {
  return (_mesh ? _mesh->LocalBounds() : Bounds()).Transformed(Owner()->LocalToWorld());
}

void MeshRenderer::Record(FrameRecorder& recorder) {
  if (_mesh) recorder.AddMesh(_mesh, Owner()->LocalToWorld());
}

}  // namespace Zorvan
