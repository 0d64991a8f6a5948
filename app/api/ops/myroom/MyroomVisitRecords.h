/*
 * Carries the bodies for opening a room to guests, keeping it alive by heartbeat, inviting
 * characters and listing rooms that can be joined. Setting the visibility, the heartbeat and the
 * invitation name the room by RoomId. The three share failure 200001, though each has its own enum
 * type.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// Numbering starts at 1, so a zeroed value matches none of the names.
TEXT_ENUM(EnumMyroomVisibility, (CLOSED, 1), (LIMITED, 2), (SECURED, 3), (OPEN, 4));

// Password is not marked Required for any visibility, so this type doesn't enforce one for
// SECURED.
struct MyroomSetVisibilityRequest {
  RECORD(MyroomSetVisibilityRequest,
         (String, RoomId, Required),
         (EnumMyroomVisibility, Visibility, Required),
         (String, Password),
         (String, RoomName),
         (int32_t, Capacity, Required),
         (int64_t, ValidFrom));
};

RESPONSE_CODE(MyroomSetVisibilityResponseCode, 0x4B7FE3B6, (_0, 0), (_200001, 200001),
              (_200002, 200002));
// Repeats the settings, with RoomName and ValidFrom now marked Required, so a caller that left
// them out can read them here. The session's region and cluster may be missing.
struct MyroomSetVisibilityResponse {
  RECORD(MyroomSetVisibilityResponse,
         (MyroomSetVisibilityResponseCode, ResponseCode, Required),
         (String, RoomId, Required),
         (String, RoomName, Required),
         (EnumMyroomVisibility, Visibility, Required),
         (String, Password),
         (int32_t, Capacity, Required),
         (int64_t, ValidFrom, Required),
         (String, SessionRegion),
         (String, SessionCluster));
};

struct MyroomHostHeartbeatRequest {
  RECORD(MyroomHostHeartbeatRequest, (String, RoomId, Required));
};

RESPONSE_CODE(MyroomHostHeartbeatResponseCode, 0x5F9E5414, (_0, 0), (_200001, 200001));
// Gives the time twice, as Unix seconds and as a DateTime. The type needs its namespace because
// the field has the same name.
struct MyroomHostHeartbeatResponse {
  RECORD(MyroomHostHeartbeatResponse,
         (MyroomHostHeartbeatResponseCode, ResponseCode, Required),
         (int64_t, UnixtimestampSeconds),
         (Zorvan::DateTime, DateTime));
};

struct MyroomInviteGuestsRequest {
  RECORD(MyroomInviteGuestsRequest,
         (String, RoomId, Required),
         (List<String>, CharacterIds, Required));
};

RESPONSE_CODE(MyroomInviteGuestsResponseCode, 0x7051036C, (_0, 0), (_200001, 200001));
// Guests is a list of its own; compare it with the CharacterIds sent instead of assuming that they
// match.
struct MyroomInviteGuestsResponse {
  RECORD(MyroomInviteGuestsResponse,
         (MyroomInviteGuestsResponseCode, ResponseCode, Required),
         (List<String>, Guests, Required));
};

// A room that its owner has opened to guests.
struct MyroomJoinableRoom {
  RECORD(MyroomJoinableRoom,
         (String, OwnerId, Required),
         (String, OwnerName),
         (String, RoomId, Required),
         (String, RoomName, Required),
         (EnumMyroomVisibility, Visibility, Required),
         (int32_t, Participants),
         (int32_t, Capacity, Required));
};

RESPONSE_CODE(MyroomGetJoinableListResponseCode, 0x8A4BF3DA, (_0, 0));
// The rooms show their Visibility but carry no password.
struct MyroomGetJoinableListResponse {
  RECORD(MyroomGetJoinableListResponse,
         (MyroomGetJoinableListResponseCode, ResponseCode, Required),
         (List<MyroomJoinableRoom>, Rooms, Required));
};

}  // namespace Zorvan
