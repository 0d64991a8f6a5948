#pragma once

#include "app/api/facade/NetworkClientCore.h"
#include "app/api/ops/liver/LiverApi.h"

namespace Zorvan {

// What only this page asks the server.
class IncomeClient : NetworkClientCore {
 public:
  // The latest first.
  static Task<List<LiverIncome>> RequestIncomeListAsync(CancelToken token) {
    return Call<&LiverIncomeListResponse::Incomes>(LiverApi::LiverIncomeListPost, {.Limit = 1000},
                                                   token);
  }
};

}  // namespace Zorvan
