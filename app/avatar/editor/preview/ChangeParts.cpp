/*
 * Works on the objects one worn item has made and on the list of base meshes it has hidden. The
 * made objects can be searched by name, switched on and off, and destroyed; the hidden meshes are
 * only searched, since they belong to the base model.
 */
#include "app/avatar/editor/preview/ChangeParts.h"

#include <algorithm>

#include "app/avatar/assembly/BodySkeleton.h"
#include "engine/graphics/Texture.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

namespace {

template <class T>
std::vector<T*> AllOf(const std::vector<Ref<SceneObject>>& objects) {
  std::vector<T*> found;
  for (const Ref<SceneObject>& object : objects) {
    if (object) object->Collect(found, true);
  }
  return found;
}

bool AnyNamed(const auto& meshes, std::string_view piece) {
  // An empty name matches nothing, and null entries are passed over.
  return !piece.empty() && std::ranges::any_of(meshes, [&](const auto& mesh) {
    return mesh && NameContains(mesh, piece);
  });
}

}  // namespace

std::vector<std::shared_ptr<Material>> ChangeParts::Materials() const {
  std::vector<std::shared_ptr<Material>> materials;
  for (Renderer* renderer : AllOf<Renderer>(CreatePartsModel)) {
    std::ranges::copy(renderer->OwnMaterials(), std::back_inserter(materials));
  }
  return materials;
}

void ChangeParts::SetActive(bool isActive) const {
  // Switches the renderers and not the objects, which stay active.
  for (Renderer* renderer : AllOf<Renderer>(CreatePartsModel)) renderer->SetEnabled(isActive);
}

bool ChangeParts::DuplicationHiddenParts(std::string_view hidden) const {
  return AnyNamed(HiddenList, hidden);
}

bool ChangeParts::IsExistMesh(std::string_view meshName) const {
  return AnyNamed(AllOf<SkinnedMeshRenderer>(CreatePartsModel), meshName);
}

void ChangeParts::DestroyObjects() {
  for (const Ref<SceneObject>& object : CreatePartsModel) Destroy(object);
  for (const Ref<SceneObject>& bone : CreateBone) Destroy(bone);
  for (const Ref<Component>& component : CreateSpringParts) Destroy(component);
  // The list is emptied first, so a second call does not destroy a photo twice.
  // ChangeAccessoriesParts destroys the objects of records that may still be undone later.
  for (const auto& photo : std::exchange(DestructObjects, {})) photo->Destroy();
  IsDestroyed = true;
}

void ChangeParts::Clear() {
  // Forgets the objects without destroying them.
  CreatePartsModel.clear();
  CreateBone.clear();
  CreateSpringParts.clear();
}

}  // namespace Zorvan
