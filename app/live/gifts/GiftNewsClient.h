#pragma once

#include "app/api/facade/AnsweredState.h"
#include "app/api/facade/NetworkClientCore.h"
#include "app/api/ops/character/CharacterApi.h"
#include "app/api/ops/gift/GiftApi.h"

namespace Zorvan {

// Asks what a performer is given while her show goes on. It takes no tap from her, and leads nobody
// to the title when it fails.
class GiftNewsClient : NetworkClientCore {
 public:
  // The latest gifts; they replace those that her inventory holds.
  static Task<> RequestLatestAsync(CancelToken token) {
    const CallOptions unseen{
        .Level = RequestLevel::Silent, .OnError = CodePolicy::Cancel, .SuppressErrors = true};
    const auto gifts = co_await Call<&GiftReceivedListResponse::Gifts>(
        GiftApi::GiftReceivedListPost, {}, token, unseen);
    std::vector<String> givers;
    for (const Gift& gift : gifts) givers.push_back(gift.FromCharacterId);
    const auto profiles = co_await Call<&CharacterGetProfileResponse::CharactersPublicProfiles>(
        CharacterApi::CharacterGetProfilePost, {.CharacterIds = givers}, token, unseen);
    AnsweredState::Current().ReceivedGifts.Publish({gifts, profiles});
  }
};

}  // namespace Zorvan
