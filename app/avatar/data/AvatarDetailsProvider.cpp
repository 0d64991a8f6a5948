/*
 * Fetches avatars of other characters and limits how many requests run together. The named and the
 * random avatar both go through RequestInTurnAsync, which waits frame by frame for a slot and
 * counts the request in RequestCount. The player's own avatar and the default one take no slot.
 */
#include "app/avatar/data/AvatarDetailsProvider.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/avatar/data/NPCAvatarDataFactory.h"
#include "app/user/AvatarData.h"
#include "app/user/SignedIn.h"
#include "engine/assets/AssetError.h"
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace AvatarDetailsProvider {

namespace {

const AppStatic<unsigned> RequestCount;

// Only the wait for a free slot ends as cancelled; whatever ends the request gives none.
Task<Box<CharacterPublicProfileDetail>> RequestInTurnAsync(std::string id, CancelToken token) {
  while (!CanExecuteNewRequest()) co_await NextFrame(token);
  token.ThrowIfCanceled();
  ++*RequestCount;
  // Takes the count back on every way out, exceptions included; a failed request would otherwise
  // hold its slot for good.
  const AtEnd answered([] { --*RequestCount; });
  try {
    co_return co_await NetworkClientCharacter::Current().RequestCharacterGetProfileDetailAsync(
        id, RequestLevel::Silent, token);
  } catch (const Canceled&) {
    co_return nullptr;
  }
}

}  // namespace

bool CanExecuteNewRequest() {
  // The limit itself still passes: at counts 0 to 3 a request may start, so four can run together.
  return *RequestCount <= MaxParallelRequest;
}

Task<Box<Avatar>> RequestAvatarDetailAsync(std::string characterId, CancelToken token) {
  if (characterId == SignedIn::Character().ID) co_return SignedIn::Character().Avatar;
  const auto detail = co_await RequestInTurnAsync(characterId, token);
  co_return detail ? detail->Avatar : Box<Avatar>();
}

Task<Box<Avatar>> RequestRandomAsync(CancelToken token) {
  if (!co_await RequestInTurnAsync(SignedIn::Character().ID, token)) co_return nullptr;
  co_return co_await NPCAvatarDataFactory::GetRandomAsync();
}

Task<Box<Avatar>> CreateDefaultAvatarAsync() {
  try {
    const AvatarData usual = co_await AvatarData::LoadDefaultAsync();
    // An empty list is treated like a failed load and falls through to the player's own avatar.
    if (!usual.ItemIds.empty()) co_return usual.ToAvatar();
  } catch (const Canceled&) {
  } catch (const AssetError&) {
  }
  co_return SignedIn::Character().Avatar;
}

}  // namespace AvatarDetailsProvider

}  // namespace Zorvan
