#pragma once

#include "app/api/facade/NetworkClientCore.h"
#include "engine/core/Stream.h"

namespace Zorvan {

struct ItemDetails;
struct NpcConversationAskResponse;
struct NpcConversationGetRemainResponse;
struct NpcConversationSpeechToTextResponse;
struct NpcExchangeLineup;
struct NpcFlag;
struct NpcOmikujiGetInfoResponseItems;
struct NpcOmikujiLotteryResponse;
struct NpcStampCardCheckResponse;
struct NpcStampCardReceiveResponse;

// NPCs: their flags, gifts, exchanges, lotteries and stamp cards, and the conversation with them.
class NetworkClientNpc : protected NetworkClientCore {
 public:
  static NetworkClientNpc& Current();

  // All three keep the app's table of flags up to date.
  Task<List<NpcFlag>> RequestNpcFlagList(std::int32_t limit = 0, std::int32_t offset = 0,
                                         CancelToken token = {});
  Task<List<NpcFlag>> RequestNpcGetFlag(std::vector<String> flags, CancelToken token = {});
  Task<> RequestNpcUpdateFlag(std::vector<NpcFlag> npcFlags,
                              RequestLevel level = RequestLevel::Block, CancelToken token = {});

  Task<List<ItemDetails>> RequestNpcReceiveItem(std::int32_t npcId, std::int32_t groupId,
                                                std::int32_t count, CancelToken token = {});

  Task<List<NpcExchangeLineup>> RequestExchangeList(std::int32_t masterExchangeId,
                                                    CancelToken token = {});
  // False when the server refused; the dialog has told why.
  Task<bool> RequestExchangeTrade(std::int32_t masterExchangeId,
                                  std::int32_t masterExchangeLineUpId,
                                  std::vector<String> costItemIds, CancelToken token = {});
  // The lineup of every trade that was made.
  Stream<std::int32_t>& ExchangeTradeObservable() { return _exchangeTrades; }

  // Only an unknown lottery is an error here; the caller of a draw looks at the other codes.
  Task<List<NpcOmikujiGetInfoResponseItems>> RequestOmikujiGetInfo(std::int32_t masterNpcOmikujiId,
                                                                   CancelToken token = {});
  Task<NpcOmikujiLotteryResponse> RequestOmikujiLottery(std::int32_t masterNpcOmikujiId,
                                                        CancelToken token = {});

  Task<NpcStampCardCheckResponse> RequestStampCardCheckAsync(
      std::int32_t masterStampCardId, RequestLevel requestLevel = RequestLevel::Block,
      CancelToken token = {});
  Task<NpcStampCardReceiveResponse> RequestStampCardReceiveAsync(std::int32_t masterStampCardId,
                                                                 std::int32_t masterStampCardPageId,
                                                                 CancelToken token = {});
  // Counts a share of a stamp card, whatever comes of it.
  Task<> RequestStampCardShareCountAsync(CancelToken token = {});
  // Whether this call granted the reward; it is granted once.
  Task<bool> RequestReceiveStampCardShareRewardAsync(std::int32_t masterShareCardId,
                                                     CancelToken token = {});

  // Answers take a while. The caller words a timeout and a refused question itself.
  Task<NpcConversationGetRemainResponse> NpcConversationGetRemainAsync(
      std::vector<std::int32_t> masterConversationNpcIds, RequestLevel level = RequestLevel::Block,
      CancelToken token = {});
  Task<NpcConversationAskResponse> NpcConversationAskAsync(std::int32_t masterConversationNpcId,
                                                           String question, CancelToken token = {});
  Task<NpcConversationSpeechToTextResponse> NpcConversationSpeechToTextAsync(
      std::int32_t masterConversationNpcId, std::string speech, CancelToken token = {});

 private:
  Subject<std::int32_t> _exchangeTrades;
};

}  // namespace Zorvan
