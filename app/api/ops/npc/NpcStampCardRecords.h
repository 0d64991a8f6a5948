/*
 * Declares what four stamp card calls exchange: check, receive, share and share count. Each
 * response has one required field, a response code with an enum of its own, and the rest may be
 * missing. The failure numbers of the calls don't overlap; only 0 for success is common to them.
 * The share count has a response here but no request.
 */
#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "app/api/ops/item/StampCard.h"
#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumNpcStampCardCheckStatus, (START, 1), (IN_PROGRESS, 2), (COMPLETED, 3));

struct NpcStampCardCheckRequest {
  RECORD(NpcStampCardCheckRequest, (int32_t, MasterStampCardId, Required));
};

// The receive call has failures of the same names under other numbers: a card that isn't found is
// 450101 here and 450001 there. Compare a code only with the enum of its own call.
RESPONSE_CODE(NpcStampCardCheckResponseCode, 0x58B00016, (SUCCESS, 0),
              (NOT_FOUND_STAMP_CARD, 450101), (OUT_OF_TERM, 450102));

struct NpcStampCardCheckResponse {
  RECORD(NpcStampCardCheckResponse,
         (NpcStampCardCheckResponseCode, ResponseCode, Required),
         (std::optional<EnumNpcStampCardCheckStatus>, Status),
         (List<ItemDetails>, Items));
};

struct NpcStampCardReceiveRequest {
  RECORD(NpcStampCardReceiveRequest,
         (int32_t, MasterStampCardId, Required),
         (int32_t, MasterStampCardPageId, Required));
};

RESPONSE_CODE(NpcStampCardReceiveResponseCode, 0x8CE652B3, (SUCCESS, 0),
              (NOT_FOUND_STAMP_CARD, 450001), (OUT_OF_TERM, 450002));

struct NpcStampCardReceiveResponse {
  // The card's type is written with its namespace because the field bears the same name, which
  // would hide the type inside this struct.
  RECORD(NpcStampCardReceiveResponse,
         (NpcStampCardReceiveResponseCode, ResponseCode, Required),
         (Box<Zorvan::StampCard>, StampCard),
         (int32_t, MasterStampCardPageId),
         (List<ItemDetails>, Items),
         (bool, IsAlreadyReceived),
         (bool, IsComplete));
};

struct NpcStampCardShareRequest {
  RECORD(NpcStampCardShareRequest, (int32_t, MasterShareCardId, Required));
};

RESPONSE_CODE(NpcStampCardShareResponseCode, 0xC4C62DA2, (SUCCESS, 0),
              (NOT_FOUND_SHARE_CARD, 450201), (NO_REWARD_SHARE_CARD, 450202));

struct NpcStampCardShareResponse {
  RECORD(NpcStampCardShareResponse,
         (NpcStampCardShareResponseCode, ResponseCode, Required),
         (bool, IsAlreadyRewardReceived));
};

RESPONSE_CODE(NpcStampCardShareCountResponseCode, 0xA052863F, (SUCCESS, 0));

struct NpcStampCardShareCountResponse {
  RECORD(NpcStampCardShareCountResponse,
         (NpcStampCardShareCountResponseCode, ResponseCode, Required));
};

}  // namespace Zorvan
