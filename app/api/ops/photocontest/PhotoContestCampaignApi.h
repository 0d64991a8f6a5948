/*
 * Lists the two photo contest calls, apply and getApplied. Both are secured POSTs, and each entry
 * ties a path to the record it sends and the record it gets back.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/photocontest/PhotoContestCampaignRecords.h"

namespace Zorvan {

struct PhotoContestCampaignApi {
  API_GROUP(PhotoContestCampaignApi);
  OPERATION(PhotoContestCampaignApplyPost, Post, "/photoContestCampaign/apply", Secured,
            PhotoContestCampaignApplyPostRequest, PhotoContestCampaignApplyPostResponse);
  OPERATION(PhotoContestCampaignGetAppliedPost, Post, "/photoContestCampaign/getApplied", Secured,
            PhotoContestCampaignGetAppliedPostRequest, PhotoContestCampaignGetAppliedPostResponse);
};

}  // namespace Zorvan
