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
  for (const char* level : {"bright", "soft", "dark"}) {
    tour.Show(hour + "-" + level);
    tour.Press("lightButton/button");
    tour.App().Step(2);
  }
}

void MeetTheCat(Tour& tour, Visitor& mio) {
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
  tour.Press("cancelButton");
  mio.Step(2.4);
  tour.Show("the-cat-leaves");
}

void HaveAVisitor(Tour& tour, Visitor& mio) {
  Visitor& riku = tour.Out().SignIn(Riku);
  GoHome(riku);
  Befriend(mio, riku);
  tour.Press("inviteButton");
  tour.WaitFor("inviteFriendButton");
  tour.Show("opening-the-room");
  tour.Press("inviteFriendButton");
  tour.Press("MyRoomPublicInviteFriendScrollItem(Clone)");
  tour.Show("picking-friends");
  tour.Press("selectedButton");
  tour.Show("confirming-friends");
  tour.Press("okButton");
  mio.WaitForArrival();
  tour.Show("invitations-sent");
  tour.Press("okButton");

  VisitAsFriend(riku);
  tour.Show("a-friend-has-come");
  tour.Show("as-the-guest-sees-it", riku);

  UserLanguage().Set(SystemLanguage::English);
  Turn(mio);
  tour.Show("hosting-turned");
  tour.Press("shareButton");
  tour.Press("linkCopyButton");
  tour.Show("link-copied");
  tour.Press("closeButton");
  tour.Press("exitButton");
  tour.Press("okButton");
  mio.WaitForArrival();
  tour.Show("the-visit-is-over", riku);
}

}  // namespace

void HomeLight(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio);
  for (const auto& [hour, name] : {std::pair(15, "day"), std::pair(21, "night")}) {
    tour.Out().SetHour(hour);
    GoHome(mio);
    for (const char* held : {"", "-turned"}) {
      ChangeTheLight(tour, std::string(name) + held);
      Turn(mio);
    }
  }

  // Which kind of room somebody has is the city's to say.
  tour.Servers().Edit([](Database& db) { db.Run("UPDATE rooms SET room_data = ?", LargeRoom); });
  tour.Out().SetHour(15);
  GoHome(mio);
  Turn(mio);
  tour.Show("the-large-room");
}

void Home(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio, 10);
  MeetTheCat(tour, mio);
  HaveAVisitor(tour, mio);

  tour.Press("inviteButton");
  tour.Show("opening-the-room-turned");
  tour.Press("inviteFriendButton");
  tour.Show("picking-friends-turned");
  tour.Press("cancelButton");
  mio.Step(1);
  WalkToTheDoor(mio);
  tour.Press("okButton");
  mio.WaitForArrival();
  tour.Show("out-of-the-door");
}

}  // namespace Zorvan
