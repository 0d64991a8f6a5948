/*
 * Does the loading that room builders share. CreateInteriorsAsync runs CreateInteriorObjectAsync
 * for each item and lets failed ones drop out, LoadSettingsAsync ties the settings to the life of
 * the root, and GetRoomSetStyleTasks prepares floor and wall styles for the caller to await.
 */
#include "app/room/build/RoomBuilder.h"

#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterInteriorController.h"
#include "app/room/assets/RoomSettingsAsset.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

Task<Ref<InteriorController>> RoomBuilder::CreateInteriorObjectAsync(Ref<SceneObject> parent,
                                                                     InteriorItemData interior,
                                                                     CancelToken token) {
  const MasterInterior* master =
      MasterDataManager::Current().Interior->GetRecordByItemId(interior.MasterItemId);
  // An id without a master row throws. Within CreateInteriorsAsync this costs the room that one
  // item; a direct caller has to deal with the exception.
  if (!master) {
    throw std::out_of_range("item " + std::to_string(interior.MasterItemId) + " is no interior");
  }

  const Ref<SceneObject> object = co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(
      master->FileName, &*parent, token);
  // Decides the numbers of what can be used on it.
  object->SetName(object->Name() + "[" + interior.ItemId + "]");
  object->SetLocalPosition(interior.Position);
  object->SetLocalRotation(interior.Rotation);
  // The loaded object may already carry a controller, and a second one is not wanted.
  auto* controller = object->GetOrAdd<InteriorController>();
  controller->Initialize(interior.MasterItemId, interior.ItemId, *master, interior);
  co_return controller;
}

Task<RoomControllerBase::InteriorList> RoomBuilder::CreateInteriorsAsync(
    Ref<SceneObject> parent, std::vector<InteriorItemData> items, CancelToken token) {
  // The tasks are gathered first and awaited together, so that one slow item does not hold back
  // the start of the next.
  std::vector<Task<Ref<InteriorController>>> interiors;
  for (const InteriorItemData& item : items) {
    interiors.push_back(OrNone(CreateInteriorObjectAsync(parent, item, token), token));
  }
  auto built = co_await WhenAll(std::move(interiors));
  // If B of the items A, B and C failed, A and C are left and get the sibling indexes 0 and 1.
  std::erase(built, nullptr);
  // Loads end in any order.
  for (int place = 0; const auto& interior : built) interior->Owner()->SetSiblingIndex(place++);
  co_return built;
}

Task<std::shared_ptr<const RoomSettingsAsset>> RoomBuilder::LoadSettingsAsync(Ref<SceneObject> root,
                                                                              std::string address,
                                                                              CancelToken token) {
  const auto settings =
      co_await MainSystem::Instance()->RemoteAssets->LoadOrEmptyAsync<RoomSettingsAsset>(address,
                                                                                         token);
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  // The root may have been destroyed during the load. Nothing is left then to tie the asset to, so
  // it has to be released by hand before the build ends.
  if (!root) {
    assets.ReleaseAsset(address);
    throw Canceled();
  }
  RemoteAssetAutoRelease::Create(assets, root, address);
  co_return settings;
}

// The tasks work on roomController by reference, so the caller must keep it alive until they have
// ended.
std::vector<Task<>> RoomBuilder::GetRoomSetStyleTasks(RoomControllerBase& roomController,
                                                      const RoomDetail& roomDetail,
                                                      CancelToken token) {
  // For a missing style the setter returns a canceled task. OrNone keeps that, like a style that
  // fails to load, from ending the build.
  return {
      OrNone(roomController.SetFloorStyleAsync(roomDetail.FloorDetail.FloorStyle, token), token),
      OrNone(roomController.SetWallStyleAsync(roomDetail.WallDetail.WallStyle, token), token)};
}

}  // namespace Zorvan
