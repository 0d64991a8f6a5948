/*
 * Sends the local player's gadget and skills to the others, the gadget as a replicated value and
 * each skill as a passing call.
 */
#include "app/events/halloween/player/NetworkHalloweenPlayerModel.h"

#include "app/events/halloween/player/MiniGamePlayerController.h"

namespace Zorvan {

void NetworkHalloweenPlayerModel::OnCreate() {
  _liveCharacter = Get<LiveCharacter>();
}

void NetworkHalloweenPlayerModel::Spawned() {
  FollowPlayer();
  NetworkModelBase::Spawned();
}

void NetworkHalloweenPlayerModel::FollowPlayer() {
  // Spawned and HalloweenPlayer::Init both lead here; clearing first keeps a second run from
  // doubling the subscriptions.
  _spawnedComposite.Clear();
  const Ref<MiniGamePlayerController> player = _liveCharacter->MiniGamePlayer;
  if (!player || !HasStateAuthority()) return;
  player->CurrentEquipItemId.Subscribe(_spawnedComposite,
                                       [this](std::int32_t id) { _equipItemId = id; });
  // Follows changes alone, since the start value 0 is also CleanRubbish and would go out as a
  // cleaning.
  _spawnedComposite.Add(player->ActiveSkillId.SubscribeChanges(
      this, [this](std::int32_t id) { RPC_ActiveSkillId(id); }));
}

void NetworkHalloweenPlayerModel::OnRPC_ActiveSkillId(PlayerRef, std::int32_t id) {
  _activeSkillIdSubject.Publish(id);
}

void NetworkHalloweenPlayerModel::Despawned(SessionRunner& runner) {
  _spawnedComposite.Clear();
  NetworkModelBase::Despawned(runner);
}

}  // namespace Zorvan
