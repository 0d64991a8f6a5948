/*
 * Dresses the preview model item by item. ChangeAsync first undoes the record of the same menu,
 * then passes a new record to the method for its parts type, which puts the item on, hides what it
 * covers and adds the record to _records. Undo goes the other way, and what shows again depends on
 * the records that remain, so the moment at which _records changes matters throughout.
 * SetCharacterModel has to run before a change, as ChangeAsync throws Canceled without a base
 * model.
 */
#include "app/avatar/editor/preview/AvatarModelLoader.h"

#include <algorithm>

#include "app/avatar/assembly/AvatarPartBuilder.h"
#include "app/avatar/editor/menus/ItemComponentBase.h"
#include "app/avatar/editor/preview/AvatarMotionLoader.h"
#include "engine/animation/Animator.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

namespace {

EnumPartsType TypeOf(const std::shared_ptr<ChangeParts>& record) {
  return AvatarModelLoader::ConvertToPartsType(record->PartsInfo.MenuCategory);
}

}  // namespace

EnumPartsType AvatarModelLoader::ConvertToPartsType(EnumMenuCategory category) {
  // Without this check, a category outside Hair to RightHandBack that is in none of the masks
  // would end up as BodyParts in the last line.
  if (category < EnumMenuCategory::Hair || category > EnumMenuCategory::RightHandBack) {
    return EnumPartsType::None;
  }
  const auto isIn = [&](std::int64_t mask) { return BitMask::Contain(mask, category); };
  if (isIn(AvatarPartBuilder::FaceCategoryMask)) return EnumPartsType::AvatarParts;
  if (isIn(AvatarPartBuilder::CostumeCategoryMask)) return EnumPartsType::CostumeParts;
  if (isIn(AvatarPartBuilder::AccessoryCategoryMask)) return EnumPartsType::AccesoryParts;
  return category == EnumMenuCategory::Skin ? EnumPartsType::TextureParts
                                            : EnumPartsType::BodyParts;
}

void AvatarModelLoader::OnCreate() {
  if (CheckInstance()) _avatarMotionLoader = Owner()->GetOrAdd<AvatarMotionLoader>();
}

void AvatarModelLoader::OnDestroyed() {
  for (const Record& record : _records) record->DestroyObjects();
}

void AvatarModelLoader::SetCharacterModel(SceneObject& characterModel) {
  _createAvatar = &characterModel;
  const auto meshes = ActiveWithin<SkinnedMeshRenderer>(characterModel);
  _targetMesh.assign(meshes.begin(), meshes.end());
  _skeleton = BodySkeleton(characterModel, true);
  _secondary = SceneObject::Create("secondary", &characterModel);
  _avatarMotionLoader->SetAnimator(characterModel.Get<Animator>());
}

void AvatarModelLoader::ClearCharacterModel() {
  _bodyChange.Cancel();
  Destroy(_createAvatar);
  Destroy(_specialAvatar);
  _targetMesh.clear();
  _skeleton = {};
  for (const Record& record : std::exchange(_records, {})) record->DestroyObjects();
}

Ref<SceneObject> AvatarModelLoader::CreateAvatar() const {
  return CheckChangeSpecialModel() ? _createAvatar : _specialAvatar;
}

// --- Putting on.

Task<bool> AvatarModelLoader::ChangeMesh(const CreateAvatarEquipItem& equipItem, Row row) {
  return ChangeAsync(equipItem, row, Loading::AtOnce);
}

Task<bool> AvatarModelLoader::ChangeMeshAsync(const CreateAvatarEquipItem& equipItem, Row row) {
  return ChangeAsync(equipItem, row, Loading::Awaited);
}

// Takes the item by value, since the coroutine can go on after the caller's reference has ended.
Task<bool> AvatarModelLoader::ChangeAsync(CreateAvatarEquipItem equipItem, Row row,
                                          Loading loading) {
  if (!_createAvatar) throw Canceled();
  const auto record =
      std::make_shared<ChangeParts>(ChangeParts{.PartsInfo = equipItem, .SelectItemButton = row});
  // Comes before the load, so the menu's earlier item is off even when the new one then fails to
  // load.
  ResetSelectMeshRenderer(equipItem);
  switch (TypeOf(record)) {
    case EnumPartsType::AvatarParts:
      co_return co_await ChangeAvatarParts(record, loading);
    case EnumPartsType::TextureParts:
      co_return co_await ChangeTextureParts(record, loading);
    case EnumPartsType::CostumeParts:
      co_return co_await ChangeCostumeParts(record, loading);
    case EnumPartsType::AccesoryParts:
      co_return co_await ChangeAccessoriesParts(record, loading);
    case EnumPartsType::BodyParts:
      co_return co_await ChangeBody(record);
    case EnumPartsType::None:
      // Nothing is put on or recorded for such a category, yet the result is true.
      break;
  }
  co_return true;
}

Task<bool> AvatarModelLoader::ChangeAvatarParts(Record record, Loading loading) {
  if (!co_await PutOnAsync(record, loading)) co_return false;
  for (const Ref<SceneObject>& mesh : record->CreatePartsModel) {
    HideBaseBodyMesh(mesh->Name(), *record);
  }
  _records.push_back(record);
  // An accessory put on earlier may already cover this new part.
  HideSelfIfNeeded(*record);
  co_return true;
}

Task<bool> AvatarModelLoader::ChangeTextureParts(Record record, Loading loading) {
  const auto meshes = ActiveWithin<SkinnedMeshRenderer>(*_createAvatar);
  co_await SetupPartsSkin(Meshes(meshes.begin(), meshes.end()), record->PartsInfo.DataPath,
                          loading);
  _records.push_back(record);
  co_return true;
}

Task<bool> AvatarModelLoader::ChangeCostumeParts(Record record, Loading loading) {
  const std::vector<std::string> covered = *record->PartsInfo.HidePos;
  // ChangeAsync has undone this menu's own costume, so these come from other menus. The ones that
  // have hidden a base mesh the new costume also names are pushed out.
  std::vector<Record> conflicts = RecordsOf(EnumPartsType::CostumeParts);
  std::erase_if(conflicts, [&](const Record& worn) {
    return std::ranges::none_of(
        covered, [&](const std::string& name) { return worn->DuplicationHiddenParts(name); });
  });
  PushOut(conflicts);

  if (!co_await PutOnAsync(record, loading)) co_return false;
  // Runs after the load, so a false from PutOnAsync returns before any of these meshes is
  // disabled.
  for (const std::string& name : covered) HideBaseBodyMesh(name, *record);
  _records.push_back(record);
  // The record is already kept, so the costume can be taken off while its photo is on the way.
  // Only an awaited change waits for it.
  const Task<> photo = OrNone(SetTextureFromURL(record->PartsInfo.PhotoUrl, record), LifeToken());
  if (loading == Loading::Awaited) co_await photo;
  co_return true;
}

Task<bool> AvatarModelLoader::ChangeAccessoriesParts(Record record, Loading loading) {
  const CreateAvatarEquipItem item = record->PartsInfo;
  std::vector<Record> conflicts = RecordsOf(EnumPartsType::AccesoryParts);
  std::erase_if(conflicts, [&](const Record& worn) {
    return !std::ranges::count(*item.ExclusionAccessoryCategory, worn->PartsInfo.ItemCategory);
  });
  for (const Record& conflict : conflicts) conflict->DestroyObjects();
  PushOut(conflicts);

  if (!co_await AttachAsync(record, loading)) co_return false;
  for (const std::string& name : *item.HidePos) HideBaseBodyMesh(name, *record);
  // The new record is not in _records yet, so HideSelfIfNeeded could not see it. Passing false
  // switches the covered face parts off directly.
  ShowAvatarPartsNamedBy(item, false);
  _records.push_back(record);
  _avatarMotionLoader->LoadOverrideAnimation(item);
  co_return true;
}

// The base model stays until the other is there, and so also when that never comes.
Task<bool> AvatarModelLoader::ChangeBody(Record record) {
  // Until the load ends the record is not in _records, so Undo cannot reach it. Canceling this
  // source is how a reset stops the change.
  _bodyChange = CancelSource::Linked({LifeToken()});
  const auto body = co_await InstantiateBodyAsync(record->PartsInfo.DataPath, _bodyChange.Token());
  if (!body) co_return false;
  _specialAvatar = body;
  _createAvatar->SetActive(false);
  _records.push_back(record);
  co_return true;
}

// Through their rows, so that the selections follow.
void AvatarModelLoader::PushOut(const std::vector<Record>& records) {
  // The list is a copy made by RecordsOf, so it stays whole if a row's deselection changes
  // _records. A record without a row is passed over.
  for (const Record& record : records) {
    if (record->SelectItemButton) record->SelectItemButton->DeselectItem();
  }
}

// --- Hiding and showing.

void AvatarModelLoader::HideBaseBodyMesh(std::string_view name, ChangeParts& by) {
  if (SkinnedMeshRenderer* mesh = FindBaseMesh(name)) {
    // The mesh goes on the item's own list, from which Undo later decides what to show again.
    mesh->SetEnabled(false);
    by.HiddenList.emplace_back(mesh);
  }
}

void AvatarModelLoader::HideSelfIfNeeded(const ChangeParts& part) const {
  bool isHidden = false;
  for (const Record& accessory : RecordsOf(EnumPartsType::AccesoryParts)) {
    // One match among the worn accessories is enough to hide the part. With none, the part is
    // switched on.
    for (const std::string& name : *accessory->PartsInfo.HidePos)
      isHidden |= part.IsExistMesh(name);
  }
  part.SetActive(!isHidden);
}

void AvatarModelLoader::ShowAvatarPartsNamedBy(const CreateAvatarEquipItem& accessory,
                                               bool isShown) {
  for (const Record& part : RecordsOf(EnumPartsType::AvatarParts)) {
    for (const std::string& name : *accessory.HidePos) {
      if (!part->IsExistMesh(name)) continue;
      // Showing asks again instead of just switching on, because another worn accessory may still
      // cover the part. If two hats both name the same hair, taking one off leaves it hidden.
      isShown ? HideSelfIfNeeded(*part) : part->SetActive(false);
    }
  }
}

void AvatarModelLoader::ShowPartsMesh(const Meshes& hiddenParts) {
  for (const Ref<SkinnedMeshRenderer>& mesh : hiddenParts) {
    const auto stillHides = [&](const Record& other) {
      return TypeOf(other) != EnumPartsType::AccesoryParts &&
             other->DuplicationHiddenParts(mesh->Name());
    };
    // The null test has to come first, since stillHides reads the name through the mesh. A mesh
    // hidden by both a costume and a face part stays off when the costume goes, as the face part's
    // record still matches its name.
    if (mesh && std::ranges::none_of(_records, stillHides)) mesh->SetEnabled(true);
  }
}

// --- Taking off.

void AvatarModelLoader::ResetSelectMeshRenderer(const CreateAvatarEquipItem& equipItem) {
  // A body that is still loading has no record to find below, so it is stopped here.
  if (equipItem.MenuCategory == EnumMenuCategory::AllInOne) _bodyChange.Cancel();
  const auto found = std::ranges::find(_records, equipItem.MenuCategory, [](const Record& one) {
    return one->PartsInfo.MenuCategory;
  });
  // Undo gets a copy of the pointer. It erases the entry from _records first, and a reference into
  // the vector would then no longer stand for this record.
  if (found != _records.end()) Undo(Record(*found));
}

void AvatarModelLoader::ResetMeshRenderer() {
  _bodyChange.Cancel();
  while (!_records.empty()) Undo(Record(_records.front()));
}

void AvatarModelLoader::Undo(const Record& record) {
  // Erased before anything is shown, or the record would count as still covering its own meshes
  // and face parts, and they would stay hidden.
  std::erase(_records, record);
  ShowPartsMesh(record->HiddenList);
  record->DestroyObjects();
  if (TypeOf(record) == EnumPartsType::BodyParts) {
    Destroy(_specialAvatar);
    if (_createAvatar) _createAvatar->SetActive(true);
  } else if (TypeOf(record) == EnumPartsType::AccesoryParts) {
    ShowAvatarPartsNamedBy(record->PartsInfo, true);
    _avatarMotionLoader->ResetOverrideAnimation(record->PartsInfo.ItemCategory);
  }
}

std::vector<AvatarModelLoader::Record> AvatarModelLoader::RecordsOf(EnumPartsType type) const {
  std::vector<Record> records = _records;
  std::erase_if(records, [type](const Record& record) { return TypeOf(record) != type; });
  return records;
}

}  // namespace Zorvan
