#pragma once

#include <memory>
#include <vector>

#include "app/user/CreateAvatarData.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

class ItemComponentBase;
class Material;
class SkinnedMeshRenderer;
class Texture;

// All that one item has done to the preview, so that it can be undone.
struct ChangeParts {
  CreateAvatarEquipItem PartsInfo;
  // The row that chose it, and that is told when another item pushes it out.
  Ref<ItemComponentBase> SelectItemButton;
  // Meshes of the body that it has switched off.
  std::vector<Ref<SkinnedMeshRenderer>> HiddenList;

  // What it owns.
  std::vector<Ref<SceneObject>> CreatePartsModel;
  std::vector<Ref<SceneObject>> CreateBone;
  // Springs and their colliders.
  std::vector<Ref<Component>> CreateSpringParts;
  std::vector<std::shared_ptr<Texture>> DestructObjects;

  bool IsDestroyed = false;

  std::vector<std::shared_ptr<Material>> Materials() const;
  void SetActive(bool isActive) const;
  bool DuplicationHiddenParts(std::string_view hidden) const;
  bool IsExistMesh(std::string_view meshName) const;
  void DestroyObjects();
  // Forgets what it has made, without destroying it.
  void Clear();
};

}  // namespace Zorvan
