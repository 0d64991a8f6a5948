/*
 * Describes the requests for a building's rooms and for its recommended performers. Both answers
 * tie a performer to a BuildingArea and say whether a stream is running, but each has response
 * codes of its own.
 */
#pragma once

#include "app/api/ops/building/BuildingArea.h"

namespace Zorvan {

struct BuildingRoomListRequest {
  RECORD(BuildingRoomListRequest,
         (int32_t, MasterBuildingId, Required),
         (int32_t, FloorNumber, Required));  // 0 asks for every floor
};

// An area of a building with the performer who uses it.
struct BuildingRoomData {
  // The BuildingArea field has the same name as its type, so the type is written with its
  // namespace to keep the two apart.
  RECORD(BuildingRoomData,
         (Box<Zorvan::BuildingArea>, BuildingArea, Required),
         (bool, IsStreaming, Required),
         (String, LiverCharacterName, Required),  // empty while nobody uses the room
         (String, PortalText, Required),
         (String, SignboardImagePath, Required),
         (bool, IsEnableSignboard, Required),
         (String, LiverCustomRoomId));
};

// NOT_FOUND_BUILDING is 16001 here and in the recommend codes, yet the two enums are separate
// types. Only this one has a code for a missing floor, as only this request names one.
RESPONSE_CODE(BuildingRoomListResponseCode, 0xD859E629, (SUCCESS, 0), (NOT_FOUND_BUILDING, 16001),
              (NOT_FOUND_FLOOR, 16002));
struct BuildingRoomListResponse {
  RECORD(BuildingRoomListResponse,
         (BuildingRoomListResponseCode, ResponseCode, Required),
         (List<BuildingRoomData>, Rooms));
};

struct BuildingRecommendListRequest {
  RECORD(BuildingRecommendListRequest, (int32_t, MasterBuildingId, Required));
};

// A performer whom a building recommends.
struct BuildingRecommendListResponseRecommends {
  // The performer's name is CharacterName here but LiverCharacterName in BuildingRoomData.
  // LiverCustomRoomId and PosterImagePath aren't marked Required and may be missing.
  RECORD(BuildingRecommendListResponseRecommends,
         (String, UserId, Required),
         (String, CharacterId, Required),
         (String, CharacterName, Required),
         (String, CharacterProfile, Required),
         (String, IconPath, Required),
         (Box<Zorvan::BuildingArea>, BuildingArea, Required),
         (String, LiverCustomRoomId),
         (String, PortalText, Required),
         (bool, IsStreaming, Required),
         (String, PosterImagePath));
};

RESPONSE_CODE(BuildingRecommendListResponseCode, 0xE6CD089C, (SUCCESS, 0),
              (NOT_FOUND_BUILDING, 16001));
struct BuildingRecommendListResponse {
  RECORD(BuildingRecommendListResponse,
         (BuildingRecommendListResponseCode, ResponseCode, Required),
         (List<BuildingRecommendListResponseRecommends>, Recommends));
};

}  // namespace Zorvan
