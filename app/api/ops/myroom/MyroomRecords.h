/*
 * Carries the bodies for listing, creating, changing and deleting saved rooms and the objects in
 * them. The CustomRoomId that the create answer or the room list gives is the key that the later
 * requests need. Listed objects have an ObjectId, while objects to be placed are named by
 * ItemInventoryId. Failure codes are grouped by operation through their first four digits: 200205
 * belongs to installing, 200305 to removing.
 */
#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "app/api/ops/myroom/MyroomObject.h"

namespace Zorvan {

// Asks for a page of the own saved rooms or of the open rooms of others.
struct MyroomGetListRequest {
  // Both numbers are marked Required, unlike the optional pair in MyroomGetObjectListRequest.
  RECORD(MyroomGetListRequest,
         (int64_t, Offset, Required),
         (int64_t, Limit, Required));
};

// A saved room.
struct MyroomGetListResponseRooms {
  // Attribute is the plain number of a RoomAttribute, so it can be negative: -1 is Guest.
  RECORD(MyroomGetListResponseRooms,
         (String, CustomRoomId),
         (String, Name),
         (int32_t, Attribute),
         (String, CharacterId),
         (int64_t, ObjectNum),
         (int64_t, ObjectNumLimit),
         (String, CretaedAt),  // spelt as the server does
         (String, UpdatedAt));
};

// The names repeat the numbers behind an underscore, as an enumerator can't start with a digit.
RESPONSE_CODE(MyroomGetListResponseCode, 0xB1CC971B, (_0, 0), (_200101, 200101));
struct MyroomGetListResponse {
  RECORD(MyroomGetListResponse,
         (MyroomGetListResponseCode, ResponseCode, Required),
         (List<MyroomGetListResponseRooms>, Rooms));
};

// Only the room is marked Required; leaving out Offset or Limit is distinct from sending 0.
struct MyroomGetObjectListRequest {
  RECORD(MyroomGetObjectListRequest,
         (String, CustomRoomId, Required),
         (std::optional<int64_t>, Offset),
         (std::optional<int64_t>, Limit));
};

// An object that stands in a saved room.
struct MyroomGetObjectListResponseRoomObjects {
  // The type GiftedItemInfo is written with its namespace because the field has the same name and
  // would otherwise hide it within the struct.
  RECORD(MyroomGetObjectListResponseRoomObjects,
         (int64_t, ObjectId),
         (String, CustomRoomId),
         (String, ItemInventoryId),
         (String, MasterItemId),
         (int32_t, ItemType),
         (Box<MyroomGetObjectListResponsePosition>, Position),
         (Box<MyroomGetObjectListResponseRotation>, Rotation),
         (int32_t, Direction),
         (Box<Zorvan::GiftedItemInfo>, GiftedItemInfo),
         (String, Dummy));
};

RESPONSE_CODE(MyroomGetObjectListResponseCode, 0x967566CC, (_0, 0), (_200501, 200501));
// The style comes along with the objects but lacks the light intensity, which only
// MyroomGetStyleResponse reports.
struct MyroomGetObjectListResponse {
  RECORD(MyroomGetObjectListResponse,
         (MyroomGetObjectListResponseCode, ResponseCode, Required),
         (List<MyroomGetObjectListResponseRoomObjects>, RoomObjects),
         (Box<MyroomStyle>, Style));
};

struct MyroomGetStyleRequest {
  RECORD(MyroomGetStyleRequest, (String, CustomRoomId, Required));
};

RESPONSE_CODE(MyroomGetStyleResponseCode, 0x03E5F241, (_0, 0), (_200801, 200801));
// Plain numbers, so unlike MyroomStyle they have no absent state. LightIntensity holds the number
// of a LightIntensityLevel, such as 3 for Max.
struct MyroomGetStyleResponse {
  RECORD(MyroomGetStyleResponse,
         (MyroomGetStyleResponseCode, ResponseCode, Required),
         (int32_t, RoomDataId),
         (int32_t, FloorStyleId),
         (int32_t, WallStyleId),
         (int32_t, LightIntensity));
};

// Each part is optional, so a caller can name just the ones it means to set. For the light,
// leaving it out is not the same as sending 0, which is the level Default.
struct MyroomSetStyleRequest {
  RECORD(MyroomSetStyleRequest,
         (String, CustomRoomId, Required),
         (std::optional<int32_t>, RoomDataId),
         (std::optional<int32_t>, FloorStyleId),
         (std::optional<int32_t>, WallStyleId),
         (std::optional<int32_t>, LightIntensity));
};

// Four failures with separate numbers; a caller that only tests for _0 can't tell them apart.
RESPONSE_CODE(MyroomSetStyleResponseCode, 0xADCEB23D, (_0, 0), (_200401, 200401), (_200402, 200402),
              (_200403, 200403), (_200404, 200404));
struct MyroomSetStyleResponse {
  RECORD(MyroomSetStyleResponse, (MyroomSetStyleResponseCode, ResponseCode, Required));
};

// Carries objects and style in one request. MyroomStyle has no light intensity, so changing the
// light takes a MyroomSetStyleRequest.
struct MyroomUpdateObjectRequest {
  RECORD(MyroomUpdateObjectRequest,
         (String, CustomRoomId, Required),
         (List<MyroomObject>, Objects),
         (Box<MyroomStyle>, Style));
};

RESPONSE_CODE(MyroomUpdateObjectResponseCode, 0x4C89145E, (_0, 0), (_200901, 200901),
              (_200902, 200902), (_200903, 200903), (_200904, 200904), (_200905, 200905));
// Returns no objects, so new ObjectIds have to be read through the object list.
struct MyroomUpdateObjectResponse {
  RECORD(MyroomUpdateObjectResponse, (MyroomUpdateObjectResponseCode, ResponseCode, Required));
};

// Creates a room from its parts. Attribute is the plain number of a RoomAttribute, for example 1
// for Active, and it is the one field marked Required.
struct MyroomGetNewCustomRoomIdRequest {
  RECORD(MyroomGetNewCustomRoomIdRequest,
         (int32_t, Attribute, Required),
         (String, Name),
         (List<MyroomObject>, Objects),
         (Box<MyroomStyle>, Style));
};

RESPONSE_CODE(MyroomGetNewCustomRoomIdResponseCode, 0x5B3970B8, (_0, 0), (_200601, 200601),
              (_200602, 200602), (_200603, 200603));
// CustomRoomId is not marked Required, unlike the code, so check the code before using the id.
struct MyroomGetNewCustomRoomIdResponse {
  RECORD(MyroomGetNewCustomRoomIdResponse,
         (MyroomGetNewCustomRoomIdResponseCode, ResponseCode, Required),
         (String, CustomRoomId));
};

// The room's id is all it takes; objects are not listed.
struct MyroomDeleteCustomRoomIdRequest {
  RECORD(MyroomDeleteCustomRoomIdRequest, (String, CustomRoomId, Required));
};

RESPONSE_CODE(MyroomDeleteCustomRoomIdResponseCode, 0x41A93DA7, (_0, 0), (_200701, 200701),
              (_200702, 200702), (_200703, 200703));
struct MyroomDeleteCustomRoomIdResponse {
  RECORD(MyroomDeleteCustomRoomIdResponse,
         (MyroomDeleteCustomRoomIdResponseCode, ResponseCode, Required));
};

// Resembles MyroomObject without the Rotation, so an angle can't be sent when installing, only a
// Direction.
struct MyroomInstallObjectRequestObjects {
  RECORD(MyroomInstallObjectRequestObjects,
         (String, ItemInventoryId),
         (int32_t, ItemType),
         (Box<MyroomGetObjectListResponsePosition>, Position),
         (int32_t, Direction));
};

// Several objects can go into one room per request; a second room needs a request of its own.
struct MyroomInstallObjectRequest {
  RECORD(MyroomInstallObjectRequest,
         (String, CustomRoomId, Required),
         (List<MyroomInstallObjectRequestObjects>, Objects, Required));
};

RESPONSE_CODE(MyroomInstallObjectResponseCode, 0x3B112D92, (_0, 0), (_200201, 200201),
              (_200202, 200202), (_200203, 200203), (_200204, 200204), (_200205, 200205));
// One code answers for the whole list, so it doesn't tell which object a failure concerns.
struct MyroomInstallObjectResponse {
  RECORD(MyroomInstallObjectResponse, (MyroomInstallObjectResponseCode, ResponseCode, Required));
};

// Objects are plain 64-bit numbers, the type of ObjectId in the object list, not the text ids of
// the inventory.
struct MyroomRemoveObjectRequest {
  RECORD(MyroomRemoveObjectRequest,
         (String, CustomRoomId, Required),
         (List<int64_t>, Objects, Required));
};

// The same three floats as MyroomGetObjectListResponsePosition under another name; the template
// ToVector reads either.
struct MyroomRemoveObjectResponsePosition {
  RECORD(MyroomRemoveObjectResponsePosition, (float, X), (float, Y), (float, Z));
};

// Links the removed ObjectId to its ItemInventoryId, so a caller can match the object in the room
// with the item it came from.
struct MyroomRemoveObjectResponseRemovedObjects {
  RECORD(MyroomRemoveObjectResponseRemovedObjects,
         (int64_t, ObjectId),
         (String, MasterItemId),
         (String, ItemInventoryId),
         (int32_t, ItemType),
         (Box<MyroomRemoveObjectResponsePosition>, Position),
         (int32_t, Direction));
};

RESPONSE_CODE(MyroomRemoveObjectResponseCode, 0x50A6D6DE, (_0, 0), (_200301, 200301),
              (_200302, 200302), (_200303, 200303), (_200304, 200304), (_200305, 200305));
// Besides the code it returns the removed objects themselves, where installing and updating return
// the code alone.
struct MyroomRemoveObjectResponse {
  RECORD(MyroomRemoveObjectResponse,
         (MyroomRemoveObjectResponseCode, ResponseCode, Required),
         (String, CustomRoomId),
         (List<MyroomRemoveObjectResponseRemovedObjects>, RemovedObjects));
};

}  // namespace Zorvan
