/*
 * Makes a trigger the way out of the gifting room and labels the gate below it. Both parts look
 * the scene up, and do nothing if it is not there.
 */
#include "app/live/meet/GiftingRoomExit.h"

#include "app/avatar/character/PlayerZone.h"
#include "app/live/meet/GiftingRoomScene.h"
#include "app/text/UserLanguage.h"
#include "app/world/portals/presenters/AreaPortalPresenter.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

void GiftingRoomExit::OnCreate() {
  // The scene is looked up on each entry, so none is held in between.
  Owner()->GetOrAdd<PlayerZone>()->OnWalkedIn.Subscribe(this, [] {
    if (auto* room = App::Current().Scenes().FindFirst<GiftingRoomScene>()) room->Exit();
  });
}

void GiftingRoomExit::OnFirstFrame() {
  auto* gate = GetInChildren<AreaPortalPresenter>();
  const auto* room = App::Current().Scenes().FindFirst<GiftingRoomScene>();
  if (!gate || !room) return;
  gate->SetState(PortalPresenter::PortalState::Open);
  // The name is asked for inside the subscription, so the label follows the user's language.
  UserLanguage().Subscribe(gate, [gate, room] { gate->SetPortalLabel(room->NameOfWayOut()); });
}

}  // namespace Zorvan
