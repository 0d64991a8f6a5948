/*
 * Describes the records for adding expo items, keeping the tutorial progress and getting a publish
 * URL for collected letters. Progress is a tutorial text id with a location: save sends both, show
 * returns them with a completed flag, and complete answers with a code alone. Positions travel as
 * whole numbers, so the caller converts on the way out and back.
 */
#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "engine/record/Record.h"

namespace Zorvan {

// Items are asked for by master id and come back as full ItemDetails records.
struct ZivazExpoItemAddRequest {
  RECORD(ZivazExpoItemAddRequest, (List<int32_t>, MasterItemIds, Required));
};

RESPONSE_CODE(ZivazExpoItemAddResponseCode, 0x6DA6D2B4, (SUCCESS, 0), (NOT_FOUND_ITEM, 480001),
              (INVALID_ITEM, 480002), (LIMIT_EXCEEDED, 480003));

struct ZivazExpoItemAddResponse {
  RECORD(ZivazExpoItemAddResponse,
         (ZivazExpoItemAddResponseCode, ResponseCode, Required),
         (List<ItemDetails>, Items));
};

// Thousandths of a world unit, and of a degree for the view.
struct ZivazExpoTutorialProgressSaveRequestLocationPoint {
  // Multiply by 1000 before sending: 1.5 units become 1500 and a view of 90 degrees becomes 90000.
  // An int32_t ends at 2147483647, so a coordinate must stay below about 2147483 units.
  RECORD(ZivazExpoTutorialProgressSaveRequestLocationPoint,
         (int32_t, X, Required),
         (int32_t, Y, Required),
         (int32_t, Z, Required),
         (int32_t, ViewX, Required),
         (int32_t, ViewY, Required),
         (int32_t, ViewZ, Required));
};

struct ZivazExpoTutorialProgressSaveRequest {
  RECORD(ZivazExpoTutorialProgressSaveRequest,
         (int32_t, MasterExpoTutorialTextId, Required),
         (Box<ZivazExpoTutorialProgressSaveRequestLocationPoint>, LocationPoint, Required));
};

RESPONSE_CODE(ZivazExpoTutorialProgressSaveResponseCode, 0x11383AE2, (SUCCESS, 0));

struct ZivazExpoTutorialProgressSaveResponse {
  RECORD(ZivazExpoTutorialProgressSaveResponse,
         (ZivazExpoTutorialProgressSaveResponseCode, ResponseCode, Required));
};

// Has the same six fields as the saved point but is a type of its own, with none marked Required,
// so the values must be copied one by one.
struct ZivazExpoTutorialProgressShowResponseLocationPoint {
  RECORD(ZivazExpoTutorialProgressShowResponseLocationPoint,
         (int32_t, X),
         (int32_t, Y),
         (int32_t, Z),
         (int32_t, ViewX),
         (int32_t, ViewY),
         (int32_t, ViewZ));
};

RESPONSE_CODE(ZivazExpoTutorialProgressShowResponseCode, 0x7BF5FD30, (SUCCESS, 0));

struct ZivazExpoTutorialProgressShowResponse {
  // The text id is optional and the point is not marked Required, so check for both before moving
  // a player to the saved place.
  RECORD(ZivazExpoTutorialProgressShowResponse,
         (ZivazExpoTutorialProgressShowResponseCode, ResponseCode, Required),
         (bool, IsCompleted),
         (std::optional<int32_t>, MasterExpoTutorialTextId),
         (Box<ZivazExpoTutorialProgressShowResponseLocationPoint>, LocationPoint));
};

RESPONSE_CODE(ZivazExpoTutorialProgressCompleteResponseCode, 0xFF40F831, (SUCCESS, 0));

struct ZivazExpoTutorialProgressCompleteResponse {
  RECORD(ZivazExpoTutorialProgressCompleteResponse,
         (ZivazExpoTutorialProgressCompleteResponseCode, ResponseCode, Required));
};

RESPONSE_CODE(ZivazExpoCollectLettersPublishUrlResponseCode, 0xE59F6E49, (SUCCESS, 0));

struct ZivazExpoCollectLettersPublishUrlResponse {
  RECORD(ZivazExpoCollectLettersPublishUrlResponse,
         (ZivazExpoCollectLettersPublishUrlResponseCode, ResponseCode, Required),
         (String, Url));
};

}  // namespace Zorvan
