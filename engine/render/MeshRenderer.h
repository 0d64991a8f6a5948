/*
 * Holds one shared mesh and gives it to the frame together with the object's transform; the mesh
 * may be replaced or taken away at any time.
 */
#pragma once

#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

// Shows a rigid mesh where its object stands.
//   auto* renderer = SceneObject::Create("box")->Add<MeshRenderer>();
//   renderer->SetMesh(Mesh::Cube());
//   renderer->SetMaterial(Material::Create("Scenery"));
class MeshRenderer final : public Renderer {
 public:
  MeshRenderer() = default;
  MeshRenderer(std::shared_ptr<const Mesh> mesh, std::shared_ptr<Material> material);

  const std::shared_ptr<const Mesh>& GetMesh() const { return _mesh; }
  void SetMesh(std::shared_ptr<const Mesh> mesh) { _mesh = std::move(mesh); }

  Bounds WorldBounds() const override;

 private:
  void Record(FrameRecorder& recorder) override;
  // The address of the member, not of the mesh: it is never null itself, but what it points to may
  // be.
  const std::shared_ptr<const Mesh>* RigidMesh() const override { return &_mesh; }

  std::shared_ptr<const Mesh> _mesh;
};

}  // namespace Zorvan
