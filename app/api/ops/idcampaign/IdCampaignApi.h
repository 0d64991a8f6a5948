#pragma once

#include "app/api/client/Operation.h"

namespace Zorvan {

RESPONSE_CODE(IdCampaignReceiveResponseCode, 0x594918BB, (SUCCESS, 0),
              (NOT_EXIST_CAMPAIGN, 410101), (OUT_OF_DATE, 410102), (HAS_NOT_ACHEIVED, 410103),
              (HAS_RECEIVED, 410104));

struct IdCampaignReceiveRequest {
  RECORD(IdCampaignReceiveRequest, (int32_t, MasterIdCampaignId, Required));
};

struct IdCampaignReceiveResponse {
  RECORD(IdCampaignReceiveResponse, (IdCampaignReceiveResponseCode, ResponseCode, Required));
};

// The reward for linking an account.
struct IdCampaignApi {
  API_GROUP(IdCampaignApi);
  OPERATION(IdCampaignReceive, Post, "/idCampaign/receive", Secured, IdCampaignReceiveRequest,
            IdCampaignReceiveResponse);
};

}  // namespace Zorvan
