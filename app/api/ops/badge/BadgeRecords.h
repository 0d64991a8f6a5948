/*
 * Describes the records of the badge requests. Listing, equipping and unequipping share one set of
 * response codes, and the two changes name the badge by its ItemId, not by Id or MasterItemId.
 */
#pragma once

#include "app/api/ops/BuiltWith.h"
#include "engine/record/Record.h"

namespace Zorvan {

// An owned badge.
struct BadgeDetail {
  RECORD(BadgeDetail,
         (int32_t, Id, Required),
         (String, ItemId, Required),
         (int32_t, MasterItemId, Required),
         (bool, IsActive, Required));
};

struct BadgeListRequest {
  // A request built without a Limit asks for 100 badges, and a caller who wants more has to move
  // Offset on.
  RECORD(BadgeListRequest, (BuiltWith<100>, Limit), (int32_t, Offset));
};

RESPONSE_CODE(BadgeResponseCode, 0x0169355C, (SUCCESS, 0), (INVALID_INPUT, 500101),
              (OUT_OF_PERIOD, 500102), (NOT_BADGE_OWNER, 500103));
struct BadgeListResponse {
  RECORD(BadgeListResponse,
         (BadgeResponseCode, ResponseCode, Required),
         (List<BadgeDetail>, Details, Required));
};

struct BadgeEquipRequest {
  RECORD(BadgeEquipRequest, (String, ItemId, Required));
};

struct BadgeEquipResponse {
  RECORD(BadgeEquipResponse, (BadgeResponseCode, ResponseCode, Required));
};

struct BadgeUnequipRequest {
  RECORD(BadgeUnequipRequest, (String, ItemId, Required));
};

struct BadgeUnequipResponse {
  RECORD(BadgeUnequipResponse, (BadgeResponseCode, ResponseCode, Required));
};

}  // namespace Zorvan
