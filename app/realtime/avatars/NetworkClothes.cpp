#include "app/realtime/avatars/NetworkClothes.h"

#include "app/api/ops/character/Avatar.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/data/AvatarDetailsProvider.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void NetworkClothes::Spawned() {
  if (!HasStateAuthority()) return;
  Get<LiveCharacter>()->AvatarSetUpObservable().Subscribe(this, [this] {
    if (IsSpawned() && Get<NetworkAvatarView>()->InitializedAvatar()) RPC_Changed();
  });
}

void NetworkClothes::OnRPC_Changed(PlayerRef) {
  PutOnAsync(Restart(_puttingOn, {LifeToken()})).Forget();
}

// Not at once, and no body anew without need, so that one who calls without end keeps nobody busy.
Task<> NetworkClothes::PutOnAsync(CancelToken token) {
  co_await Delay(1, token);
  const Box<Avatar> avatar = co_await AvatarDetailsProvider::RequestAvatarDetailAsync(
      Get<NetworkAvatarModel>()->characterIdValue(), token);
  token.ThrowIfCanceled();
  if (!avatar || avatar == _putOn) co_return;
  co_await Get<LiveCharacter>()->ReplaceAvatarAsync(avatar, token);
  _putOn = avatar;
}

}  // namespace Zorvan
