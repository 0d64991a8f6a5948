/*
 * Builds a user's room under a fresh root that is named after the id of its category.
 * BuildRoomAsync makes the root and removes it when the work throws, while FillAsync loads floor,
 * wall, interiors and settings, hands them to a controller and applies the styles last. A floor or
 * wall that can't be loaded becomes none, but what the settings throw ends the build.
 */
#include "app/room/build/CharacterRoomBuilder.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/util/SceneObjectExtensions.h"
#include "app/masterdata/tables/RoomTables.h"
#include "engine/core/Tasks.h"
#include "engine/physics/BoxCollider.h"

namespace Zorvan {

namespace {

template <class TRow>
Task<Ref<SceneObject>> CreateShellAsync(Ref<SceneObject> parent, const TRow* row,
                                        CancelToken token) {
  // A null row stands for a room without this shell, which is a result and not an error.
  if (!row) co_return nullptr;
  const Ref<SceneObject> shell = co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(
      row->AssetAddress, &*parent, token);
  SceneObjectExtensions::Identify(*shell);
  co_return shell;
}

// Nobody falls out of a room whose floor is lost.
void LayBareGround(SceneObject& room) {
  // The box is 1 high with its center at -0.5, so its top lies at height 0 of the room.
  auto* ground = SceneObject::Create("Ground", &room)->Add<BoxCollider>();
  ground->Center = {0, -0.5f, 0};
  ground->Size = {30, 1, 30};
}

}  // namespace

Task<std::shared_ptr<CharacterRoomController>> CharacterRoomBuilder::BuildRoomAsync(
    std::shared_ptr<CharacterRoomDetail> roomDetail, CancelToken token) {
  const Ref<SceneObject> root =
      SceneObject::Create("Room_" + std::to_string(roomDetail->MasterRoomCategory->Id));
  try {
    co_return co_await FillAsync(root, roomDetail, token);
  } catch (...) {
    // Without this a build that fails or is canceled would leave half a room in the scene. The
    // root itself may have gone during the loads, hence the test.
    if (root) Destroy(root.Get());
    throw;
  }
}

Task<std::shared_ptr<CharacterRoomController>> CharacterRoomBuilder::FillAsync(
    Ref<SceneObject> root, std::shared_ptr<CharacterRoomDetail> roomDetail, CancelToken token) {
  // All of them load side by side.
  const auto floorTask = OrNone(CreateFloorAsync(root, roomDetail->FloorDetail, token), token);
  const auto wallTask = OrNone(CreateWallAsync(root, roomDetail->WallDetail, token), token);
  // No OrNone is needed around this one, since CreateInteriorsAsync wraps each item by itself and
  // drops those that failed.
  const auto interiorsTask = CreateInteriorsAsync(root, roomDetail->InteriorItems, token);
  const auto settingsTask = LoadSettingsAsync(root, roomDetail->RoomSettingsAssetPath(), token);

  const Ref<SceneObject> floor = co_await floorTask;
  // The root is tested as well, because it may have been destroyed while the floor was loading.
  if (!floor && root) LayBareGround(*root);
  const Ref<SceneObject> wall = co_await wallTask;
  const auto interiors = co_await interiorsTask;
  const auto settings = co_await settingsTask;
  const auto room =
      std::make_shared<CharacterRoomController>(roomDetail, root, floor, wall, interiors, settings);
  // Styles are set through the controller, so they can start only once it exists.
  co_await WhenAll(GetRoomSetStyleTasks(*room, *roomDetail, token));
  co_return room;
}

// Every asset of such a room is tied to one of its objects.
Task<> CharacterRoomBuilder::UnloadRoomAsync(std::shared_ptr<const CharacterRoomDetail>,
                                             CancelToken) {
  co_return;
}

Task<Ref<SceneObject>> CharacterRoomBuilder::CreateFloorAsync(Ref<SceneObject> parent,
                                                              RoomFloorDetail floor,
                                                              CancelToken token) {
  // Hands on the row's pointer instead of the detail, so the parameter floor need not outlive this
  // call.
  return CreateShellAsync(parent, floor.Floor, token);
}

Task<Ref<SceneObject>> CharacterRoomBuilder::CreateWallAsync(Ref<SceneObject> parent,
                                                             RoomWallDetail wall,
                                                             CancelToken token) {
  return CreateShellAsync(parent, wall.Wall, token);
}

}  // namespace Zorvan
