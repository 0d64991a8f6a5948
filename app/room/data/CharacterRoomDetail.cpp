/*
 * Reads capacity and settings path from the category row, so MasterRoomCategory must be set before
 * either call.
 */
#include "app/room/data/CharacterRoomDetail.h"

#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

int CharacterRoomDetail::InteriorCapacity() const {
  return MasterRoomCategory->NormalInteriorCapacity;
}

// Goes by the row shown, not CategoryId, so a retired room gets its substitute's settings.
std::string CharacterRoomDetail::RoomSettingsAssetPath() const {
  return "Room/RoomSettings_" + std::to_string(MasterRoomCategory->Id) + ".asset";
}

}  // namespace Zorvan
