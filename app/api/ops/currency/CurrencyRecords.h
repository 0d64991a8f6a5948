/*
 * Describes the records for reading the currency balance and history and for buying more. The
 * store list gives each item a MasterShopElId, and that number is what beginPurchase takes; the
 * debug call takes a list of the same ids. Amounts differ in width between records, so take care
 * when copying them.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct CurrencyGetRequest {
  RECORD(CurrencyGetRequest, (std::optional<int32_t>, Category));
};

RESPONSE_CODE(CurrencyGetResponseCode, 0x2635E003, (_0, 0), (_150101, 150101));

struct CurrencyGetResponse {
  // Amount is an int64_t, while CumulativeAmount and the amounts in the history and the store list
  // are int32_t. Add history amounts up in 64 bits.
  RECORD(CurrencyGetResponse,
         (CurrencyGetResponseCode, ResponseCode, Required),
         (int64_t, Amount),
         (int32_t, CumulativeAmount),
         (int32_t, BirthDate),
         (String, Locale));
};

struct CurrencyHistoryRequest {
  // Every filter is optional. For Sign this matters, as 0 stands for gains and so cannot also mean
  // that no filter was set.
  RECORD(CurrencyHistoryRequest,
         (std::optional<int32_t>, Category),
         (std::optional<int32_t>, Sign),
         (std::optional<int64_t>, Offset),
         (std::optional<int64_t>, Limit));
};

// One gain (sign 0) or spending of the currency.
struct CurrencyHistoryResponseHistory {
  RECORD(CurrencyHistoryResponseHistory,
         (std::optional<int32_t>, Sign),
         (int32_t, Amount, Required),
         (int32_t, ProductId, Required),  // the shop package that was bought, if any
         (String, Reason, Required),
         (int32_t, ReasonCount, Required),
         (String, Date, Required),
         (String, Expired));
};

RESPONSE_CODE(CurrencyHistoryResponseCode, 0x030E4923, (_0, 0), (_150201, 150201));

struct CurrencyHistoryResponse {
  RECORD(CurrencyHistoryResponse,
         (CurrencyHistoryResponseCode, ResponseCode, Required),
         (List<CurrencyHistoryResponseHistory>, History));
};

struct CurrencyStoreElListRequest {
  RECORD(CurrencyStoreElListRequest, (int32_t, Store, Required));
};

// ProductId is a text here but an int32_t in the history, so the two fields cannot be compared
// directly.
struct CurrencyStoreElListResponseStoreItems {
  RECORD(CurrencyStoreElListResponseStoreItems,
         (int32_t, MasterShopElId),
         (String, ProductId),
         (String, ThumnailAddress),
         (int32_t, Price),
         (int32_t, Amount));
};

RESPONSE_CODE(CurrencyStoreElListResponseCode, 0xDFFBC2BF, (_0, 0));

struct CurrencyStoreElListResponse {
  RECORD(CurrencyStoreElListResponse,
         (CurrencyStoreElListResponseCode, ResponseCode, Required),
         (List<CurrencyStoreElListResponseStoreItems>, StoreItems));
};

struct CurrencyBeginPurchaseRequest {
  RECORD(CurrencyBeginPurchaseRequest, (int32_t, MasterShopElId, Required));
};

RESPONSE_CODE(CurrencyBeginPurchaseResponseCode, 0x88396057, (_0, 0), (_15401, 15401),
              (_15402, 15402), (_15403, 15403), (_15404, 15404), (_15405, 15405));

struct CurrencyBeginPurchaseResponse {
  // Both fields are marked Required, so BeforeRestLimit is declared as present even when HasLimit
  // is false.
  RECORD(CurrencyBeginPurchaseResponse,
         (CurrencyBeginPurchaseResponseCode, ResponseCode, Required),
         (bool, HasLimit, Required),
         (int32_t, BeforeRestLimit, Required));
};

struct CurrencyDebugAddRequest {
  RECORD(CurrencyDebugAddRequest, (List<int32_t>, MasterShopElIds, Required));
};

RESPONSE_CODE(CurrencyDebugAddResponseCode, 0xF0B0CC41, (_0, 0), (_150501, 150501));

struct CurrencyDebugAddResponse {
  RECORD(CurrencyDebugAddResponse, (CurrencyDebugAddResponseCode, ResponseCode, Required));
};

}  // namespace Zorvan
