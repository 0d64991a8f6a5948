#pragma once

#include "app/api/facade/NetworkClientCore.h"

namespace Zorvan {

struct InlineResponse200;
struct RiddleRoomAskResponse;
struct RiddleRoomListResponse;
struct RiddleRoomWhisperResponse;

// Riddle rooms and the photo contest.
class NetworkClientContest : protected NetworkClientCore {
 public:
  static NetworkClientContest& Current();

  // The rooms replace those that the character's inventory holds.
  Task<RiddleRoomListResponse> RequestRiddleRoomListAsync(std::int32_t limit = 10,
                                                          std::int32_t offset = 0,
                                                          RequestLevel level = RequestLevel::Block,
                                                          CancelToken token = {});
  // The riddle room words some refusals itself, so look at the response code of these three first.
  Task<InlineResponse200> EnterAsync(std::int32_t eventId, CancelToken token = {});
  Task<RiddleRoomAskResponse> AskPostAsync(Decimal eventId, String question,
                                           CancelToken token = {});
  Task<RiddleRoomWhisperResponse> WhisperPostAsync(Decimal eventId, std::string postAudio,
                                                   CancelToken token = {});

  // False when the player has had the campaign's reward already.
  Task<bool> RequestPhotoContestCampaignApply(std::int32_t campaignId, std::vector<String> inputs,
                                              CancelToken token = {});
};

}  // namespace Zorvan
