/*
 * Two scripts show life in the own room. HomeLight goes through day and night, the three light
 * levels and both ways of holding the device, and ends in a larger room; Home follows parcels, a
 * friend's visit and the way out of the door. Each visit starts with GoHome, since what was
 * changed in the city shows in the room only after it is entered again.
 */
#include "app/avatar/character/CharacterBase.h"
#include "app/room/build/CharacterRoomController.h"
#include "app/room/myroom/DeliveryCatController.h"
#include "app/room/myroom/MyRoomScene.h"
#include "app/text/UserLanguage.h"
#include "city/City.h"
#include "engine/core/SceneManager.h"
#include "tour/AtHome.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/HomeSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t LargeRoom = 100104001;

void ChangeTheLight(Tour& tour, const std::string& hour) {
  // Three taps for three levels bring the light round to where it began, so the next call can
  // start with bright again.
  for (const char* level : {"bright", "soft", "dark"}) {
    tour.Show(hour + "-" + level);
    tour.Tap("lightButton/button");
  }
}

void MeetTheCat(Tour& tour, Visitor& mio) {
  // The parcels have to lie there before the room loads, as the cat comes with the scene. For the
  // same reason the cat is looked up only after GoHome.
  LeaveParcels(tour.Servers(), mio, 2);
  GoHome(mio);
  SceneObject* cat = App::Current().Scenes().FindFirst<DeliveryCatController>()->Owner();
  StandAtTheWindow(mio);
  tour.Show("the-cat-waits");
  OpenTheWindow(mio);
  tour.Show("the-window-is-open");
  mio.TapInWorld(cat->Position() + Vector3(0, 0.4f, 0));
  tour.WaitForText("届きました");
  tour.Show("parcels-have-come");
  tour.Tap("cancelButton");
  tour.Show("the-cat-leaves");
}

void HaveAVisitor(Tour& tour, Visitor& mio) {
  Visitor& riku = tour.Out().SignIn(Riku);
  GoHome(riku);
  // Without this friendship there would be nobody to pick from in the list of friends.
  Befriend(mio, riku);
  tour.Tap("inviteButton");
  tour.WaitFor("inviteFriendButton");
  tour.Show("opening-the-room");
  tour.Tap("inviteFriendButton");
  tour.Tap("MyRoomPublicInviteFriendScrollItem(Clone)");
  tour.Show("picking-friends");
  tour.Tap("selectedButton");
  tour.Show("confirming-friends");
  tour.Tap("okButton");
  // Opening the room to friends loads it anew, so mio arrives once more, and again when the visit
  // is ended below.
  mio.WaitForArrival();
  tour.Show("invitations-sent");
  tour.Tap("okButton");

  VisitAsFriend(riku);
  tour.Show("a-friend-has-come");
  tour.Show("as-the-guest-sees-it", riku);

  UserLanguage().Set(SystemLanguage::English);
  Turn(mio);
  tour.Show("hosting-turned");
  tour.Tap("shareButton");
  tour.Tap("linkCopyButton");
  tour.Show("link-copied");
  tour.Tap("closeButton");
  tour.Tap("exitButton");
  tour.Tap("okButton");
  mio.WaitForArrival();
  tour.Show("the-visit-is-over", riku);
}

}  // namespace

void HomeLight(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio);
  for (const auto& [hour, name] : {std::pair(15, "day"), std::pair(21, "night")}) {
    tour.Out().SetHour(hour);
    GoHome(mio);
    // Turns twice for each hour, so the night begins the way the day did.
    for (const char* held : {"", "-turned"}) {
      ChangeTheLight(tour, std::string(name) + held);
      Turn(mio);
    }
  }

  // Which kind of room somebody has is the city's to say.
  tour.Servers().Edit([](Database& db) { db.Run("UPDATE rooms SET room_data = ?", LargeRoom); });
  tour.Out().SetHour(15);
  // The room is built from what the city says on entering, so the change shows only after going
  // home again.
  GoHome(mio);
  Turn(mio);
  tour.Show("the-large-room");
}

void Home(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio, 10);
  MeetTheCat(tour, mio);
  HaveAVisitor(tour, mio);

  tour.Tap("inviteButton");
  tour.Show("opening-the-room-turned");
  tour.Tap("inviteFriendButton");
  tour.Show("picking-friends-turned");
  tour.Tap("cancelButton");
  // WalkToTheDoor stops as soon as the player is paused. With the question still holding the
  // player, the walk would end before its first step.
  mio.Until([&] { return !mio.Player()->IsPaused(); }, "the question to let go");
  WalkToTheDoor(mio);
  tour.Tap("okButton");
  mio.WaitForArrival();
  tour.Show("out-of-the-door");
}

}  // namespace Zorvan
