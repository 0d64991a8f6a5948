/*
 * Binds the currency endpoints for balance, history, store items and purchases to their records.
 * All are Secured Posts, with further flags joined to Secured by a bar.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/currency/CurrencyRecords.h"

namespace Zorvan {

struct CurrencyApi {
  API_GROUP(CurrencyApi);
  // OptionalBody fits a request whose one field, Category, is itself optional.
  OPERATION(CurrencyGetPost, Post, "/currency/get", Secured | OptionalBody, CurrencyGetRequest,
            CurrencyGetResponse);
  OPERATION(CurrencyHistoryPost, Post, "/currency/history", Secured, CurrencyHistoryRequest,
            CurrencyHistoryResponse);
  OPERATION(CurrencyStoreElListPost, Post, "/currency/storeElList", Secured,
            CurrencyStoreElListRequest, CurrencyStoreElListResponse);
  OPERATION(CurrencyBeginPurchasePost, Post, "/currency/beginPurchase", Secured | OptionalBody,
            CurrencyBeginPurchaseRequest, CurrencyBeginPurchaseResponse);
  // The one operation in this group with NoClientVersion.
  OPERATION(CurrencyDebugAddPost, Post, "/currency/debug/add", Secured | NoClientVersion,
            CurrencyDebugAddRequest, CurrencyDebugAddResponse);
};

}  // namespace Zorvan
