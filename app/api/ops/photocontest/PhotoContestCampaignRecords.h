/*
 * Holds the requests and responses for applying to a photo contest campaign and for listing the
 * campaigns applied to. Both responses use the same response code enum, so a handler for it can
 * serve both calls.
 */
#pragma once

#include "app/api/ops/BuiltWith.h"
#include "engine/record/Record.h"

namespace Zorvan {

RESPONSE_CODE(PhotoContestCampaignResponseCode, 0x749D9572, (SUCCESS, 0), (INVALID_INPUT, 500001),
              (CAMPAIGN_NOT_FOUND, 500002), (ALREADY_APPLIED, 500003), (OUT_OF_PERIOD, 500004),
              (REWARD_ALREADY_RECEIVED, 500005));

struct PhotoContestCampaignApplyPostRequest {
  // The inputs are bare texts without labels, so their position in the list is all that tells one
  // from another.
  RECORD(PhotoContestCampaignApplyPostRequest,
         (int32_t, CampaignId, Required),
         (List<String>, Inputs, Required));
};

struct PhotoContestCampaignApplyPostResponse {
  RECORD(PhotoContestCampaignApplyPostResponse,
         (PhotoContestCampaignResponseCode, ResponseCode, Required));
};

struct PhotoContestCampaignGetAppliedPostRequest {
  // Neither field is required. The limit has 100 in its type, while the offset is a plain number.
  RECORD(PhotoContestCampaignGetAppliedPostRequest, (BuiltWith<100>, Limit), (int32_t, Offset));
};

struct PhotoContestAppliedCampaign {
  RECORD(PhotoContestAppliedCampaign, (int32_t, CampaignId, Required), (int32_t, Count, Required));
};

struct PhotoContestCampaignGetAppliedPostResponse {
  RECORD(PhotoContestCampaignGetAppliedPostResponse,
         (PhotoContestCampaignResponseCode, ResponseCode, Required),
         (List<PhotoContestAppliedCampaign>, Campaigns, Required));
};

}  // namespace Zorvan
