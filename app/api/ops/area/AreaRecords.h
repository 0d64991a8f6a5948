/*
 * Describes what the live room request sends, a list of area ids, and what comes back, a response
 * code and the rooms.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct AreaLiveRoomRequest {
  RECORD(AreaLiveRoomRequest, (List<int32_t>, MasterAreaIds, Required));
};

// A live room that a performer uses now.
struct AreaLiveRoomData {
  RECORD(AreaLiveRoomData,
         (int32_t, MasterAreaId, Required),
         (bool, IsStreaming, Required),
         (String, LiverCharacterName),
         (String, PortalText, Required),
         (String, SignboardImagePath),
         (String, LiverCustomRoomId));
};

RESPONSE_CODE(AreaLiveRoomResponseCode, 0x27841AF9, (SUCCESS, 0), (NOT_EXIST_ROOM_ID, 160301));
struct AreaLiveRoomResponse {
  // LiveRooms isn't marked Required, unlike the code, so a reader has to allow for an answer
  // without it.
  RECORD(AreaLiveRoomResponse,
         (AreaLiveRoomResponseCode, ResponseCode, Required),
         (List<AreaLiveRoomData>, LiveRooms));
};

}  // namespace Zorvan
