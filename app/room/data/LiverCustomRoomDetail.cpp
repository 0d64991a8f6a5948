/*
 * Answers capacity and settings path from the Setting row, which must be set first; Id 3 gives
 * Room/LiverRoomSettings_3.asset.
 */
#include "app/room/data/LiverCustomRoomDetail.h"

#include "app/masterdata/tables/StreamRoomTables.h"

namespace Zorvan {

int LiverCustomRoomDetail::InteriorCapacity() const {
  return Setting->InteriorCapacity;
}

std::string LiverCustomRoomDetail::RoomSettingsAssetPath() const {
  return "Room/LiverRoomSettings_" + std::to_string(Setting->Id) + ".asset";
}

}  // namespace Zorvan
