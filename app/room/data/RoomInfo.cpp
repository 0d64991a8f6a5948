/*
 * Turns a row of either server list into the same RoomInfo, so both kinds of room can be listed
 * alike.
 */
#include "app/room/data/RoomInfo.h"

#include "app/api/ops/liver/LiverCustomRoomRecords.h"
#include "app/api/ops/myroom/MyroomRecords.h"

namespace Zorvan {

namespace {

// A time that can't be parsed becomes DateTime::MinValue instead of failing the whole row.
DateTime ReadTime(std::string_view text) {
  return DateTime::Parse(text).value_or(DateTime::MinValue());
}

}  // namespace

RoomInfo::RoomInfo(const MyroomGetListResponseRooms& row)
    : CustomRoomId(row.CustomRoomId.Str()),
      Name(row.Name.Str()),
      Attribute(static_cast<RoomAttribute>(row.Attribute)),
      CharacterId(row.CharacterId.Str()),
      ObjectNum(row.ObjectNum),
      ObjectNumLimit(row.ObjectNumLimit),
      CreatedAt(ReadTime(row.CretaedAt)),
      UpdatedAt(ReadTime(row.UpdatedAt)) {}

// Reads no attribute, character or counts, so such a room stays Active, with an empty CharacterId
// and 0 objects.
RoomInfo::RoomInfo(const LiverCustomRoomGetListResponseLiverCustomRooms& row)
    : CustomRoomId(row.Id.Str()),
      Name(row.Name.Str()),
      CreatedAt(row.CreatedAt),
      UpdatedAt(row.UpdatedAt) {}

}  // namespace Zorvan
