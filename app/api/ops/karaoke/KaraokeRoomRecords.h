/*
 * Describes the calls around a karaoke room: finding one, reserving and extending it, inviting
 * guests, handing over ownership and changing its settings. Some requests name the room by
 * `MasterKaraokeRoomId`, while extending, configuring, delegating and the heartbeat name none, so
 * for those the room must follow from the caller's own situation. Most answers to actions hold
 * just a code, so a caller that needs the new state must ask for the room's info again.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// Close to `EnumKaraokeRoomUserRole` but not interchangeable with it: `INVITE` here and `INVITEE`
// there share the value 2, and `GUEST` has no match here.
TEXT_ENUM(EnumKaraokeRoomJoinableType, (OWNER, 1), (INVITE, 2));
TEXT_ENUM(EnumKaraokeRoomUserRole, (OWNER, 1), (INVITEE, 2), (GUEST, 3));
TEXT_ENUM(EnumKaraokeRoomVisibilityType, (LIMITED, 1), (OPEN, 2));

struct KaraokeRoomGetInfoRequest {
  RECORD(KaraokeRoomGetInfoRequest, (List<int32_t>, MasterKaraokeRoomIds, Required));
};

struct KaraokeRoomGetInfoResponseStatus {
  RECORD(KaraokeRoomGetInfoResponseStatus,
         (bool, HasStreaming, Required),
         (bool, HasFriend, Required),
         (int32_t, UserCount, Required));
};

// Several rooms can be asked for at once, and each row bears its own id, so match rows by
// `MasterKaraokeRoomId` and not by position. `EndAt` and `Status` may each be absent.
struct KaraokeRoomGetInfoResponseRooms {
  RECORD(KaraokeRoomGetInfoResponseRooms,
         (int32_t, MasterKaraokeRoomId, Required),
         (std::optional<DateTime>, EndAt),
         (Box<KaraokeRoomGetInfoResponseStatus>, Status));
};

RESPONSE_CODE(KaraokeRoomGetInfoResponseCode, 0x4767537F, (SUCCESS, 0), (INVALID_TARGET, 310001));
struct KaraokeRoomGetInfoResponse {
  RECORD(KaraokeRoomGetInfoResponse,
         (KaraokeRoomGetInfoResponseCode, ResponseCode, Required),
         (List<KaraokeRoomGetInfoResponseRooms>, Rooms));
};

struct KaraokeRoomGetMembersRequest {
  RECORD(KaraokeRoomGetMembersRequest, (int32_t, MasterKaraokeRoomId, Required));
};

// Members are given by `CharacterId` with no user id. That suits an invitation, which takes
// character ids, but not the handing over of ownership, which takes a `ToUserId`.
struct KaraokeRoomGetMembersResponseMembers {
  RECORD(KaraokeRoomGetMembersResponseMembers,
         (String, CharacterId, Required),
         (String, CharacterName, Required),
         (String, IconPath, Required),
         (bool, IsHost, Required),
         (bool, IsFriend, Required),
         (bool, IsStreaming, Required));
};

RESPONSE_CODE(KaraokeRoomGetMembersResponseCode, 0x6F37DFCD, (SUCCESS, 0), (INVALID_TARGET, 310201),
              (NOT_INVITED, 310202));
struct KaraokeRoomGetMembersResponse {
  RECORD(KaraokeRoomGetMembersResponse,
         (KaraokeRoomGetMembersResponseCode, ResponseCode, Required),
         (List<KaraokeRoomGetMembersResponseMembers>, Members));
};

struct KaraokeRoomGetRoomInfoResponsePrivateRoomInfo {
  RECORD(KaraokeRoomGetRoomInfoResponsePrivateRoomInfo,
         (EnumKaraokeRoomVisibilityType, Visibility, Required),
         (bool, CanMembersInvite, Required),
         (EnumKaraokeRoomUserRole, Role, Required),
         (DateTime, EndAt, Required),
         (int32_t, ReservedMinutes, Required));
};

RESPONSE_CODE(KaraokeRoomGetRoomInfoResponseCode, 0x2B0FC5D4, (SUCCESS, 0), (BAD_REQUEST, 310801));
// `PrivateRoomInfo` is not Required, so a room id can come without it. When it does come, all its
// fields are Required, `EndAt` included.
struct KaraokeRoomGetRoomInfoResponse {
  RECORD(KaraokeRoomGetRoomInfoResponse,
         (KaraokeRoomGetRoomInfoResponseCode, ResponseCode, Required),
         (int32_t, MasterKaraokeRoomId),
         (Box<KaraokeRoomGetRoomInfoResponsePrivateRoomInfo>, PrivateRoomInfo));
};

struct KaraokeRoomGetJoinableListResponseRooms {
  RECORD(KaraokeRoomGetJoinableListResponseRooms,
         (int32_t, MasterKaraokeRoomId, Required),
         (std::optional<EnumKaraokeRoomJoinableType>, JoinableType),
         (std::optional<DateTime>, EndAt));
};

RESPONSE_CODE(KaraokeRoomGetJoinableListResponseCode, 0x3BFBE5FD, (SUCCESS, 0));
// `Rooms` is Required here, unlike the lists in the other answers: `SUCCESS` is the sole code, so
// there is no failure that would leave the list out. No joinable room therefore means an empty
// list.
struct KaraokeRoomGetJoinableListResponse {
  RECORD(KaraokeRoomGetJoinableListResponse,
         (KaraokeRoomGetJoinableListResponseCode, ResponseCode, Required),
         (List<KaraokeRoomGetJoinableListResponseRooms>, Rooms, Required));
};

struct KaraokeRoomReserveRequest {
  // `Amount` bears no unit, unlike `ReservedMinutes`, so don't take the two for the same measure.
  RECORD(KaraokeRoomReserveRequest,
         (int32_t, MasterKaraokeRoomId, Required),
         (int32_t, Amount, Required));
};

// Dividing a code by 100 gives the call and the remainder the reason: 310310 is call 3103, reason
// 10. `OUT_OF_RESERVABLE_MINUTES` (310305) and `OUT_OF_RESERVE_MINUTES` (310306) are separate
// reasons in spite of their names, so don't merge them.
RESPONSE_CODE(KaraokeRoomReserveResponseCode, 0xA75A5DD0, (SUCCESS, 0), (INVALID_TARGET, 310301),
              (INVALID_AMOUNT, 310302), (NO_RESERVATION_REQUIRED, 310303), (OUT_OF_TERM, 310304),
              (OUT_OF_RESERVABLE_MINUTES, 310305), (OUT_OF_RESERVE_MINUTES, 310306),
              (RESERVED_FOR_OTHERS, 310307), (ALREADY_RESERVED, 310308),
              (OTHER_ROOM_ALREADY_RESERVED, 310309), (INSUFFICIENT_EL, 310310));
struct KaraokeRoomReserveResponse {
  RECORD(KaraokeRoomReserveResponse, (KaraokeRoomReserveResponseCode, ResponseCode, Required));
};

struct KaraokeRoomExtendReserveRequest {
  RECORD(KaraokeRoomExtendReserveRequest, (int32_t, Amount, Required));
};

// Shares reason names with the reserve call but not their numbers: `INSUFFICIENT_EL` is 310403
// here and 310310 there.
RESPONSE_CODE(KaraokeRoomExtendReserveResponseCode, 0x6A9BA08D, (SUCCESS, 0), (NOT_OWNER, 310401),
              (ALREADY_EXPIRED, 310402), (INSUFFICIENT_EL, 310403),
              (OUT_OF_RESERVABLE_MINUTES, 310404));
struct KaraokeRoomExtendReserveResponse {
  RECORD(KaraokeRoomExtendReserveResponse,
         (KaraokeRoomExtendReserveResponseCode, ResponseCode, Required));
};

struct KaraokeRoomDelegateOwnerRequestRequest {
  RECORD(KaraokeRoomDelegateOwnerRequestRequest, (String, ToUserId, Required));
};

RESPONSE_CODE(KaraokeRoomDelegateOwnerRequestResponseCode, 0x555F815E, (SUCCESS, 0),
              (INVALID_TARGET, 310501), (TARGET_IS_ME, 310502));
struct KaraokeRoomDelegateOwnerRequestResponse {
  RECORD(KaraokeRoomDelegateOwnerRequestResponse,
         (KaraokeRoomDelegateOwnerRequestResponseCode, ResponseCode, Required));
};

struct KaraokeRoomInviteGuestsRequest {
  // One code answers for the whole list, so `NOT_FOUND_CHARACTER` doesn't tell which of the
  // `CharacterIds` was meant.
  RECORD(KaraokeRoomInviteGuestsRequest,
         (int32_t, MasterKaraokeRoomId, Required),
         (List<String>, CharacterIds, Required));
};

RESPONSE_CODE(KaraokeRoomInviteGuestsResponseCode, 0xE0DCE77A, (SUCCESS, 0),
              (INVALID_TARGET, 310701), (NOT_FOUND_CHARACTER, 310702), (NOT_AUTHORIZED, 310703));
struct KaraokeRoomInviteGuestsResponse {
  RECORD(KaraokeRoomInviteGuestsResponse,
         (KaraokeRoomInviteGuestsResponseCode, ResponseCode, Required));
};

struct KaraokeRoomUpdateConfigRequest {
  RECORD(KaraokeRoomUpdateConfigRequest,
         (EnumKaraokeRoomVisibilityType, Visibility, Required),
         (bool, CanMembersInvite));
};

// `OPEN_TO_LIMITED` is apart from `NOT_OWNER`, so a change of visibility can be refused for a
// reason other than who asks.
RESPONSE_CODE(KaraokeRoomUpdateConfigResponseCode, 0xCCF51C21, (SUCCESS, 0), (NOT_OWNER, 310601),
              (OPEN_TO_LIMITED, 310602));
struct KaraokeRoomUpdateConfigResponse {
  RECORD(KaraokeRoomUpdateConfigResponse,
         (KaraokeRoomUpdateConfigResponseCode, ResponseCode, Required));
};

RESPONSE_CODE(KaraokeRoomHeartbeatResponseCode, 0xB2D1B69E, (SUCCESS, 0),
              (NOT_IN_KARAOKE_ROOM, 311401));
// The answer gives no interval, so the caller must take the pace of its heartbeats from elsewhere.
struct KaraokeRoomHeartbeatResponse {
  RECORD(KaraokeRoomHeartbeatResponse, (KaraokeRoomHeartbeatResponseCode, ResponseCode, Required));
};

}  // namespace Zorvan
