/*
 * Fits the common room editor to the user's own room by naming its data manager, builder, room
 * type, interior validator and camera. The editing itself is inherited, and the camera address is
 * the same for each such room.
 */
#pragma once

#include "app/room/build/CharacterRoomBuilder.h"
#include "app/room/data/CharacterRoomDataManager.h"
#include "app/room/editor/CustomizeRoomControllerOf.h"

namespace Zorvan {

// Edits the user's own room and its saved layouts.
class CustomizeCharacterRoomController final
    : public CustomizeRoomControllerOf<CharacterRoomDataManager, CharacterRoomBuilder> {
 public:
  Zorvan::RoomType RoomType() const override { return Zorvan::RoomType::CharacterRoom; }
  InteriorDataValidator GetInteriorDataValidator() const override {
    return MyRoomInteriorDataValidator;
  }

 private:
  std::string CameraAddress() const override { return "Room/CustomizeCharacterRoomCamera"; }
};

}  // namespace Zorvan
