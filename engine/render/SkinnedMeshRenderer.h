#pragma once

#include <optional>

#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

// Shows a mesh that follows bones and blend shapes. A mesh without a skin, and the part of a bone
// that is missing, stands with the renderer's object.
//   renderer->SetMesh(mesh);
//   renderer->Bones = {hips, spine, …};  // in the order of the mesh's BindPoses
//   renderer->SetBlendShapeWeight(mesh->BlendShapeIndex("Blink"), 100);
class SkinnedMeshRenderer final : public Renderer {
 public:
  const std::shared_ptr<const Mesh>& GetMesh() const { return _mesh; }
  // All blend shapes go back to 0.
  void SetMesh(std::shared_ptr<const Mesh> mesh);

  std::vector<Ref<SceneObject>> Bones;
  // One for each bone, for a mesh that was bound to bones with other axes or another scale: from
  // those to these. Empty for all others.
  std::vector<Matrix4> BoneChanges;
  // From the mesh to the bone as it was bound.
  Matrix4 BindPose(std::size_t bone) const;
  Ref<SceneObject> RootBone;

  // In the space of the root bone, or of the object without one. Until they are set they are the
  // mesh's as it was bound, with room for limbs that move.
  Bounds LocalBounds() const;
  void SetLocalBounds(const Bounds& bounds) { _localBounds = bounds; }
  Bounds WorldBounds() const override;
  // Tight around the vertices as the bones hold them now; too dear for every frame.
  Bounds PosedBounds() const;

  // From 0 to 100. A shape that the mesh does not have stays 0.
  int BlendShapeCount() const { return static_cast<int>(_weights.size()); }
  float GetBlendShapeWeight(int index) const;
  void SetBlendShapeWeight(int index, float weight);

 private:
  void PrefetchForRecord() const override;
  void Record(FrameRecorder& recorder) override;
  const SceneObject* Figure() const override;
  Matrix4 PlaceOfBone(std::size_t index) const;

  std::shared_ptr<const Mesh> _mesh;
  std::vector<float> _weights;
  std::optional<Bounds> _localBounds;
  // The bounds as bound, and the root bone that they were worked out for.
  mutable std::optional<std::pair<const SceneObject*, Bounds>> _asBound;
};

}  // namespace Zorvan
