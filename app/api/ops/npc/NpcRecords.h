/*
 * Carries the bodies for NPC flags, item gifts, exchanges and fortune drawing. Flags are pairs of
 * name and number that can be paged, fetched by name or written back in the same type. Exchange
 * and drawing each have a call that reads the state and one that acts on it, linked by master data
 * ids. Equal code names have different numbers in the two calls: NOT_FOUND is 420001 for the info
 * and 420101 for the draw.
 */
#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct NpcFlag {
  RECORD(NpcFlag, (String, FlagName, Required), (int32_t, Value, Required));
};

// Limit stands before Offset, the reverse of MyroomGetListRequest. As both are plain numbers,
// values given by order could be swapped without an error.
struct NpcFlagListRequest {
  RECORD(NpcFlagListRequest, (int32_t, Limit, Required), (int32_t, Offset, Required));
};

RESPONSE_CODE(NpcFlagListResponseCode, 0xBD704919, (_0, 0));

struct NpcFlagListResponse {
  RECORD(NpcFlagListResponse,
         (NpcFlagListResponseCode, ResponseCode, Required),
         (List<NpcFlag>, NpcFlags));
};

struct NpcGetFlagRequest {
  RECORD(NpcGetFlagRequest, (List<String>, FlagNames, Required));
};

RESPONSE_CODE(NpcGetFlagResponseCode, 0xEE238E7D, (_0, 0));

// Each flag brings its name, so match by FlagName rather than by position in the request.
struct NpcGetFlagResponse {
  RECORD(NpcGetFlagResponse,
         (NpcGetFlagResponseCode, ResponseCode, Required),
         (List<NpcFlag>, NpcFlags));
};

// Takes the flags in the form in which they are read, with the value itself and not a difference.
struct NpcUpdateFlagRequest {
  RECORD(NpcUpdateFlagRequest, (List<NpcFlag>, NpcFlags, Required));
};

RESPONSE_CODE(NpcUpdateFlagResponseCode, 0xA745A0CF, (_0, 0));

struct NpcUpdateFlagResponse {
  RECORD(NpcUpdateFlagResponse, (NpcUpdateFlagResponseCode, ResponseCode, Required));
};

// Count applies to one item group of one NPC; other groups need further requests.
struct NpcReceiveItemRequest {
  RECORD(NpcReceiveItemRequest,
         (int32_t, MasterNpcId, Required),
         (int32_t, MasterNpcItemGroupId, Required),
         (int32_t, Count, Required));
};

RESPONSE_CODE(NpcReceiveItemResponseCode, 0x01417FE8, (_0, 0));

struct NpcReceiveItemResponse {
  RECORD(NpcReceiveItemResponse,
         (NpcReceiveItemResponseCode, ResponseCode, Required),
         (List<ItemDetails>, Items));
};

struct NpcExchangeListRequest {
  RECORD(NpcExchangeListRequest, (int32_t, MasterExchangeId, Required));
};

// Two separate limits: the stock left and what this user may still take. They match the trade
// failures NO_STOCKS and REACHED_USER_LIMIT.
struct NpcExchangeLineup {
  RECORD(NpcExchangeLineup,
         (int32_t, MasterExchangeLineupId),
         (int32_t, RestStocks),
         (int32_t, RestUserLimit));
};

RESPONSE_CODE(NpcExchangeListResponseCode, 0x6DECB9F6, (SUCCESS, 0), (NOT_FOUND_EXCHANGE, 430001));

struct NpcExchangeListResponse {
  RECORD(NpcExchangeListResponse,
         (NpcExchangeListResponseCode, ResponseCode, Required),
         (List<NpcExchangeLineup>, Lineups));
};

// Needs the exchange and one of its lineups, whose id the exchange list gives. The items to pay
// with are named one by one by text id, not by kind and amount.
struct NpcExchangeTradeRequest {
  RECORD(NpcExchangeTradeRequest,
         (int32_t, MasterExchangeId, Required),
         (int32_t, MasterExchangeLineupId, Required),
         (List<String>, CostItemIds, Required));
};

RESPONSE_CODE(NpcExchangeTradeResponseCode, 0x163314FB, (SUCCESS, 0), (NOT_FOUND_EXCHANGE, 430101),
              (OUT_OF_TERM, 430102), (NO_STOCKS, 430103), (REACHED_USER_LIMIT, 430104),
              (NOT_FOUND_COST, 430105), (WRONG_COST_ITEMS, 430106));

// Returns the code alone, so the remaining stock and limit have to be read again through the
// exchange list.
struct NpcExchangeTradeResponse {
  RECORD(NpcExchangeTradeResponse, (NpcExchangeTradeResponseCode, ResponseCode, Required));
};

struct NpcOmikujiGetInfoRequest {
  RECORD(NpcOmikujiGetInfoRequest, (int32_t, MasterNpcOmikujiId, Required));
};

// One possible result of the drawing and whether it has been obtained already.
struct NpcOmikujiGetInfoResponseItems {
  RECORD(NpcOmikujiGetInfoResponseItems,
         (int32_t, MasterNpcOmikujiRateId, Required),
         (bool, IsAlreadyGet, Required));
};

RESPONSE_CODE(NpcOmikujiGetInfoResponseCode, 0x467AED3D, (SUCCESS, 0), (NOT_FOUND, 420001));

struct NpcOmikujiGetInfoResponse {
  RECORD(NpcOmikujiGetInfoResponse,
         (NpcOmikujiGetInfoResponseCode, ResponseCode, Required),
         (List<NpcOmikujiGetInfoResponseItems>, Items));
};

struct NpcOmikujiLotteryRequest {
  RECORD(NpcOmikujiLotteryRequest, (int32_t, MasterNpcOmikujiId, Required));
};

// OCCUPIED exists only for the draw; reading the info can't fail with it.
RESPONSE_CODE(NpcOmikujiLotteryResponseCode, 0xB352D8AA, (SUCCESS, 0), (NOT_FOUND, 420101),
              (OCCUPIED, 420102));

// The rate id refers to the same kind of entry as in NpcOmikujiGetInfoResponse. It isn't marked
// Required, so read it only after SUCCESS.
struct NpcOmikujiLotteryResponse {
  RECORD(NpcOmikujiLotteryResponse,
         (NpcOmikujiLotteryResponseCode, ResponseCode, Required),
         (int32_t, MasterNpcOmikujiRateId));
};

}  // namespace Zorvan
