/*
 * Describes the rooms that performers furnish themselves and the calls that create, read, list and
 * change them. A LiverCustomRoom is a base setting, a style, placed items and placed streaming
 * fixtures; create and update take these parts and answer with the whole room. The list answers
 * with short rows whose Id leads to the full room through get. GetProperties derives from
 * StreamItems whether a room has a shop or a roulette.
 */
#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "engine/record/Record.h"

namespace Zorvan {

// Positions are floats while rotations are whole degrees, so a place such as 1.25 can be sent as
// it is, but an angle of 22.5 has to be rounded first.
struct LiverCustomRoomPosition {
  RECORD(LiverCustomRoomPosition, (float, X, Required), (float, Y, Required), (float, Z, Required));
};

// Euler angles in whole degrees.
struct LiverCustomRoomRotation {
  RECORD(LiverCustomRoomRotation,
         (int32_t, X, Required),
         (int32_t, Y, Required),
         (int32_t, Z, Required));
};

// The three values are std::optional so that an unset one differs from 0: a LightIntensity of 0 is
// a value, not a missing one.
struct LiverCustomRoomStyle {
  RECORD(LiverCustomRoomStyle,
         (std::optional<int32_t>, MasterFloorStyleId),
         (std::optional<int32_t>, MasterWallStyleId),
         (std::optional<int32_t>, LightIntensity));
};

// A placed item of the performer's item box.
struct LiverCustomRoomObject {
  // Zorvan::GiftedItemInfo is qualified because the field has the same name as its type. It is not
  // Required, so test it before use.
  RECORD(LiverCustomRoomObject,
         (String, ItemId, Required),
         (int32_t, MasterItemId, Required),
         (Box<LiverCustomRoomPosition>, Position, Required),
         (Box<LiverCustomRoomRotation>, Rotation, Required),
         (int32_t, Direction, Required),
         (Box<Zorvan::GiftedItemInfo>, GiftedItemInfo),
         (String, Dummy));
};

// A placed fixture for streaming: an NPC, a roulette or a web display.
struct LiverCustomRoomStreamItem {
  // Has no ItemId, unlike an object: MasterStreamItemId alone names it, so two fixtures of one
  // kind differ just by where and how they stand.
  RECORD(LiverCustomRoomStreamItem,
         (int32_t, MasterStreamItemId, Required),
         (Box<LiverCustomRoomPosition>, Position, Required),
         (Box<LiverCustomRoomRotation>, Rotation, Required),
         (int32_t, Direction, Required));
};

// Every field is Required, so a room without furniture still has Objects and StreamItems, as empty
// lists.
struct LiverCustomRoom {
  RECORD(LiverCustomRoom,
         (String, Id, Required),
         (String, Name, Required),
         (int32_t, MasterLiverRoomCustomizeSettingId, Required),
         (List<LiverCustomRoomObject>, Objects, Required),
         (List<LiverCustomRoomStreamItem>, StreamItems, Required),
         (Box<LiverCustomRoomStyle>, Style, Required),
         (DateTime, CreatedAt, Required),
         (DateTime, UpdatedAt, Required));
};

// Only the customize setting is Required. The name, the lists and the style may be left out here
// but are Required in LiverCustomRoom, so read their final values from the room in the answer.
struct LiverCustomRoomCreateRequest {
  RECORD(LiverCustomRoomCreateRequest,
         (String, Name),
         (int32_t, MasterLiverRoomCustomizeSettingId, Required),
         (List<LiverCustomRoomObject>, Objects),
         (List<LiverCustomRoomStreamItem>, StreamItems),
         (Box<LiverCustomRoomStyle>, Style));
};

// The numbers belong to this call: INVALID_LIVER is 120201 here, 120101 in the list and 120301 in
// the update. Compare by name within the type, not by one shared number.
RESPONSE_CODE(LiverCustomRoomCreateResponseCode, 0x58F6C3BE, (SUCCESS, 0), (INVALID_LIVER, 120201),
              (ROOM_MAX_EXCEED, 120202), (INVALID_OBJECT, 120203), (NAME_NG_WORD, 120204),
              (NAME_LIMIT_EXCEEDED, 120205));

struct LiverCustomRoomCreateResponse {
  RECORD(LiverCustomRoomCreateResponse,
         (LiverCustomRoomCreateResponseCode, ResponseCode, Required),
         (Box<Zorvan::LiverCustomRoom>, LiverCustomRoom));
};

struct LiverCustomRoomGetRequest {
  RECORD(LiverCustomRoomGetRequest, (String, LiverCustomRoomId, Required));
};

// INVALID_TARGET is the one failure here; the other three calls on custom rooms have INVALID_LIVER
// as well.
RESPONSE_CODE(LiverCustomRoomGetResponseCode, 0xD569BFB3, (SUCCESS, 0), (INVALID_TARGET, 120001));

struct LiverCustomRoomGetResponse {
  RECORD(LiverCustomRoomGetResponse,
         (LiverCustomRoomGetResponseCode, ResponseCode, Required),
         (Box<Zorvan::LiverCustomRoom>, LiverCustomRoom));
};

// Offset is the number of rows to skip: with a Limit of 20 the third page starts at Offset 40.
struct LiverCustomRoomGetListRequest {
  RECORD(LiverCustomRoomGetListRequest, (int32_t, Offset, Required), (int32_t, Limit, Required));
};

struct LiverCustomRoomGetListResponseLiverCustomRooms {
  RECORD(LiverCustomRoomGetListResponseLiverCustomRooms,
         (String, Id),
         (String, Name),
         (DateTime, CreatedAt),
         (DateTime, UpdatedAt));
};

RESPONSE_CODE(LiverCustomRoomGetListResponseCode, 0x4E00C313, (SUCCESS, 0),
              (INVALID_LIVER, 120101));

struct LiverCustomRoomGetListResponse {
  RECORD(LiverCustomRoomGetListResponse,
         (LiverCustomRoomGetListResponseCode, ResponseCode, Required),
         (List<LiverCustomRoomGetListResponseLiverCustomRooms>, LiverCustomRooms));
};

// MasterLiverRoomCustomizeSettingId is std::optional here but a plain Required number in create,
// so an update can leave it out instead of sending 0.
struct LiverCustomRoomUpdateRequest {
  RECORD(LiverCustomRoomUpdateRequest,
         (String, LiverCustomRoomId, Required),
         (String, Name),
         (std::optional<int32_t>, MasterLiverRoomCustomizeSettingId),
         (List<LiverCustomRoomObject>, Objects),
         (List<LiverCustomRoomStreamItem>, StreamItems),
         (Box<LiverCustomRoomStyle>, Style));
};

// Has INVALID_TARGET where create has ROOM_MAX_EXCEED, as an update names an existing room and
// adds none.
RESPONSE_CODE(LiverCustomRoomUpdateResponseCode, 0x027D2275, (SUCCESS, 0), (INVALID_LIVER, 120301),
              (INVALID_TARGET, 120302), (INVALID_OBJECT, 120303), (NAME_NG_WORD, 120304),
              (NAME_LIMIT_EXCEEDED, 120305));

struct LiverCustomRoomUpdateResponse {
  RECORD(LiverCustomRoomUpdateResponse,
         (LiverCustomRoomUpdateResponseCode, ResponseCode, Required),
         (Box<Zorvan::LiverCustomRoom>, LiverCustomRoom));
};

}  // namespace Zorvan
