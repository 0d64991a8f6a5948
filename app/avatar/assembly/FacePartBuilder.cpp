/*
 * Puts the meshes of a loaded face part beside the body's own ones that they replace, hides those,
 * and binds the new ones to the body's skeleton.
 */
#include "app/avatar/assembly/FacePartBuilder.h"

#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

namespace {

// Tells where the new mesh belongs.
SceneObject* Replace(AvatarStructure& structure, SkinnedMeshRenderer& mesh) {
  for (const Ref<SkinnedMeshRenderer>& base : structure.BodyPartRenderers) {
    // The base's name has to contain the whole name of the new mesh; without a match the mesh goes
    // directly below the body.
    if (!NameContains(base, mesh.Name())) continue;
    base->SetActive(false);
    base->Owner()->SetName(base->Name() + "_base");
    AvatarStructure::TakeBounds(mesh, *base);
    return base->Owner()->Parent();
  }
  return structure.Body;
}

}  // namespace

Task<> FacePartBuilder::BuildAsync(Equip equip, Structure structure, CancelToken token) const {
  const auto part = co_await InstancePartAsync(structure, std::string(equip.Part.AssetId), token);
  const AvatarStructure::Near near(*structure->Body);
  CopySpringBone(*structure, *part);
  const auto meshes = ActiveWithin<SkinnedMeshRenderer>(*part);
  for (SkinnedMeshRenderer* mesh : meshes) {
    mesh->Owner()->SetParent(Replace(*structure, *mesh));
    structure->Skeleton.BoneSwitch(*mesh, BodySkeleton::Keep::WorldPose);
  }
  // Listed only after the loop, or Replace could take one new mesh for the base of the next.
  for (SkinnedMeshRenderer* mesh : meshes) structure->BodyPartRenderers.emplace_back(mesh);
  Destroy(part);
}

}  // namespace Zorvan
