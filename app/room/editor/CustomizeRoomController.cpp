/*
 * Loads a room for editing, lets its interiors, styles and light be changed, and writes the result
 * back. LoadRoomAsync fetches a detail, clears the old room and has ShowRoomAsync build the new
 * one. Between saves the placed interiors live in the scene; UpdateRoomDetail gathers them into
 * _roomDetail, together with the _unbuilt ones that could not be shown. Methods that wait check
 * afterwards that a room or item is still there, because a clear can come in between and shows up
 * as Canceled.
 */
#include "app/room/editor/CustomizeRoomController.h"

#include <algorithm>

#include "app/api/facade/NetworkClientItem.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterFloorStyleController.h"
#include "app/masterdata/controllers/MasterInteriorPartController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterWallStyleController.h"
#include "app/room/assets/RoomSettingsAsset.h"
#include "app/room/build/RoomBuilder.h"
#include "app/room/data/RoomDataManager.h"
#include "app/room/editor/camera/MyRoomCustomizeCameraController.h"
#include "app/room/editor/items/CustomizeInteriorController.h"
#include "app/room/editor/placement/OrnamentPlacementArea.h"
#include "app/room/shell/RoomExteriorController.h"
#include "app/room/shell/RoomSpawnPoint.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/CharacterItemInventory.h"
#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderSettings.h"

namespace Zorvan {

namespace {

// What the ornament stands on, or none.
SceneObject* SupportOf(CustomizeInteriorController& ornament) {
  ornament.CalculateBounds();
  Bounds reach = ornament.Bounds();
  // Reaches a little further up and down, so that a surface the ornament merely touches is found
  // as well.
  reach.Extents.Y += 0.1f;
  for (const auto& other : RoomItemPositionCalculator::OverlapCheck(reach)) {
    if (other.Get() == &ornament || !other->IsParentOrnament()) continue;
    const OrnamentPlacementArea* top = other->OrnamentPlacementArea();
    // The placement area must not be higher than the ornament's centre: with the centre at 1.0, an
    // area at 0.8 carries it and one at 1.2 does not.
    if (top && top->Bounds().Center.Y <= reach.Center.Y) return other->Owner();
  }
  return nullptr;
}

template <class T>
std::vector<Ref<T>> AllBelow(const SceneObject& root) {
  const std::vector<T*> found = root.AllInChildren<T>();
  return {found.begin(), found.end()};
}

}  // namespace

// The manager goes first, as it refreshes the list and makes a default room for a user without an
// active one. Both steps end with the caller's life or with FormatAsync, whichever comes first.
Task<> CustomizeRoomController::InitializeAsync(CancelToken life) {
  const CancelSource use = CancelSource::Linked({life, _use.Token()});
  co_await RoomDataManager()->InitializeAsync(use.Token());
  co_await LoadRoomAsync(RoomDataManager()->ActiveRoomId, use.Token());
}

Task<> CustomizeRoomController::LoadRoomAsync(std::string roomId, CancelToken life) {
  const CancelSource use = CancelSource::Linked({life, _use.Token()});
  const CancelToken token = use.Token();
  // Fetched before the old room is touched, so a failed request leaves that one standing.
  const std::shared_ptr<RoomDetail> detail = co_await GetRoomDataAsync(roomId, token);
  // Gathers the unsaved placements while the old scene still exists. If the new room fails, the
  // old one is rebuilt from them as it was last edited.
  if (IsLoaded()) UpdateRoomDetail();
  const std::shared_ptr<RoomDetail> before = IsLoaded() ? _roomDetail : nullptr;
  co_await ClearRoomAsync(token);

  std::exception_ptr failure;
  try {
    co_return co_await ShowRoomAsync(detail, token);
  } catch (const std::exception&) {
    // Kept for later, because a coroutine can't wait inside a catch block.
    failure = std::current_exception();
  }
  // If the build itself failed, no room is loaded and just its assets are released. If a later
  // step failed, such as the camera, the half-shown room is cleared as a whole.
  co_await (IsLoaded() ? ClearRoomAsync(token) : ReleaseCurrentRoomAssetAsync(token));
  token.ThrowIfCanceled();
  // Without an earlier room the caller gets the failure itself. Otherwise it is reported, and the
  // caller gets RoomNotBuilt.
  if (!before) std::rethrow_exception(failure);
  App::Current().ReportFailure(failure);
  // Whatever becomes of it, the user hears that the other one did not come.
  co_await OrNone(ShowRoomAsync(before, token), token);
  throw RoomNotBuilt();
}

Task<> CustomizeRoomController::ShowRoomAsync(std::shared_ptr<RoomDetail> detail,
                                              CancelToken token) {
  // Must be set before the build, which reads the room from it.
  _roomDetail = detail;
  _roomController = co_await BuildNewRoomAsync(token);
  // Starts as the whole saved list and loses each interior that was built. With 10 saved and 8
  // built, 2 remain; they count towards the capacity and are written back by a save.
  _unbuilt = _roomDetail->InteriorItems;
  for (const auto& interior : _roomController->Interiors) {
    Wrap(*interior);
    ForgetUnbuilt(interior->ItemId);
  }
  FindShell();
  co_await LoadCameraAsync(token);

  // The editor is held weakly, so the subscription doesn't keep it alive, and a change of light
  // after its end is ignored.
  _roomController->LightIntensityLevelObservable().Subscribe(
      Root(), [editor = weak_from_this()](Zorvan::LightIntensityLevel level) {
        if (const auto self = editor.lock()) self->_lightIntensityLevelSubject.Publish(level);
      });
  // Tells the listeners, and dims the air that the camera has brought along.
  _roomController->SetLightIntensity(LightIntensityLevel());
  // Done before the loaded event, so that listeners find the ornaments already attached to what
  // they stand on.
  co_await SetUpInteriorHierarchyAsync(token);
  _roomLoadedSubject.Publish();
}

// Runs for each room that is shown, since the areas, arrival points and exteriors belong to that
// room's scene. MoveToEmptySpace depends on the two that go to PositionCalculator.
void CustomizeRoomController::FindShell() {
  for (const auto& door : _roomController->Doors) door->Layer = ZorvanLayers::Default;
  _placementAreaControllers = AllBelow<RoomPlacementAreaController>(*Root());
  PositionCalculator.InitPlacementAreas(_placementAreaControllers);
  PositionCalculator.InitArrivals(AllBelow<RoomSpawnPoint>(*Root()));
  _roomExteriors = AllBelow<RoomExteriorController>(*Root());
}

// The camera is an instance of its own, which ClearRoomAsync releases apart from the room's root.
Task<> CustomizeRoomController::LoadCameraAsync(CancelToken token) {
  const auto rig = co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(CameraAddress(),
                                                                                   nullptr, token);
  _cameraController = rig->Get<MyRoomCustomizeCameraController>();
  _cameraController->Initialize(shared_from_this());
}

// Saved interiors hold a position but not what they stand on, so the parents are worked out again
// from overlaps. An ornament without a support keeps its parent.
Task<> CustomizeRoomController::SetUpInteriorHierarchyAsync(CancelToken token) {
  co_await NextFrame(token);
  for (const Interior& interior : _interiorControllers) {
    if (!interior->IsOrnament()) continue;
    if (SceneObject* support = SupportOf(*interior)) interior->Owner()->SetParent(support);
  }
}

// Counts the part type and lists the controller together. RemoveInterior takes both back, so that
// the counter matches the list.
CustomizeRoomController::Interior CustomizeRoomController::Wrap(
    const InteriorController& interior) {
  _interiorPartTypeCounter.CountUp(*interior.MasterInterior);
  return _interiorControllers.emplace_back(CustomizeInteriorController::AddTo(interior));
}

Task<> CustomizeRoomController::FormatAsync(CancelToken token) {
  // The new source is in place before the old one is canceled: running loads are told to stop,
  // while later ones link to the fresh token.
  std::exchange(_use, CancelSource()).Cancel();
  return ClearRoomAsync(token);
}

Task<> CustomizeRoomController::ClearRoomAsync(CancelToken token) {
  if (!IsLoaded()) co_return;
  // Taken out before the wait below, so work that resumes meanwhile finds no room and stops at
  // RequireRoom.
  const Ref<SceneObject> root = std::exchange(_roomController, nullptr)->Root;
  // There is no camera if the room failed before its own had come.
  if (_cameraController) RemoteAssetManager::ReleaseInstance(_cameraController->Owner());
  _interiorControllers.clear();
  _placementAreaControllers.clear();
  _roomExteriors.clear();
  _interiorPartTypeCounter.Reset();
  co_await ReleaseCurrentRoomAssetAsync(token);
  // The root may have been destroyed during the wait, and then nothing is left to do.
  if (root) Destroy(root.Get());
}

// Stands at the start of an edit and again after a wait, so that work without a room ends as
// canceled instead of going on.
void CustomizeRoomController::RequireRoom() const {
  if (!IsLoaded()) throw Canceled();
}

std::int32_t CustomizeRoomController::WallStyleId() const {
  return _roomDetail->WallDetail.StyleId;
}

std::int32_t CustomizeRoomController::FloorStyleId() const {
  return _roomDetail->FloorDetail.StyleId;
}

std::vector<CustomizeRoomController::Item> CustomizeRoomController::CustomizeRoomItems() const {
  return {_interiorControllers.begin(), _interiorControllers.end()};
}

// True as soon as one more would be too many: with a capacity of 20, 18 counted and 2 unbuilt give
// 20 >= 20. The unbuilt ones count because they are saved too.
bool CustomizeRoomController::IsExceedMaxInteriorCount() const {
  return CountInterior() + std::ssize(_unbuilt) >= _roomDetail->InteriorCapacity();
}

// Also true at the limit itself: costs of 2, 1 and 1 reach a limit of 4.
bool CustomizeRoomController::IsExceedIlluminantCost() const {
  int cost = 0;
  for (const Interior& interior : _interiorControllers)
    cost += interior->MasterInterior().IlluminantCost;
  return cost >= IlluminantLimit();
}

int CustomizeRoomController::IlluminantLimit() {
  return RenderSettings::Current().LightsPerObject;
}

// Gifts with a message count as one kind, so such an item matches each placed gift with a message,
// whatever its master id. Other interiors match by master id, and an item that is no interior
// gives an empty list.
std::vector<std::string> CustomizeRoomController::GetUsingItemIds(
    const MasterItem& masterItem) const {
  if (Constants::ItemType(masterItem.ItemType) != Constants::ItemType::Interior) return {};
  const bool isMessageGift = MasterItemExtensions::IsLiverGiftWithMessage(masterItem);
  std::vector<std::string> ids;
  for (const Interior& interior : _interiorControllers) {
    const MasterItem* placed = interior->MasterItem();
    if (isMessageGift ? placed && MasterItemExtensions::IsLiverGiftWithMessage(*placed)
                      : interior->MasterItemId() == masterItem.Id) {
      ids.push_back(interior->ItemId());
    }
  }
  return ids;
}

// Makes way for the part, builds the interior, waits a physics step, and then puts it in its fixed
// place or else in a free spot. Listeners hear of it last, when it stands where it will stay.
Task<CustomizeRoomController::Interior> CustomizeRoomController::AddNewInteriorAsync(
    const MasterItem* masterItem, std::string itemId, CancelToken token) {
  RequireRoom();
  const Busy busy(*this);
  RemoveInteriorByPartTypeIfNeed(masterItem->Id);
  const Interior interior = co_await InstanceInteriorAsync(masterItem->Id, itemId, token);
  co_await NextPhysicsStep(token);
  // The interior may have been destroyed during the step, by a clear or a reset, which leaves the
  // Ref none.
  if (!interior) throw Canceled();
  if (!PlacingFixedInterior(*interior)) MoveToEmptySpace(*interior);
  // Left until the add can no longer be canceled, so that a failed one keeps the saved entry.
  ForgetUnbuilt(itemId);
  FinishAdd(interior);
  co_return interior;
}

void CustomizeRoomController::ForgetUnbuilt(const std::string& itemId) {
  std::erase_if(_unbuilt, [&](const InteriorItemData& item) { return item.ItemId == itemId; });
}

// Removes at most one interior, so that a new one keeps its part within MaxCount. With a MaxCount
// of 1 and one placed, 1 + 0 < 1 is false and that one goes. Items without a part have no such
// limit.
void CustomizeRoomController::RemoveInteriorByPartTypeIfNeed(std::int32_t masterItemId) {
  const MasterInteriorPart* part =
      MasterDataManager::Current().InteriorPart->TryGetRecordByItemId(masterItemId);
  if (!part) return;
  const auto isOfPart = [part](const InteriorItemData& item) {
    return MasterDataManager::Current().InteriorPart->TryGetRecordByItemId(item.MasterItemId) ==
           part;
  };
  const auto unbuilt = std::ranges::count_if(_unbuilt, isOfPart);
  if (_interiorPartTypeCounter.GetValue(InteriorPartType(part->Id)) + unbuilt < part->MaxCount)
    return;
  // An unbuilt one gives way first, as nothing in the scene has to disappear for it.
  if (unbuilt > 0) return void(_unbuilt.erase(std::ranges::find_if(_unbuilt, isOfPart)));
  // Wrap appends to the list, so the first match is the one that has been there longest.
  const auto oldest = std::ranges::find(
      _interiorControllers, InteriorPartType(part->Id), [](const Interior& placed) {
        return InteriorPartTypeCounter::TypeOf(placed->MasterInterior());
      });
  if (oldest != _interiorControllers.end()) RemoveItem(*oldest);
}

Task<CustomizeRoomController::Interior> CustomizeRoomController::InstanceInteriorAsync(
    std::int32_t masterItemId, std::string itemId, CancelToken token) {
  // The user must still own this copy. Its gift information comes from the inventory too.
  const auto owned = SignedIn::Character().ItemInventory.TryGetItemByItemId(itemId);
  if (!owned) throw Canceled();
  const Ref<InteriorController> built = co_await RoomBuilder().CreateInteriorObjectAsync(
      Root(), {masterItemId, itemId, {}, {}, owned->GiftedItemInfo}, token);
  // The room can have been cleared while the object was being built.
  RequireRoom();
  _roomController->Interiors.push_back(built);
  _roomController->UpdaterRoomItemRenderOrder();
  _roomController->ApplyLighting();
  co_return Wrap(*built);
}

// Succeeds for an interior with a locked position for which the room settings name a place. In
// other cases it returns false without moving anything, and the caller looks for a free spot.
bool CustomizeRoomController::PlacingFixedInterior(CustomizeInteriorController& interior) {
  if (!interior.IsLockPosition()) return false;
  const InteriorInitTransform* place =
      _roomController->RoomSettingsAsset->TryGetInitTransform(interior.MasterInterior().FileName);
  if (!place) return false;
  interior.Owner()->SetLocalPosition(place->LocalPosition);
  interior.Owner()->SetLocalRotation(place->LocalRotation);
  interior.CalculateBounds();
  for (const Item& other : RoomItemPositionCalculator::OverlapCheck(interior.Bounds())) {
    // Locked pieces stay, which also covers the interior itself should the check return it. The
    // others move on their own after the next physics step, without being waited for.
    if (!other->IsLockPosition()) MoveInteriorToEmptySpace(other).Forget();
  }
  return true;
}

// Nobody waits for this, so it is tied to the item's own life and checks again for a room before
// it moves anything.
Task<> CustomizeRoomController::MoveInteriorToEmptySpace(Item item) {
  co_await NextPhysicsStep(item->LifeToken());
  if (IsLoaded()) MoveToEmptySpace(*item);
}

// Looks for a spot that suits the item's placement type and size, given the direction the camera
// faces. Without one the item stays where it is, under its present parent.
void CustomizeRoomController::MoveToEmptySpace(CustomizeRoomItemController& item) {
  item.CalculateBounds();
  const auto spot = PositionCalculator.TryCalcPosition(
      item.PlacementType(), item.Bounds().Size(), item.CenterOffset(),
      _cameraController->MainCamera()->Owner()->Forward());
  if (!spot) return;
  // An ornament may still hang on another piece, so it returns to the root before the spot is
  // applied.
  item.Owner()->SetParent(Root());
  item.ApplyPositionCalculatorResult(*spot);
}

void CustomizeRoomController::FinishAdd(Item item) {
  _addItemSubject.Publish(item);
  MarkAsDirty();
}

void CustomizeRoomController::RemoveItem(Item item) {
  // What is not an interior becomes none here, and RemoveInterior ignores it.
  RemoveInterior(dynamic_cast<CustomizeInteriorController*>(item.Get()));
}

void CustomizeRoomController::RemoveInteriorByItemId(const std::string& itemId) {
  // An unbuilt interior has no controller, so this is all there is to remove of it.
  ForgetUnbuilt(itemId);
  const auto found = std::ranges::find(_interiorControllers, itemId,
                                       [](const Interior& each) { return each->ItemId(); });
  if (found != _interiorControllers.end()) RemoveItem(*found);
}

void CustomizeRoomController::RemoveInterior(Interior interior) {
  // Goes on only if the interior was still listed, so a second removal neither counts down again
  // nor publishes again.
  if (!interior || std::erase(_interiorControllers, interior) == 0) return;
  _interiorPartTypeCounter.CountDown(interior->MasterInterior());
  std::erase(_roomController->Interiors, Ref(interior->BaseController()));
  // Ornaments are children of the piece and would be destroyed with it. They move to the root
  // first, and each then looks for a spot of its own.
  for (const Interior& ornament : interior->ChildInteriors()) {
    ornament->Owner()->SetParent(Root());
    ornament->ResetCollider();
    MoveInteriorToEmptySpace(ornament).Forget();
  }
  FinishRemove(interior);
}

void CustomizeRoomController::FinishRemove(Item item) {
  MarkAsDirty();
  // Published before the object is destroyed, so that listeners can still read the item.
  _removeItemSubject.Publish(item);
  Destroy(item->Owner());
}

// Takes out the interiors and sets the light to Max, while the wall and floor styles stay as they
// are.
void CustomizeRoomController::Reset() {
  if (!IsLoaded()) return;
  for (const Interior& interior : std::exchange(_interiorControllers, {})) {
    // An ornament has gone with what it stood on.
    if (interior) Destroy(interior->Owner());
  }
  // Without this, the next save would write the interiors that could not be shown back into the
  // emptied room.
  _unbuilt.clear();
  _interiorPartTypeCounter.Reset();
  _roomController->Interiors.clear();
  _roomController->SetLightIntensity(Zorvan::LightIntensityLevel::Max);
  MarkAsDirty();
  _roomResetSubject.Publish();
}

Task<> CustomizeRoomController::SetWallStyleAsync(std::int32_t styleId, CancelToken token) {
  const MasterWallStyle* style = MasterDataManager::Current().WallStyle->GetRecordById(styleId);
  // Compares with the stored number, not with what is shown. If the retired style 4 is stored and
  // 1 shows in its place, choosing 1 still counts as a change.
  if (!IsLoaded() || !style || styleId == WallStyleId()) co_return;
  // The detail changes before the wait, so a save made meanwhile already has the new style.
  _roomDetail->SetWallStyle(style);
  MarkAsDirty();
  co_await _roomController->SetWallStyleAsync(style, token);
}

Task<> CustomizeRoomController::SetFloorStyleAsync(std::int32_t styleId, CancelToken token) {
  const MasterFloorStyle* style = MasterDataManager::Current().FloorStyle->GetRecordById(styleId);
  if (!IsLoaded() || !style || styleId == FloorStyleId()) co_return;
  // As with the wall, detail and dirty mark are set before the wait.
  _roomDetail->SetFloorStyle(style);
  MarkAsDirty();
  co_await _roomController->SetFloorStyleAsync(style, token);
}

void CustomizeRoomController::NextLightIntensity() {
  if (!IsLoaded()) return;
  _roomController->NextLightIntensity();
  MarkAsDirty();
}

// Makes the list anew from the unbuilt interiors and the placed ones, leaving out those that are
// misplaced: 2 unbuilt and 5 placed, one of them misplaced, give 6. Positions are taken relative
// to the root, so it must still exist.
void CustomizeRoomController::UpdateRoomDetail() {
  _roomDetail->InteriorItems = _unbuilt;
  for (const Interior& interior : _interiorControllers) {
    if (!interior->IsMisplaced())
      _roomDetail->InteriorItems.push_back(interior->SaveToInteriorData(*Root()));
  }
}

// A room whose RoomId is not in the last refreshed list has nothing to overwrite.
bool CustomizeRoomController::CanOverwrite() const {
  return std::ranges::count(RoomDataManager()->RoomInfoList(), _roomDetail->RoomId,
                            &RoomInfo::CustomRoomId) > 0;
}

Task<> CustomizeRoomController::SaveAsync() {
  RequireRoom();
  UpdateRoomDetail();
  co_await SaveOrRemoveLostAsync(SaveRoomAsync());
}

// Another phone may have given away what stands here. The user has read so, and can save without
// it.
Task<> CustomizeRoomController::SaveOrRemoveLostAsync(Task<> save) {
  _isSaving = true;
  // Clears the flag on every way out, exceptions included, and holds the editor so that it still
  // exists then.
  const AtEnd saved([editor = shared_from_this()] { editor->_isSaving = false; });
  if (co_await WithoutCancel(save)) co_return void(_isDirty = false);
  // The inventory is refreshed first, so that isLost judges by what the user owns now.
  co_await WithoutCancel(NetworkClientItem::Current().RequestItemInventory());
  const auto isLost = [](const std::string& itemId) {
    // An empty id names no copy in the inventory, so it doesn't count as lost.
    return !itemId.empty() && !SignedIn::Character().ItemInventory.HaveItem(itemId);
  };
  std::erase_if(_unbuilt, [&](const auto& item) { return isLost(item.ItemId); });
  // Goes through a copy, because RemoveItem erases from the list itself.
  for (const Interior& interior : std::vector(_interiorControllers)) {
    if (interior && isLost(interior->ItemId())) RemoveItem(interior);
  }
  // Nothing has been saved at this point, even if lost items were removed, so the caller must see
  // it as canceled.
  throw Canceled();
}

Task<> CustomizeRoomController::SaveAsync(std::string roomName) {
  RequireRoom();
  _roomDetail->Name = roomName;
  co_await SaveAsync();
}

Task<> CustomizeRoomController::SaveAsNewLayoutAsync(std::string layoutName) {
  RequireRoom();
  // Creating a room doesn't give back its id, so the list from before is kept to tell which row is
  // new.
  const std::vector<RoomInfo> before = RoomDataManager()->RoomInfoList();
  // The old attribute and name are held so that a canceled save can put them back.
  const auto attribute = std::exchange(_roomDetail->Attribute, Zorvan::RoomAttribute::Layout);
  const auto name = std::exchange(_roomDetail->Name, layoutName);
  UpdateRoomDetail();
  if (!co_await WithoutCancel(SaveOrRemoveLostAsync(CreateNewRoomAsync()))) {
    _roomDetail->Attribute = attribute;
    _roomDetail->Name = name;
    throw Canceled();
  }
  // It is the one that is edited now, and overwritten by the next save.
  for (const RoomInfo& room : RoomDataManager()->RoomInfoList()) {
    // With A and B before and A, B and C after, C is the new room and the detail takes its id.
    if (std::ranges::count(before, room.CustomRoomId, &RoomInfo::CustomRoomId) == 0)
      _roomDetail->RoomId = room.CustomRoomId;
  }
}

Task<> CustomizeRoomController::SaveAsActiveAsync() {
  RequireRoom();
  // Takes the active room's id for the length of the save, and gives the old one back if the save
  // is canceled.
  const std::string roomId = std::exchange(_roomDetail->RoomId, RoomDataManager()->ActiveRoomId);
  if (!co_await WithoutCancel(SaveAsync())) {
    _roomDetail->RoomId = roomId;
    throw Canceled();
  }
  // Changed after the save has succeeded, so a canceled one has no attribute to restore.
  _roomDetail->Attribute = Zorvan::RoomAttribute::Active;
}

}  // namespace Zorvan
