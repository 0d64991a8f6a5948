#include "app/realtime/avatars/NetworkClothes.h"

#include "app/avatar/character/LiveCharacter.h"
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
  TellViewAsync(Restart(_telling, {LifeToken()})).Forget();
}

// Not at once, so that one who calls without end keeps nobody busy.
Task<> NetworkClothes::TellViewAsync(CancelToken token) {
  co_await Delay(1, token);
  Get<NetworkAvatarView>()->FollowClothes();
}

}  // namespace Zorvan
