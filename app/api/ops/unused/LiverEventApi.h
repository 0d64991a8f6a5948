#pragma once

#include "app/api/client/Operation.h"
#include "engine/record/Record.h"

namespace Zorvan {

RESPONSE_CODE(LiverEventRankingAggregateResponseCode, 0x2CC5E466, (SUCCESS, 0));

struct LiverEventRankingAggregateResponse {
  RECORD(LiverEventRankingAggregateResponse,
         (LiverEventRankingAggregateResponseCode, ResponseCode, Required));
};

struct LiverEventApi {
  API_GROUP(LiverEventApi);
  OPERATION(LiverEventRankingAggregatePost, Post, "/liverEvent/ranking/aggregate", Open, NoRequest,
            LiverEventRankingAggregateResponse);
};

}  // namespace Zorvan
