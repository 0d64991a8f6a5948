#include "app/api/facade/NetworkClientContest.h"

#include "app/api/facade/AnsweredState.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/photocontest/PhotoContestCampaignApi.h"
#include "app/api/ops/riddleroom/RiddleRoomApi.h"

namespace Zorvan {

namespace {

constexpr int RIDDLE_API_TIMEOUT_SECONDS = 100;

}  // namespace

NetworkClientContest& NetworkClientContest::Current() { return Client(); }

Task<RiddleRoomListResponse> NetworkClientContest::RequestRiddleRoomListAsync(std::int32_t limit,
                                                                              std::int32_t offset,
                                                                              RequestLevel level,
                                                                              CancelToken token) {
  const RiddleRoomListResponse response =
      co_await Call(RiddleRoomApi::RiddleRoomListPost, {.Limit = limit, .Offset = offset}, token,
                    {.Level = level, .OnError = CodePolicy::ShowToTitle});
  AnsweredState::Current().RiddleRooms.Publish(response.Details);
  co_return response;
}

Task<InlineResponse200> NetworkClientContest::EnterAsync(std::int32_t eventId, CancelToken token) {
  using enum RiddleRoomResponseCode;
  return Call(RiddleRoomApi::RiddleRoomEnterPost, {.Id = eventId}, token,
              {.OnError = CodePolicy::ShowToTitle, .Accept = {_900203, _900204, _900205, _900206}});
}

Task<RiddleRoomAskResponse> NetworkClientContest::AskPostAsync(Decimal eventId, String question,
                                                               CancelToken token) {
  using enum RiddleRoomResponseCode;
  return Call(RiddleRoomApi::RiddleRoomAskPost, {.Id = eventId, .Question = question}, token,
              {.Level = RequestLevel::Silent,
               .OnError = CodePolicy::ShowToTitle,
               .Accept = {_900202, _900207},
               .TimeoutSeconds = RIDDLE_API_TIMEOUT_SECONDS});
}

Task<RiddleRoomWhisperResponse> NetworkClientContest::WhisperPostAsync(Decimal eventId,
                                                                       std::string postAudio,
                                                                       CancelToken token) {
  return Call(RiddleRoomApi::RiddleRoomWhisperPost,
              {.Id = eventId, .Audio = {.Data = std::move(postAudio)}}, token,
              {.Level = RequestLevel::Silent,
               .OnError = CodePolicy::ShowToTitle,
               .Accept = {RiddleRoomResponseCode::_900207},
               .TimeoutSeconds = RIDDLE_API_TIMEOUT_SECONDS});
}

Task<bool> NetworkClientContest::RequestPhotoContestCampaignApply(std::int32_t campaignId,
                                                                  std::vector<String> inputs,
                                                                  CancelToken token) {
  const auto code = co_await Call<&PhotoContestCampaignApplyPostResponse::ResponseCode>(
      PhotoContestCampaignApi::PhotoContestCampaignApplyPost,
      {.CampaignId = campaignId, .Inputs = inputs}, token,
      {.Accept = {PhotoContestCampaignResponseCode::REWARD_ALREADY_RECEIVED}});
  co_return code == PhotoContestCampaignResponseCode::SUCCESS;
}

}  // namespace Zorvan
