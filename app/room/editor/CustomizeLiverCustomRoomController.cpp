/*
 * Extends the common room editor with fixtures. When a room is built, each fixture in it gets a
 * controller, and the saved ones that could not be made stay in _unbuiltFixtures until a save
 * writes them back. Adding, removing and resetting keep the controllers in step with the room's
 * own StreamItems, then use the base for events, the dirty mark and the interiors.
 */
#include "app/room/editor/CustomizeLiverCustomRoomController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/room/editor/items/CustomizeStreamItemController.h"
#include "app/room/shell/RoomSpawnPoint.h"
#include "engine/core/Wait.h"
#include "engine/physics/CapsuleCollider.h"

namespace Zorvan {

namespace {

// Where a new fixture waits until a free spot has been found.
constexpr Vector3 OutOfSight{1000, 1000, 1000};

// Keeps furniture off the place where people appear.
void CreateSpawnPointArea(const LiverCustomRoomDetail& detail, SceneObject* root) {
  const MasterSpawnPoint* spawn =
      MasterDataManager::Current().SpawnPoint->GetRecordById(detail.Setting->SpawnPointId);
  // A setting whose spawn point has no row simply gets no such area.
  if (!spawn) return;
  SceneObject* object = SceneObject::Create("SpawnPoint", root);
  auto* capsule = object->Add<CapsuleCollider>();
  // With a height of 1.7 around a centre at 0.85, the capsule reaches from 0 up to 1.7 above the
  // spawn point.
  capsule->Center = {0, 0.85f, 0};
  capsule->Radius = 0.25f;
  capsule->Height = 1.7f;
  capsule->IsTrigger = true;
  MasterSpawnPointExtensions::TransformPoint(*spawn).Apply(*object);
  // Fans look at the stage from there, and the camera at them from behind.
  object->Add<RoomSpawnPoint>();
  SceneObject* behind = SceneObject::Create("behind", object);
  behind->SetLocalRotation(Quaternion::FromEuler({0, 180, 0}));
  behind->Add<RoomSpawnPoint>();
}

}  // namespace

// Call it while a room is loaded, as _roomController is none otherwise.
LiverCustomRoomController& CustomizeLiverCustomRoomController::Room() const {
  return static_cast<LiverCustomRoomController&>(*_roomController);
}

Task<std::shared_ptr<RoomControllerBase>> CustomizeLiverCustomRoomController::BuildNewRoomAsync(
    CancelToken token) {
  const auto room = co_await _roomBuilder->BuildRoomAsync(Detail(), token);
  // Starts as the whole saved list, and the loop strikes off what was built. Of saved 5, 7 and 9,
  // with 5 and 9 built, 7 remains.
  _unbuiltFixtures = Detail()->StreamItems;
  for (const auto& item : room->StreamItems) {
    _streamItemControllers.push_back(CustomizeStreamItemController::AddTo(*item));
    ForgetUnbuilt(item->MasterStreamItem->Id);
  }
  CreateSpawnPointArea(*Detail(), room->Root);
  co_return room;
}

void CustomizeLiverCustomRoomController::ForgetUnbuilt(std::int32_t masterStreamItemId) {
  std::erase_if(_unbuiltFixtures, [=](const StreamItemData& item) {
    return item.MasterItemId == masterStreamItemId;
  });
}

std::string CustomizeLiverCustomRoomController::CameraAddress() const {
  return "Room/CustomizeRoomCamera_" + std::to_string(Detail()->Setting->Id);
}

Task<> CustomizeLiverCustomRoomController::ReleaseCurrentRoomAssetAsync(CancelToken token) {
  _streamItemControllers.clear();
  return CustomizeRoomControllerOf::ReleaseCurrentRoomAssetAsync(token);
}

std::vector<CustomizeRoomController::Item> CustomizeLiverCustomRoomController::CustomizeRoomItems()
    const {
  std::vector<Item> items = CustomizeRoomController::CustomizeRoomItems();
  items.insert(items.end(), _streamItemControllers.begin(), _streamItemControllers.end());
  return items;
}

bool CustomizeLiverCustomRoomController::IsUsingStreamItem(std::int32_t masterStreamItemId) const {
  return std::ranges::any_of(_streamItemControllers, [&](const Fixture& fixture) {
    return fixture->MasterStreamItemId() == masterStreamItemId;
  });
}

Task<> CustomizeLiverCustomRoomController::AddNewStreamItemAsync(const MasterStreamItem* master,
                                                                 CancelToken token) {
  RequireRoom();
  const Busy busy(*this);
  const auto built =
      co_await _roomBuilder->CreateStreamItemAsync(Root(), {*master, OutOfSight, {}}, token);
  // The room can be cleared during the wait, and then there is nothing to put the fixture into.
  RequireRoom();
  Room().StreamItems.push_back(built);
  const Fixture fixture =
      _streamItemControllers.emplace_back(CustomizeStreamItemController::AddTo(*built));
  co_await NextPhysicsStep(token);
  // The Ref is none if the fixture was destroyed during the step, for example by Reset.
  if (!fixture) throw Canceled();
  Room().UpdaterRoomItemRenderOrder();
  MoveToEmptySpace(*fixture);
  // Comes after the last point where the add can be canceled, so a failed add leaves the saved
  // entry alone.
  ForgetUnbuilt(master->Id);
  FinishAdd(fixture);
}

void CustomizeLiverCustomRoomController::RemoveItem(Item item) {
  const Fixture fixture = dynamic_cast<CustomizeStreamItemController*>(item.Get());
  if (!fixture) return CustomizeRoomController::RemoveItem(item);
  // A fixture that is no longer listed has been removed before, and a second call does nothing.
  if (std::erase(_streamItemControllers, fixture) == 0) return;
  std::erase(Room().StreamItems, Ref(fixture->BaseController()));
  FinishRemove(item);
}

void CustomizeLiverCustomRoomController::Reset() {
  if (!IsLoaded()) return;
  for (const Fixture& fixture : std::exchange(_streamItemControllers, {}))
    Destroy(fixture->Owner());
  Room().StreamItems.clear();
  _unbuiltFixtures.clear();
  // Comes last because it tells the listeners, who should find the fixtures gone as well.
  CustomizeRoomController::Reset();
}

void CustomizeLiverCustomRoomController::UpdateRoomDetail() {
  // The fixtures that could not be made go in first, or this save would lose them. Misplaced ones
  // are left out.
  Detail()->StreamItems = _unbuiltFixtures;
  for (const Fixture& fixture : _streamItemControllers) {
    if (!fixture->IsMisplaced())
      Detail()->StreamItems.push_back(fixture->SaveToStreamItemData(*Root()));
  }
  CustomizeRoomController::UpdateRoomDetail();
}

}  // namespace Zorvan
