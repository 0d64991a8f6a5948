#pragma once

#include "app/realtime/avatars/NetworkModelBase.h"

namespace Zorvan {

class LiveCharacter;

// On every avatar of the stage: tells the others which gadget its player carries, and what they do.
class NetworkHalloweenPlayerModel : public NetworkModelBase {
 public:
  // The latest at once; 0 until the player has told.
  Stream<std::int32_t>& equipItemIdObservable() { return _equipItemId.Values(); }
  Stream<std::int32_t>& ActiveSkillIdObservable() { return _activeSkillIdSubject; }

  // Whichever comes later, the spawn or the avatar's part in the game, joins the two.
  void FollowPlayer();

  RPC(Others, RPC_ActiveSkillId, std::int32_t id);

 protected:
  void OnCreate() override;
  void Spawned() override;
  void Despawned(SessionRunner& runner) override;

 private:
  REPLICATED(std::int32_t, _equipItemId);

  Subject<std::int32_t> _activeSkillIdSubject;
  Ref<LiveCharacter> _liveCharacter;
  SubscriptionBag _spawnedComposite;
};

}  // namespace Zorvan
