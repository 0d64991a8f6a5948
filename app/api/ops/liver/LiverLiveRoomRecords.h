/*
 * Carries the registration of the place a performer streams from: get reads it, set makes it and
 * unset gives it up. Get and set answer with the same place fields and end time but as separate
 * types, and GetExpireAt takes the one from get.
 */
#pragma once

#include "app/api/ops/building/BuildingArea.h"
#include "engine/record/Record.h"

namespace Zorvan {

RESPONSE_CODE(LiverLiveRoomGetResponseCode, 0xEB807648, (SUCCESS, 0), (INVALID_LIVER, 15001));

// The area or building room that the performer has registered to stream from.
struct LiverLiveRoomGetResponse {
  RECORD(LiverLiveRoomGetResponse,
         (LiverLiveRoomGetResponseCode, ResponseCode, Required),
         (int32_t, MasterAreaId),
         (Box<Zorvan::BuildingArea>, BuildingArea),
         (String, LiverCustomRoomId),
         (String, ExpiredAt));
};

// Names one target: a live room, or a building with a room style or a custom room.
struct LiverLiveRoomSetRequest {
  // No field is Required, since each kind of target uses some of them. GetName and GetWorld try
  // LiveRoomId first, so leave it unset when a building is meant.
  RECORD(LiverLiveRoomSetRequest,
         (int32_t, LiveRoomId),
         (int32_t, MasterBuildingId),
         (int32_t, MasterStreamRoomSettingId),
         (String, LiverCustomRoomId));
};

// OCCUPIED_LIVE_ROOM and REGISTERED_LIVE_ROOM_FOUND are different cases: a room that is taken, and
// a registration that already exists.
RESPONSE_CODE(LiverLiveRoomSetResponseCode, 0x259E8C64, (SUCCESS, 0), (INVALID_LIVER, 15001),
              (UNAVAILABLE_LIVE_ROOM_BY_USER, 15004), (LIVE_ROOM_NOT_FOUND, 15301),
              (OCCUPIED_LIVE_ROOM, 15302), (REGISTERED_LIVE_ROOM_FOUND, 15303),
              (LIVER_CUSTOM_ROOM_NOT_FOUND, 15304));

struct LiverLiveRoomSetResponse {
  RECORD(LiverLiveRoomSetResponse,
         (LiverLiveRoomSetResponseCode, ResponseCode, Required),
         (int32_t, MasterAreaId),
         (Box<Zorvan::BuildingArea>, BuildingArea),
         (String, LiverCustomRoomId),
         (String, ExpiredAt));
};

// NO_REGISTERED_LIVE_ROOM has the same number, 15002, as in the portal and signboard codes.
RESPONSE_CODE(LiverLiveRoomUnsetResponseCode, 0x0B651561, (SUCCESS, 0), (INVALID_LIVER, 15001),
              (NO_REGISTERED_LIVE_ROOM, 15002), (IN_STREAMING, 15003),
              (UNAVAILABLE_LIVE_ROOM_BY_USER, 15004));

struct LiverLiveRoomUnsetResponse {
  RECORD(LiverLiveRoomUnsetResponse, (LiverLiveRoomUnsetResponseCode, ResponseCode, Required));
};

}  // namespace Zorvan
