#include "app/text/UserLanguage.h"
#include "engine/ui/Toggle.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/FriendSteps.h"
#include "tour/HomeSteps.h"
#include "tour/ItemBoxSteps.h"
#include "tour/ProfileSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Bench = 6012, Fan = 4012, Candy = 7004;

void ReceiveWelcome(Tour& tour, Visitor& mio) {
  tour.Press("GlobalSideMenuControls/button");
  tour.Show("menu-counts-the-presents");
  OpenItemBox(mio);
  tour.Show("presents-wait");
  tour.Press("receiveButton");
  tour.WaitForText("プレゼントを受け取りました");
  tour.Show("one-received");
  tour.Press("ReceiveListDialog(Clone)/closeButton");
  mio.Step(1);
  tour.Press("allReceiveButton");
  tour.WaitForText("プレゼントを受け取りました");
  tour.Show("all-received");
  tour.Press("ReceiveListDialog(Clone)/closeButton");
  tour.Show("nothing-left-to-receive");
}

void PullThePopper(Tour& tour, Visitor& mio) {
  tour.Press("ItemBoxView(Clone)/backButton");
  mio.Step(1);
  tour.Press("header/closeButton");
  mio.Step(1);
  tour.Press("EmoteButton/button");
  mio.Step(1);
  tour.Press("oneTimeToggle");
  tour.Show("a-gift-to-use-up");
  tour.Press("emote51/button");
  mio.Step(0.4);
  tour.Show("and-it-is-gone");
  mio.Step(3);
  OpenItemBox(mio);
}

void LookAround(Tour& tour) {
  tour.Press("toggleAvatar");
  tour.Show("clothes");
  tour.Press("toggleMyRoom");
  tour.Show("furniture");
  tour.Press("gridToggle");
  tour.Show("furniture-as-tiles");
  tour.Press("sortTypeButton");
  tour.Show("orders");
  tour.Press("sortWindow/sortButton");
  tour.Press("listToggle");
}

void GiveToAFriend(Tour& tour, Visitor& riku) {
  tour.Press("item" + std::to_string(Bench));
  tour.Show("an-item");
  tour.Press("OriginalItemDetailDialog(Clone)/presentButton");
  tour.Show("who-gets-it");
  tour.Press("PresentUserScrollItem(Clone)/presentButton");
  tour.Show("really");
  tour.Press("PresentConfirmationDialog(Clone)/presentButton");
  tour.WaitForText("ゆずりました");
  tour.Show("given");
  riku.WaitForText("プレゼントが届きました");
  tour.Show("a-friend-hears-of-it", riku);
  tour.Press("okButton");
  tour.Press("ItemBoxView(Clone)/backButton");

  OpenItemBox(riku);
  tour.Show("a-friend-sees-it-arrive", riku);
}

void ChooseABadge(Tour& tour, Visitor& mio) {
  mio.WaitFor("SideMenuProfileButton");
  mio.Step(1);
  tour.Press("SideMenuProfileButton/button");
  tour.Show("profile-with-a-new-badge");
  tour.Press("ProfileView(Clone)/ownBadge");
  tour.Show("badges");
  tour.Press("badgeTile");
  tour.Show("badge-chosen");
  tour.Press("BadgeView(Clone)/backButton");
  tour.Show("badge-worn");
  tour.Press("ProfileView(Clone)/backButton");
  mio.Step(1);
}

void GiveFromAProfile(Tour& tour, Visitor& mio, Visitor& riku) {
  HandOver(tour.Servers(), mio, Candy, 2);
  tour.Press("header/closeButton");
  mio.StandAt({0, 0, -2});
  riku.StandAt({0.9f, 0, 0.6f}, 180);
  mio.Step(2);
  mio.TapInWorld(riku.Position() + Vector3(0, 1, 0));
  WaitForProfile(mio);
  tour.Press("presentButton");
  tour.WaitFor("item" + std::to_string(Candy));
  tour.Show("what-can-be-given");
  tour.Press("item" + std::to_string(Candy));
  tour.Press("PresentConfirmationDialog(Clone)/presentButton");
  tour.Press("okButton");
  mio.Step(1);
}

}  // namespace

void ItemBox(Tour& tour) {
  Visitor& mio = tour.Arrive(10101, Mio);
  Visitor& riku = tour.Out().Arrive(10101, Riku);
  riku.StandAt(mio.Position() + Vector3{1.1f, 0, 0.8f}, 200);
  for (const char* name : {"ハルカ", "Luna"}) {
    tour.Out().MakeFriends(mio, tour.Out().AddResident(name));
  }
  Befriend(mio, riku);
  HandOver(tour.Servers(), mio, Fan);
  HandOver(tour.Servers(), mio, Bench, 3);

  ReceiveWelcome(tour, mio);
  PullThePopper(tour, mio);
  LookAround(tour);
  GiveToAFriend(tour, riku);
  ChooseABadge(tour, mio);
  GiveFromAProfile(tour, mio, riku);

  UserLanguage().Set(SystemLanguage::English);
  Turn(mio);
  OpenItemBox(mio);
  tour.Press("toggleTicket");
  tour.Show("turned");
  tour.Press("gridToggle");
  tour.Show("turned-as-tiles");
}

}  // namespace Zorvan
