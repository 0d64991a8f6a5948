/*
 * Declares the NPC calls: conversation, exchange, flags, fortune drawing, item gifts and stamp
 * cards. Each entry ties a path to its request and response types and to flags that say how the
 * body is sent. The calls are secured posts, and a few add a flag for a form or an optional body.
 * Reading calls such as exchangeList supply ids that acting calls such as exchangeTrade send back.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/npc/NpcConversationRecords.h"
#include "app/api/ops/npc/NpcRecords.h"
#include "app/api/ops/npc/NpcStampCardRecords.h"

namespace Zorvan {

struct NpcApi {
  API_GROUP(NpcApi);
  OPERATION(NpcConversationAsk, Post, "/npc/conversation/ask", Secured, NpcConversationAskRequest,
            NpcConversationAskResponse);
  OPERATION(NpcConversationGetRemain, Post, "/npc/conversation/getRemain", Secured,
            NpcConversationGetRemainRequest, NpcConversationGetRemainResponse);
  // Form goes with the request's FileData field, which holds the recorded speech; the other calls
  // here don't set it.
  OPERATION(NpcConversationSpeechToText, Post, "/npc/conversation/speechToText", Secured | Form,
            NpcConversationSpeechToTextRequest, NpcConversationSpeechToTextResponse);
  OPERATION(NpcExchangeListPost, Post, "/npc/exchangeList", Secured, NpcExchangeListRequest,
            NpcExchangeListResponse);
  OPERATION(NpcExchangeTradePost, Post, "/npc/exchangeTrade", Secured, NpcExchangeTradeRequest,
            NpcExchangeTradeResponse);
  OPERATION(NpcFlagListPost, Post, "/npc/flagList", Secured, NpcFlagListRequest,
            NpcFlagListResponse);
  OPERATION(NpcGetFlagPost, Post, "/npc/getFlag", Secured, NpcGetFlagRequest, NpcGetFlagResponse);
  // OptionalBody applies to the body as a whole, although the request type marks its one field
  // Required. The lottery call is declared the same way.
  OPERATION(NpcOmikujiGetInfo, Post, "/npc/omikuji/getInfo", Secured | OptionalBody,
            NpcOmikujiGetInfoRequest, NpcOmikujiGetInfoResponse);
  OPERATION(NpcOmikujiLottery, Post, "/npc/omikuji/lottery", Secured | OptionalBody,
            NpcOmikujiLotteryRequest, NpcOmikujiLotteryResponse);
  OPERATION(NpcReceiveItemPost, Post, "/npc/receiveItem", Secured, NpcReceiveItemRequest,
            NpcReceiveItemResponse);
  OPERATION(NpcStampCardCheckPost, Post, "/npc/stampCard/check", Secured, NpcStampCardCheckRequest,
            NpcStampCardCheckResponse);
  OPERATION(NpcStampCardReceivePost, Post, "/npc/stampCard/receive", Secured,
            NpcStampCardReceiveRequest, NpcStampCardReceiveResponse);
  // Takes no request body, so the count can't be asked for a particular card.
  OPERATION(NpcStampCardShareCountPost, Post, "/npc/stampCard/shareCount", Secured, NoRequest,
            NpcStampCardShareCountResponse);
  OPERATION(NpcStampCardSharePost, Post, "/npc/stampCard/share", Secured, NpcStampCardShareRequest,
            NpcStampCardShareResponse);
  OPERATION(NpcUpdateFlagPost, Post, "/npc/updateFlag", Secured, NpcUpdateFlagRequest,
            NpcUpdateFlagResponse);
};

}  // namespace Zorvan
