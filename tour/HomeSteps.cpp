/*
 * Steps for going home, meeting friends there and getting parcels. Those that change the scene
 * return only after the arrival, so the next step finds its objects. Friendship goes through the
 * network clients of both visitors without any screens, and parcels are left on the city's side.
 */
#include "tour/HomeSteps.h"

#include "app/api/facade/NetworkClientContact.h"
#include "app/api/ops/contact/ContactRecords.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/room/shell/RoomDoorController.h"
#include "app/world/interactables/kinds/InteractableSlidingDoor.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "engine/core/SceneManager.h"
#include "tour/AtHome.h"
#include "tour/CityOperator.h"
#include "tour/FriendSteps.h"

namespace Zorvan {

namespace {

// The request runs inside the visitor's own app, because MainSystem's instance belongs to
// whichever app is current.
void GoTo(Visitor& visitor, const std::string& scene, SceneParamPtr param) {
  visitor.In([&] { MainSystem::Instance()->SceneTransition->GoTo(scene, param); });
  visitor.WaitForArrival();
}

}  // namespace

void GoHome(Visitor& visitor) {
  GoTo(visitor, "MyRoom", nullptr);
  SettleAtHome(visitor);
}

void WalkToTheDoor(Visitor& visitor) {
  const Ref<CharacterBase> player = visitor.Player();
  const Vector3 door =
      visitor.GetApp().Scenes().FindFirst<RoomDoorController>()->Owner()->Position();
  // The door pauses the player when it notices somebody, and that ends the walk.
  visitor.WalkTo(player->Owner(), door, 0.05f, [&] { return player->IsPaused(); });
}

void StandAtTheWindow(Visitor& visitor) {
  visitor.StandAt({0.5f, 0, -2.3f}, 182);
}

void OpenTheWindow(Visitor& visitor) {
  const Ref<InteractableSlidingDoor> window =
      visitor.GetApp().Scenes().FindFirst<InteractableSlidingDoor>();
  // Both taps go to the same point, 1.5 above the door's origin and 0.4 to its side. The question
  // is answered only after the second.
  for (int tap = 0; tap < 2; ++tap)
    visitor.TapInWorld(window->Owner()->Position() + Vector3(-0.4f, 1.5f, 0));
  visitor.Tap("okButton");
  visitor.Until([&] { return window->IsOpen(); }, "the open window", 5);
}

void Befriend(Visitor& one, Visitor& other) {
  // The request has to be through before the other side can approve it, so the first call is
  // awaited.
  one.Await(
      [&] { return NetworkClientContact::Current().RequestContactRequest(other.CharacterId); });
  other.Await([&] {
    return NetworkClientContact::Current().RequestContactRequestApprove(one.CharacterId);
  });
}

void VisitAsFriend(Visitor& guest) {
  OpenFriendList(guest);
  guest.Tap("buttonJoinRoom");
  guest.WaitForArrival();
}

void LeaveParcels(City& city, Visitor& receiver, int count) {
  const auto& items = city.Content().Master().MasterItems.Items();
  // Any NFT item will do, so the first one is taken and every parcel holds the same. A city
  // without one ends the step with an error, even for a count of 0.
  const auto item = std::ranges::find_if(items, &MasterItem::IsNft);
  if (item == items.end()) throw DriveError("the city has no NFT item");
  for (int i = 0; i < count; ++i) CityOperator(city).LeavePresent(receiver, item->Id, "A parcel");
}

}  // namespace Zorvan
