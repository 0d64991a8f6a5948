#include "app/live/meet/GiftingRoomExit.h"

#include "app/avatar/character/PlayerZone.h"
#include "app/live/meet/GiftingRoomScene.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

void GiftingRoomExit::OnCreate() {
  Owner()->GetOrAdd<PlayerZone>()->OnWalkedIn.Subscribe(this, [] {
    if (auto* room = App::Current().Scenes().FindFirst<GiftingRoomScene>()) room->Exit();
  });
}

}  // namespace Zorvan
