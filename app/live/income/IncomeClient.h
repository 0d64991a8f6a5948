#pragma once

#include "app/api/facade/NetworkClientCore.h"
#include "app/api/ops/liver/LiverApi.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

// What only this page asks the server.
class IncomeClient : NetworkClientCore {
 public:
  // All there ever was, the latest first.
  static Task<List<LiverIncome>> RequestIncomeListAsync(CancelToken token) {
    constexpr std::int32_t PageSize = 1000;
    List<LiverIncome> incomes;
    for (bool hasNext = true; hasNext;) {
      const auto page = co_await Call<&LiverIncomeListResponse::Incomes>(
          LiverApi::LiverIncomeListPost,
          {.Offset = static_cast<std::int32_t>(incomes.size()), .Limit = PageSize}, token);
      for (LiverIncome income : page) {
        // Whoever has left has no name any more.
        if (income.FromCharacterName.IsEmpty()) income.FromCharacterName = Texts::WithdrawnText();
        incomes.Add(std::move(income));
      }
      hasNext = std::ssize(page) == PageSize;
    }
    co_return incomes;
  }
};

}  // namespace Zorvan
