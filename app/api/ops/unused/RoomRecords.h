#pragma once

#include "app/api/ops/myroom/MyroomRecords.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct RoomGetListRequest {
  RECORD(RoomGetListRequest, (int64_t, Offset, Required), (int64_t, Limit, Required));
};

struct RoomGetListResponseRooms {
  RECORD(RoomGetListResponseRooms,
         (String, CustomRoomId),
         (String, UserId),
         (String, CharacterId),
         (int64_t, ObjectNum),
         (int64_t, ObjectNumLimit),
         (String, CretaedAt),
         (String, UpdatedAt));
};

RESPONSE_CODE(RoomGetListResponseCode, 0x151F4198, (_0, 0), (_12401, 12401));

struct RoomGetListResponse {
  RECORD(RoomGetListResponse,
         (RoomGetListResponseCode, ResponseCode, Required),
         (List<RoomGetListResponseRooms>, Rooms));
};

struct RoomGetObjectListRequest {
  RECORD(RoomGetObjectListRequest,
         (String, CustomRoomId, Required),
         (std::optional<int64_t>, Offset),
         (std::optional<int64_t>, Limit));
};

struct RoomGetObjectListResponseRoomFloor {
  RECORD(RoomGetObjectListResponseRoomFloor,
         (int64_t, ObjectId),
         (String, CustomRoomId),
         (String, MasterItemId),
         (int32_t, ItemType),
         (Box<MyroomGetObjectListResponsePosition>, Position),
         (int32_t, Direction),
         (String, CretaedAt),
         (String, UpdatedAt));
};

struct RoomGetObjectListResponseRoomWall {
  RECORD(RoomGetObjectListResponseRoomWall,
         (int64_t, ObjectId),
         (String, CustomRoomId),
         (String, MasterItemId),
         (int32_t, ItemType),
         (Box<MyroomGetObjectListResponsePosition>, Position),
         (int32_t, Direction),
         (String, CretaedAt),
         (String, UpdatedAt));
};

struct RoomGetObjectListResponseRoomInteriors {
  RECORD(RoomGetObjectListResponseRoomInteriors,
         (int64_t, ObjectId),
         (String, CustomRoomId),
         (String, MasterItemId),
         (int32_t, ItemType),
         (Box<MyroomGetObjectListResponsePosition>, Position),
         (int32_t, Direction),
         (String, CretaedAt),
         (String, UpdatedAt));
};

RESPONSE_CODE(RoomGetObjectListResponseCode, 0xE2746988, (_0, 0), (_12501, 12501));

struct RoomGetObjectListResponse {
  RECORD(RoomGetObjectListResponse,
         (RoomGetObjectListResponseCode, ResponseCode, Required),
         (Box<RoomGetObjectListResponseRoomFloor>, RoomFloor),
         (Box<RoomGetObjectListResponseRoomWall>, RoomWall),
         (List<RoomGetObjectListResponseRoomInteriors>, RoomInteriors));
};

struct RoomInstallObjectRequest {
  RECORD(RoomInstallObjectRequest,
         (String, CustomRoomId, Required),
         (String, ItemInventoryId, Required),
         (int32_t, ItemType, Required),
         (Box<MyroomGetObjectListResponsePosition>, Position, Required),
         (int32_t, Direction, Required));
};

RESPONSE_CODE(RoomInstallObjectResponseCode, 0x4F1022D6, (_0, 0), (_12201, 12201), (_12202, 12202),
              (_12203, 12203), (_12204, 12204), (_12205, 12205), (_12206, 12206));

struct RoomInstallObjectResponse {
  RECORD(RoomInstallObjectResponse,
         (RoomInstallObjectResponseCode, ResponseCode, Required),
         (String, CustomRoomId),
         (int64_t, ObjectId),
         (String, MasterItemId),
         (int32_t, ItemType),
         (Box<MyroomGetObjectListResponsePosition>, Position),
         (int32_t, Direction));
};

struct RoomRemoveObjectRequest {
  RECORD(RoomRemoveObjectRequest,
         (String, CustomRoomId, Required),
         (int64_t, ObjectId, Required),
         (int32_t, ItemType, Required));
};

RESPONSE_CODE(RoomRemoveObjectResponseCode, 0xE07B085D, (_0, 0), (_12301, 12301), (_12302, 12302),
              (_12303, 12303), (_12304, 12304), (_12305, 12305));

struct RoomRemoveObjectResponse {
  RECORD(RoomRemoveObjectResponse,
         (RoomRemoveObjectResponseCode, ResponseCode, Required),
         (String, CustomRoomId),
         (int64_t, ObjectId),
         (String, MasterItemId),
         (String, ItemInventoryId),
         (int32_t, ItemType),
         (Box<MyroomRemoveObjectResponsePosition>, Position),
         (int32_t, Direction));
};

struct RoomJoinRequest {
  RECORD(RoomJoinRequest,
         (int32_t, AreaId, Required),
         (int32_t, SavePositions),
         (String, LastPositions));
};

RESPONSE_CODE(RoomJoinResponseCode, 0xB6675F2B, (_0, 0), (_12000, 12000), (_12100, 12100),
              (_12101, 12101));

struct RoomJoinResponse {
  RECORD(RoomJoinResponse,
         (RoomJoinResponseCode, ResponseCode, Required),
         (String, LastPositions, Required));
};

TEXT_ENUM(EnumRoomCategory, (CITY, 1), (LIVE, 2), (MYROOM, 3));

struct RoomPreJoinRequestCity {
  RECORD(RoomPreJoinRequestCity, (int32_t, MasterAreaId, Required));
};

struct RoomPreJoinRequestLive {
  RECORD(RoomPreJoinRequestLive, (int64_t, StreamId, Required));
};

struct RoomPreJoinRequestMyroom {
  RECORD(RoomPreJoinRequestMyroom, (String, MyroomId));
};

// Names the target of its category.
struct RoomPreJoinRequest {
  RECORD(RoomPreJoinRequest,
         (EnumRoomCategory, Category, Required),
         (Box<RoomPreJoinRequestCity>, City),
         (Box<RoomPreJoinRequestLive>, Live),
         (Box<RoomPreJoinRequestMyroom>, Myroom));
};

// How to connect to a realtime room.
struct TundleRoomInfo {
  RECORD(TundleRoomInfo,
         (bool, Create, Required),
         (int32_t, RoomId, Required),
         (int32_t, TextChatChannelId, Required),
         (int32_t, VoiceChatChannelId, Required),
         (String, Password, Required));
};

struct RoomPreJoinResponseCityInfo {
  RECORD(RoomPreJoinResponseCityInfo,
         (int32_t, MasterAreaId, Required),
         (Box<Zorvan::TundleRoomInfo>, TundleRoomInfo, Required));
};

struct RoomPreJoinResponseLiveInfo {
  RECORD(RoomPreJoinResponseLiveInfo,
         (int64_t, StreamId),
         (Box<Zorvan::TundleRoomInfo>, TundleRoomInfo, Required));
};

struct RoomPreJoinResponseMyroomInfo {
  RECORD(RoomPreJoinResponseMyroomInfo,
         (String, MyroomId),
         (Box<Zorvan::TundleRoomInfo>, TundleRoomInfo, Required));
};

RESPONSE_CODE(RoomPreJoinResponseCode, 0x58AF6E86, (_0, 0), (_12600, 12600), (_12601, 12601),
              (_12602, 12602), (_12603, 12603), (_12604, 12604), (_12606, 12606), (_12607, 12607));

struct RoomPreJoinResponse {
  RECORD(RoomPreJoinResponse,
         (RoomPreJoinResponseCode, ResponseCode, Required),
         (Box<RoomPreJoinResponseCityInfo>, CityInfo),
         (Box<RoomPreJoinResponseLiveInfo>, LiveInfo),
         (Box<RoomPreJoinResponseMyroomInfo>, MyroomInfo));
};

struct RoomPostJoinRequest {
  RECORD(RoomPostJoinRequest, (int32_t, RoomId, Required));
};

RESPONSE_CODE(RoomPostJoinResponseCode, 0x30108821, (_0, 0), (_12801, 12801), (_12802, 12802));

struct RoomPostJoinResponse {
  RECORD(RoomPostJoinResponse, (RoomPostJoinResponseCode, ResponseCode, Required));
};

RESPONSE_CODE(RoomPreLeaveResponseCode, 0x480D149B, (_0, 0), (_12700, 12700), (_12701, 12701));

struct RoomPreLeaveResponse {
  RECORD(RoomPreLeaveResponse, (RoomPreLeaveResponseCode, ResponseCode, Required));
};

}  // namespace Zorvan
