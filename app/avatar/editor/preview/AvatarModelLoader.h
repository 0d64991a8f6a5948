#pragma once

#include <memory>
#include <set>
#include <vector>

#include "app/avatar/assembly/BodySkeleton.h"
#include "app/avatar/editor/preview/ChangeParts.h"
#include "app/core/SingletonComponent.h"

namespace Zorvan {

class AvatarMotionLoader;

enum class EnumPartsType {
  None,
  BodyParts,
  AvatarParts,
  CostumeParts,
  AccesoryParts,
  TextureParts
};

// Changes the editor's preview one item at a time, and keeps what it takes to undo each.
//   loader->SetCharacterModel(body);
//   loader->ChangeMesh(hat, row);
//   loader->ResetSelectMeshRenderer(hat);
class AvatarModelLoader : public SingletonComponent<AvatarModelLoader> {
 public:
  using Row = Ref<ItemComponentBase>;

  void SetCharacterModel(SceneObject& characterModel);
  void ClearCharacterModel();
  // The model on show.
  Ref<SceneObject> CreateAvatar() const;
  // False while a whole-body model stands in for the base model.
  bool CheckChangeSpecialModel() const { return !_createAvatar || _createAvatar->IsActiveSelf(); }
  bool IsCreateAvatarCheck() const { return CheckChangeSpecialModel(); }

  // In place of what its menu had put on. The first form does it at once, with what has been
  // downloaded; only photos and whole-body models come later.
  // False when there is nothing to put on.
  Task<bool> ChangeMesh(const CreateAvatarEquipItem& equipItem, Row row);
  Task<bool> ChangeMeshAsync(const CreateAvatarEquipItem& equipItem, Row row);
  // Takes off what the item's menu has put on.
  void ResetSelectMeshRenderer(const CreateAvatarEquipItem& equipItem);
  void ResetMeshRenderer();

  static EnumPartsType ConvertToPartsType(EnumMenuCategory category);
  SceneObject* SearchAttachBone(const CreateAvatarEquipItem& equipItem) const;

 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  // A change at once has ended when its task is handed back.
  enum class Loading { AtOnce, Awaited };
  using Record = std::shared_ptr<ChangeParts>;
  using Meshes = std::vector<Ref<SkinnedMeshRenderer>>;

  Task<bool> ChangeAsync(CreateAvatarEquipItem equipItem, Row row, Loading loading);
  Task<bool> ChangeAvatarParts(Record record, Loading loading);
  Task<bool> ChangeTextureParts(Record record, Loading loading);
  Task<bool> ChangeCostumeParts(Record record, Loading loading);
  Task<bool> ChangeAccessoriesParts(Record record, Loading loading);
  Task<bool> ChangeBody(Record record);
  void PushOut(const std::vector<Record>& records);

  void HideBaseBodyMesh(std::string_view name, ChangeParts& by);
  void HideSelfIfNeeded(const ChangeParts& part) const;
  void ShowAvatarPartsNamedBy(const CreateAvatarEquipItem& accessory, bool isShown);
  void ShowPartsMesh(const Meshes& hiddenParts);
  void Undo(const Record& record);
  std::vector<Record> RecordsOf(EnumPartsType type) const;

  // AvatarModelBinding.cpp
  template <class T>
  Task<std::shared_ptr<T>> LoadPartsAssetAsync(std::string path, Loading loading);
  Task<bool> PutOnAsync(Record record, Loading loading);
  Task<bool> AttachAsync(Record record, Loading loading);
  Task<Ref<SceneObject>> InstantiateBodyAsync(std::string path, CancelToken token);
  void SetupCreateMesh(SkinnedMeshRenderer& mesh, ChangeParts& record);
  void CopySpringBone(SceneObject& part, ChangeParts& record);
  Task<> SetupPartsSkin(Meshes meshes, std::string skin, Loading loading);
  static Task<> SetTextureFromURL(std::string url, Record parts);
  SkinnedMeshRenderer* FindBaseMesh(std::string_view piece) const;

  Ref<AvatarMotionLoader> _avatarMotionLoader;
  Ref<SceneObject> _createAvatar;
  Ref<SceneObject> _specialAvatar;
  Ref<SceneObject> _secondary;
  BodySkeleton _skeleton;
  Meshes _targetMesh;
  // At most one for each menu.
  std::vector<Record> _records;
  CancelSource _bodyChange;
};

}  // namespace Zorvan
