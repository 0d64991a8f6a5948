/*
 * Declares the two login bonus calls; both are secured posts with no request body, so the caller
 * passes no choice of bonus.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/loginbonus/LoginBonusRecords.h"

namespace Zorvan {

struct LoginBonusApi {
  API_GROUP(LoginBonusApi);
  OPERATION(LoginBonusReceivableListPost, Post, "/loginBonus/receivableList", Secured, NoRequest,
            LoginBonusReceivableListResponse);
  OPERATION(LoginBonusReceivePost, Post, "/loginBonus/receive", Secured, NoRequest,
            LoginBonusReceiveResponse);
};

}  // namespace Zorvan
