/*
 * Declares the secured call that has a text checked for forbidden words.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/ngword/NgWordRecords.h"

namespace Zorvan {

struct NgWordApi {
  API_GROUP(NgWordApi);
  OPERATION(NgWordCheckPost, Post, "/ngWord/check", Secured, NgWordCheckRequest,
            NgWordCheckResponse);
};

}  // namespace Zorvan
