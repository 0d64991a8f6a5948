/*
 * Replays on another player's avatar what its network model receives, both the gadget and the
 * skills.
 */
#include "app/events/halloween/player/NetworkHalloweenPlayerView.h"

#include "app/events/halloween/player/MiniGamePlayerController.h"

namespace Zorvan {

void NetworkHalloweenPlayerView::OnCreate() {
  NetworkViewBase::OnCreate();
  _liveCharacter = Get<LiveCharacter>();
}

void NetworkHalloweenPlayerView::OnSpawned(SessionRunner& runner) {
  NetworkViewBase::OnSpawned(runner);
  FollowModel();
}

void NetworkHalloweenPlayerView::FollowModel() {
  _spawnedComposite.Clear();
  const Ref<MiniGamePlayerController> player = _liveCharacter->MiniGamePlayer;
  // The local player's avatar is the source of these values and must not follow them back.
  if (!player || !Model()->IsSpawned() || Model()->HasStateAuthority()) return;
  Model()->equipItemIdObservable().Subscribe(_spawnedComposite, [player](std::int32_t id) {
    if (id >= 0) player->CurrentEquipItemId.Set(id);
  });
  Model()->ActiveSkillIdObservable().Subscribe(_spawnedComposite, [player](std::int32_t id) {
    // An id without a skill, such as 3, finds nothing in GetSkill and starts nothing.
    if (id >= 0) player->ActiveSkill(ESkillName{id});
  });
}

}  // namespace Zorvan
