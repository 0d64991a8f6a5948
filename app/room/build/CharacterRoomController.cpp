/*
 * Completes a user's room by searching its floor and wall for spawn points and doors, once the
 * base constructor has stored these shells.
 */
#include "app/room/build/CharacterRoomController.h"

#include "app/room/shell/RoomDoorController.h"

namespace Zorvan {

CharacterRoomController::CharacterRoomController(
    std::shared_ptr<CharacterRoomDetail> roomDetail, SceneObject* root, SceneObject* floor,
    SceneObject* wall, InteriorList interiors,
    std::shared_ptr<const Zorvan::RoomSettingsAsset> settings)
    : RoomController(std::move(roomDetail), root, floor, wall, std::move(interiors),
                     std::move(settings)) {
  // Missing shells are already left out of BaseObject, and the floor is searched before the wall,
  // which decides whose spawn point comes first.
  for (const SceneObject* shell : BaseObject()) {
    for (auto* point : shell->AllInChildren<RoomSpawnPoint>()) SpawnPoints.push_back(point);
    for (auto* door : shell->AllInChildren<RoomDoorController>()) Doors.push_back(door->Owner());
  }
  UpdaterRoomItemRenderOrder();
}

TransformPoint CharacterRoomController::GetCharacterSpawnPoint() const {
  return SpawnPoints.empty() ? TransformPoint() : TransformPoint(*SpawnPoints.front()->Owner());
}

}  // namespace Zorvan
