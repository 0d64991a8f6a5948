#pragma once

#include "app/events/halloween/player/NetworkHalloweenPlayerModel.h"
#include "app/realtime/avatars/NetworkViewBase.h"

namespace Zorvan {

// Dresses another player's avatar with their gadget, and lets it do what they do.
class NetworkHalloweenPlayerView : public NetworkViewBase<NetworkHalloweenPlayerModel> {
 public:
  // Whichever comes later, the spawn or the avatar's part in the game, joins the two.
  void FollowModel();

 protected:
  void OnCreate() override;
  void OnSpawned(SessionRunner& runner) override;

 private:
  Ref<LiveCharacter> _liveCharacter;
};

}  // namespace Zorvan
