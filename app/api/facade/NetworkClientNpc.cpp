/*
 * Turns each NPC request into one API call and decides what follows from the answer. Flag answers
 * go into the shared AnsweredState and successful trades go out on a stream, in both cases after
 * the awaited call and before the caller resumes. Other methods hand on the Task of Call or Run
 * unchanged and differ in the options they give it: request level, error policy, accepted codes
 * and timeout. Where a method takes the Return policy and reads the code itself, it ends a failed
 * request by throwing Canceled.
 */
#include "app/api/facade/NetworkClientNpc.h"

#include "app/api/facade/AnsweredState.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/npc/NpcApi.h"

namespace Zorvan {

namespace {

// Shared by the question and the speech call, so both wait equally long. The query for what
// remains sets no timeout of its own.
constexpr int ConversationTimeoutSeconds = 100;

}  // namespace

// Client() supplies the object and the return type narrows it to the NPC calls. Trades are
// published on a member of that object, so subscribers and traders have to use the same one.
NetworkClientNpc& NetworkClientNpc::Current() { return Client(); }

// Publishes before returning, so a caller that has awaited the list finds the table of flags
// already updated. If the call throws, nothing is published and the table stays as it was.
Task<List<NpcFlag>> NetworkClientNpc::RequestNpcFlagList(std::int32_t limit, std::int32_t offset,
                                                         CancelToken token) {
  const auto flags = co_await Call<&NpcFlagListResponse::NpcFlags>(
      NpcApi::NpcFlagListPost, {.Limit = limit, .Offset = offset}, token);
  AnsweredState::Current().NpcFlags.Publish(flags);
  co_return flags;
}

// Publishes just the flags that were asked for, which may be a part of the table, through the same
// subject as the full list.
Task<List<NpcFlag>> NetworkClientNpc::RequestNpcGetFlag(std::vector<String> flags,
                                                        CancelToken token) {
  const auto values = co_await Call<&NpcGetFlagResponse::NpcFlags>(NpcApi::NpcGetFlagPost,
                                                                   {.FlagNames = flags}, token);
  AnsweredState::Current().NpcFlags.Publish(values);
  co_return values;
}

Task<> NetworkClientNpc::RequestNpcUpdateFlag(std::vector<NpcFlag> npcFlags, RequestLevel level,
                                              CancelToken token) {
  co_await Run(NpcApi::NpcUpdateFlagPost, {.NpcFlags = npcFlags}, token, {.Level = level});
  // The answer carries no flags that are used here, so the values that were sent are published.
  // This has to stay behind the await: a failed update would otherwise show up in the table as if
  // it had been made.
  AnsweredState::Current().NpcFlags.Publish(npcFlags);
}

Task<List<ItemDetails>> NetworkClientNpc::RequestNpcReceiveItem(std::int32_t npcId,
                                                                std::int32_t groupId,
                                                                std::int32_t count,
                                                                CancelToken token) {
  // Picks the Items member out of the answer and passes the Task straight on. Nothing is
  // published, so the caller has to deal with the received items.
  return Call<&NpcReceiveItemResponse::Items>(
      NpcApi::NpcReceiveItemPost,
      {.MasterNpcId = npcId, .MasterNpcItemGroupId = groupId, .Count = count}, token);
}

Task<List<NpcExchangeLineup>> NetworkClientNpc::RequestExchangeList(std::int32_t masterExchangeId,
                                                                    CancelToken token) {
  return Call<&NpcExchangeListResponse::Lineups>(NpcApi::NpcExchangeListPost,
                                                 {.MasterExchangeId = masterExchangeId}, token);
}

Task<bool> NetworkClientNpc::RequestExchangeTrade(std::int32_t masterExchangeId,
                                                  std::int32_t masterExchangeLineUpId,
                                                  std::vector<String> costItemIds,
                                                  CancelToken token) {
  // ShowAndReturn leaves the dialog to the call but still yields the code, which is needed to tell
  // a trade from a refusal.
  const auto code = co_await Call<&NpcExchangeTradeResponse::ResponseCode>(
      NpcApi::NpcExchangeTradePost,
      {.MasterExchangeId = masterExchangeId,
       .MasterExchangeLineupId = masterExchangeLineUpId,
       .CostItemIds = costItemIds},
      token, {.OnError = CodePolicy::ShowAndReturn});
  if (code != NpcExchangeTradeResponseCode::SUCCESS) co_return false;
  // Reached only on SUCCESS, so subscribers never hear of a refused trade. They get the id of the
  // lineup, not that of the exchange.
  _exchangeTrades.Publish(masterExchangeLineUpId);
  co_return true;
}

Task<List<NpcOmikujiGetInfoResponseItems>> NetworkClientNpc::RequestOmikujiGetInfo(
    std::int32_t masterNpcOmikujiId, CancelToken token) {
  // The Return policy brings the answer back whatever its code, so the check for NOT_FOUND has to
  // be made here.
  const NpcOmikujiGetInfoResponse response =
      co_await Call(NpcApi::NpcOmikujiGetInfo, {.MasterNpcOmikujiId = masterNpcOmikujiId}, token,
                    {.OnError = CodePolicy::Return});
  if (response.ResponseCode == NpcOmikujiGetInfoResponseCode::NOT_FOUND) {
    ShowError(response.ResponseCode);
    // Ends the request for the awaiting caller after the dialog, so it never takes a missing
    // lottery for one with an empty list.
    throw Canceled();
  }
  co_return response.Items;
}

// Handles NOT_FOUND as RequestOmikujiGetInfo does, but returns the whole response, because the
// caller needs the code as well as the result of the draw.
Task<NpcOmikujiLotteryResponse> NetworkClientNpc::RequestOmikujiLottery(
    std::int32_t masterNpcOmikujiId, CancelToken token) {
  const NpcOmikujiLotteryResponse response =
      co_await Call(NpcApi::NpcOmikujiLottery, {.MasterNpcOmikujiId = masterNpcOmikujiId}, token,
                    {.OnError = CodePolicy::Return});
  if (response.ResponseCode == NpcOmikujiLotteryResponseCode::NOT_FOUND) {
    ShowError(response.ResponseCode);
    throw Canceled();
  }
  co_return response;
}

Task<NpcStampCardCheckResponse> NetworkClientNpc::RequestStampCardCheckAsync(
    std::int32_t masterStampCardId, RequestLevel requestLevel, CancelToken token) {
  return Call(NpcApi::NpcStampCardCheckPost, {.MasterStampCardId = masterStampCardId}, token,
              {.Level = requestLevel});
}

Task<NpcStampCardReceiveResponse> NetworkClientNpc::RequestStampCardReceiveAsync(
    std::int32_t masterStampCardId, std::int32_t masterStampCardPageId, CancelToken token) {
  return Call(
      NpcApi::NpcStampCardReceivePost,
      {.MasterStampCardId = masterStampCardId, .MasterStampCardPageId = masterStampCardPageId},
      token);
}

// Silent and with the Return policy, so a failed count does not get in the way of the share
// itself.
Task<> NetworkClientNpc::RequestStampCardShareCountAsync(CancelToken token) {
  return Run(NpcApi::NpcStampCardShareCountPost, {}, token,
             {.Level = RequestLevel::Silent, .OnError = CodePolicy::Return});
}

Task<bool> NetworkClientNpc::RequestReceiveStampCardShareRewardAsync(std::int32_t masterShareCardId,
                                                                     CancelToken token) {
  // The answer says whether the reward had been received before, so it is negated: false from the
  // server means that this call granted it and becomes true.
  co_return !co_await Call<&NpcStampCardShareResponse::IsAlreadyRewardReceived>(
      NpcApi::NpcStampCardSharePost, {.MasterShareCardId = masterShareCardId}, token,
      {.OnError = CodePolicy::ShowToTitle});
}

Task<NpcConversationGetRemainResponse> NetworkClientNpc::NpcConversationGetRemainAsync(
    std::vector<std::int32_t> masterConversationNpcIds, RequestLevel level, CancelToken token) {
  return Call(NpcApi::NpcConversationGetRemain,
              {.MasterConversationNpcIds = masterConversationNpcIds}, token,
              {.Level = level, .OnError = CodePolicy::ShowToTitle});
}

Task<NpcConversationAskResponse> NetworkClientNpc::NpcConversationAskAsync(
    std::int32_t masterConversationNpcId, String question, CancelToken token) {
  using enum NpcConversationAskResponseCode;
  // The two accepted codes come back as ordinary answers instead of falling under ShowToTitle, so
  // the caller must check the response code before it uses the answer.
  return Call(NpcApi::NpcConversationAsk,
              {.MasterConversationNpcId = masterConversationNpcId, .Question = question}, token,
              {.Level = RequestLevel::Silent,
               .OnError = CodePolicy::ShowToTitle,
               .Accept = {OPENAI_API_TIMEOUT, OPENAI_POLICY_VIORATION},
               .TimeoutSeconds = ConversationTimeoutSeconds});
}

Task<NpcConversationSpeechToTextResponse> NetworkClientNpc::NpcConversationSpeechToTextAsync(
    std::int32_t masterConversationNpcId, std::string speech, CancelToken token) {
  // The speech bytes are moved into the request to spare a copy of a possibly large string. Only
  // the timeout is accepted here; a policy code, which the question call accepts, falls under
  // ShowToTitle.
  return Call(
      NpcApi::NpcConversationSpeechToText,
      {.MasterConversationNpcId = masterConversationNpcId, .Speech = {.Data = std::move(speech)}},
      token,
      {.Level = RequestLevel::Silent,
       .OnError = CodePolicy::ShowToTitle,
       .Accept = {NpcConversationSpeechToTextResponseCode::OPENAI_API_TIMEOUT},
       .TimeoutSeconds = ConversationTimeoutSeconds});
}

}  // namespace Zorvan
