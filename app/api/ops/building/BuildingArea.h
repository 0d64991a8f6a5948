#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumBuildingAreaType, (ENTRANCE_FLOOR, 1), (STREAM_ROOM, 2));

// An area of a building: the entrance hall of a floor or a room to stream from.
struct BuildingArea {
  RECORD(BuildingArea,
         (int64_t, Id),  // 0 stands for no area
         (std::optional<EnumBuildingAreaType>, BuildingAreaType),
         (int32_t, MasterBuildingId),
         (int32_t, FloorNumber),
         (int32_t, RoomNumber),  // the last two digits are its place on the floor
         (int32_t, MasterStreamRoomSettingId));
};

}  // namespace Zorvan
