/*
 * Adds to the common room controller the spawn points of a user's room, which are collected once
 * during construction.
 */
#pragma once

#include "app/room/build/RoomController.h"
#include "app/room/data/CharacterRoomDetail.h"
#include "app/room/shell/RoomSpawnPoint.h"

namespace Zorvan {

class CharacterRoomController final : public RoomController<CharacterRoomDetail> {
 public:
  CharacterRoomController(std::shared_ptr<CharacterRoomDetail> roomDetail, SceneObject* root,
                          SceneObject* floor, SceneObject* wall, InteriorList interiors,
                          std::shared_ptr<const Zorvan::RoomSettingsAsset> settings);

  // Gives a default TransformPoint when the shells hold no spawn point.
  TransformPoint GetCharacterSpawnPoint() const override;

  // Floor before wall; GetCharacterSpawnPoint uses just the first.
  std::vector<Ref<RoomSpawnPoint>> SpawnPoints;
};

}  // namespace Zorvan
