/*
 * Holds what a list tells of one room, with a constructor for each kind of server row.
 */
#pragma once

#include <string>

#include "app/api/ops/myroom/RoomEnums.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

struct LiverCustomRoomGetListResponseLiverCustomRooms;
struct MyroomGetListResponseRooms;

// A row of a list of rooms.
struct RoomInfo {
  explicit RoomInfo(const MyroomGetListResponseRooms& row);
  explicit RoomInfo(const LiverCustomRoomGetListResponseLiverCustomRooms& row);

  std::string CustomRoomId;
  std::string Name;
  // This default stays for a performer's room, whose constructor doesn't set it.
  RoomAttribute Attribute = RoomAttribute::Active;
  std::string CharacterId;
  std::int64_t ObjectNum = 0;
  std::int64_t ObjectNumLimit = 0;
  DateTime CreatedAt;
  DateTime UpdatedAt;
};

}  // namespace Zorvan
