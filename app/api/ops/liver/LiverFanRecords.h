/*
 * Holds the calls by which a user becomes a fan of a performer and turns the notifications on or
 * off, and those by which a performer mutes users. The set, unset, on and off requests name the
 * other side by UserId; the caller is not in the record. A fan entry comes before its
 * notifications, since both notification calls can answer NOT_EXIST_FAN. The mute list gives the
 * UserId that unmuting takes.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct LiverFanSetRequest {
  RECORD(LiverFanSetRequest, (String, UserId, Required));
};

// TARGET_IS_ME is separate from NOT_LIVER because the caller may be a performer too and still
// cannot become their own fan.
RESPONSE_CODE(LiverFanSetResponseCode, 0x1DCCC7BA, (SUCCESS, 0), (NOT_LIVER, 15701),
              (TARGET_IS_ME, 15703));

struct LiverFanSetResponse {
  RECORD(LiverFanSetResponse, (LiverFanSetResponseCode, ResponseCode, Required));
};

struct LiverFanUnsetRequest {
  RECORD(LiverFanUnsetRequest, (String, UserId, Required));
};

// Has no NOT_EXIST_FAN, unlike the notification calls, so the answer has no code of its own for a
// user who was no fan.
RESPONSE_CODE(LiverFanUnsetResponseCode, 0xF5D05DBA, (SUCCESS, 0), (NOT_LIVER, 15701));

struct LiverFanUnsetResponse {
  RECORD(LiverFanUnsetResponse, (LiverFanUnsetResponseCode, ResponseCode, Required));
};

struct LiverFanNotificationOnRequest {
  RECORD(LiverFanNotificationOnRequest, (String, UserId, Required));
};

RESPONSE_CODE(LiverFanNotificationOnResponseCode, 0x5CD37FE8, (SUCCESS, 0), (NOT_LIVER, 15701),
              (NOT_EXIST_FAN, 15702), (TARGET_IS_ME, 15703));

struct LiverFanNotificationOnResponse {
  RECORD(LiverFanNotificationOnResponse,
         (LiverFanNotificationOnResponseCode, ResponseCode, Required));
};

struct LiverFanNotificationOffRequest {
  RECORD(LiverFanNotificationOffRequest, (String, UserId, Required));
};

// Leaves out the TARGET_IS_ME that turning notifications on has, so a handler for both must not
// count on 15703 here.
RESPONSE_CODE(LiverFanNotificationOffResponseCode, 0xA575B5D4, (SUCCESS, 0), (NOT_LIVER, 15701),
              (NOT_EXIST_FAN, 15702));

struct LiverFanNotificationOffResponse {
  RECORD(LiverFanNotificationOffResponse,
         (LiverFanNotificationOffResponseCode, ResponseCode, Required));
};

// Both fields are Required, so the first page is asked for with an explicit Offset of 0.
struct LiverMuteListRequest {
  RECORD(LiverMuteListRequest, (int32_t, Limit, Required), (int32_t, Offset, Required));
};

// Has a UserId and a CharacterId; the mute calls take the UserId, so pass that one on.
struct LiverMuteListResponseMuteUsers {
  RECORD(LiverMuteListResponseMuteUsers,
         (String, UserId),
         (String, CharacterId),
         (String, CharacterName),
         (String, IconPath),
         (DateTime, RegisteredAt));
};

RESPONSE_CODE(LiverMuteListResponseCode, 0x15DE09A7, (SUCCESS, 0), (INVALID_LIVER, 15001));

struct LiverMuteListResponse {
  RECORD(LiverMuteListResponse,
         (LiverMuteListResponseCode, ResponseCode, Required),
         (List<LiverMuteListResponseMuteUsers>, MuteUsers));
};

struct LiverMuteSetRequest {
  RECORD(LiverMuteSetRequest, (String, UserId, Required));
};

// INVALID_LIVER also occurs in calls that send no target, so it concerns the caller, while
// NOT_FOUND_USER concerns the UserId in the request.
RESPONSE_CODE(LiverMuteSetResponseCode, 0xDABB453B, (SUCCESS, 0), (INVALID_LIVER, 15001),
              (NOT_FOUND_USER, 15801));

struct LiverMuteSetResponse {
  RECORD(LiverMuteSetResponse, (LiverMuteSetResponseCode, ResponseCode, Required));
};

struct LiverMuteUnsetRequest {
  RECORD(LiverMuteUnsetRequest, (String, UserId, Required));
};

RESPONSE_CODE(LiverMuteUnsetResponseCode, 0xD4FED1CB, (SUCCESS, 0), (INVALID_LIVER, 15001),
              (NOT_FOUND_USER, 15801));

struct LiverMuteUnsetResponse {
  RECORD(LiverMuteUnsetResponse, (LiverMuteUnsetResponseCode, ResponseCode, Required));
};

}  // namespace Zorvan
