/*
 * Follows presents through the item box: receiving them, using one up, looking through the rest,
 * and giving some away from the box and from a profile. ItemBox first sets up friends and
 * belongings, then runs the helpers in a fixed order, because each leaves the box, the menu or the
 * street as the next one needs it. Mio gives, and Riku's app is watched for the news.
 */
#include "app/text/UserLanguage.h"
#include "engine/ui/Toggle.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/FriendSteps.h"
#include "tour/HomeSteps.h"
#include "tour/ItemBoxSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ProfileSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Bench = 6012, Fan = 4012, Candy = 7004;

void ReceiveWelcome(Tour& tour, Visitor& mio) {
  tour.Tap(MenuButton);
  tour.Show("menu-counts-the-presents");
  OpenItemBox(mio);
  tour.Show("presents-wait");
  // Takes one present first and the others together afterwards, so at least two have to wait here.
  tour.Tap("receiveButton");
  // The dialog comes after the city has answered, so the text is waited for before the picture.
  tour.WaitForText("プレゼントを受け取りました");
  tour.Show("one-received");
  tour.Tap("ReceiveListDialog(Clone)/closeButton");
  tour.Tap("allReceiveButton");
  tour.WaitForText("プレゼントを受け取りました");
  tour.Show("all-received");
  tour.Tap("ReceiveListDialog(Clone)/closeButton");
  tour.Show("nothing-left-to-receive");
}

void PullThePopper(Tour& tour, Visitor& mio) {
  // The emotes lie behind the box and the menu, so both are closed first. The box is opened again
  // at the end for LookAround.
  tour.Tap("ItemBoxView(Clone)/backButton");
  tour.Tap("header/closeButton");
  tour.Tap("EmoteButton/button");
  tour.Tap("oneTimeToggle");
  tour.Show("a-gift-to-use-up");
  tour.Tap("emote51/button");
  tour.Show("and-it-is-gone");
  OpenItemBox(mio);
}

void LookAround(Tour& tour) {
  tour.Tap("toggleAvatar");
  tour.Show("clothes");
  tour.Tap("toggleMyRoom");
  tour.Show("furniture");
  tour.Tap("gridToggle");
  tour.Show("furniture-as-tiles");
  tour.Tap("sortTypeButton");
  tour.Show("orders");
  // Choosing an order and going back to the list leaves the furniture open as rows, where
  // GiveToAFriend looks for the bench.
  tour.Tap("sortWindow/sortButton");
  tour.Tap("listToggle");
}

void GiveToAFriend(Tour& tour, Visitor& riku) {
  // Entries are named after their item, so the bench is item6012.
  tour.Tap("item" + std::to_string(Bench));
  tour.Show("an-item");
  tour.Tap("OriginalItemDetailDialog(Clone)/presentButton");
  tour.Show("who-gets-it");
  // The entry's name is the same for all friends. The script counts on this one being Riku, whose
  // app is expected to hear of the present below.
  tour.Tap("PresentUserScrollItem(Clone)/presentButton");
  tour.Show("really");
  tour.Tap("PresentConfirmationDialog(Clone)/presentButton");
  tour.WaitForText("ゆずりました");
  tour.Show("given");
  riku.WaitForText("プレゼントが届きました");
  tour.Show("a-friend-hears-of-it", riku);
  tour.Tap("okButton");
  // Closing the box brings back the menu, from which ChooseABadge goes on.
  tour.Tap("ItemBoxView(Clone)/backButton");

  OpenItemBox(riku);
  tour.Show("a-friend-sees-it-arrive", riku);
}

void ChooseABadge(Tour& tour, Visitor& mio) {
  mio.WaitFor("SideMenuProfileButton");
  tour.Tap("SideMenuProfileButton/button");
  tour.Show("profile-with-a-new-badge");
  tour.Tap("ProfileView(Clone)/ownBadge");
  tour.Show("badges");
  tour.Tap("badgeTile");
  tour.Show("badge-chosen");
  tour.Tap("BadgeView(Clone)/backButton");
  tour.Show("badge-worn");
  tour.Tap("ProfileView(Clone)/backButton");
}

void GiveFromAProfile(Tour& tour, Visitor& mio, Visitor& riku) {
  // The sweets are handed over before the profile opens, so that they are among what can be given.
  HandOver(tour.Servers(), mio, Candy, 2);
  tour.Tap("header/closeButton");
  mio.StandAt({0, 0, -2});
  // Riku is turned by 180 degrees to look back at Mio, less than three away.
  riku.StandAt({0.9f, 0, 0.6f}, 180);
  OpenProfile(mio, riku);
  tour.Tap("presentButton");
  tour.WaitFor("item" + std::to_string(Candy));
  tour.Show("what-can-be-given");
  tour.Tap("item" + std::to_string(Candy));
  tour.Tap("PresentConfirmationDialog(Clone)/presentButton");
  tour.Tap("okButton");
}

}  // namespace

void ItemBox(Tour& tour) {
  Visitor& mio = tour.Arrive(10101, Mio);
  Visitor& riku = tour.Out().Arrive(10101, Riku);
  riku.StandAt(mio.Position() + Vector3{1.1f, 0, 0.8f}, 200);
  for (const char* name : {"ハルカ", "Luna"}) {
    tour.Out().MakeFriends(mio, tour.Out().AddResident(name));
  }
  // Riku's friendship goes through request and approval in both apps, while the residents above
  // are simply entered as friends.
  Befriend(mio, riku);
  HandOver(tour.Servers(), mio, Fan);
  // More than one bench, so that giving one away doesn't empty the entry.
  HandOver(tour.Servers(), mio, Bench, 3);

  ReceiveWelcome(tour, mio);
  PullThePopper(tour, mio);
  LookAround(tour);
  GiveToAFriend(tour, riku);
  ChooseABadge(tour, mio);
  GiveFromAProfile(tour, mio, riku);

  UserLanguage().Set(SystemLanguage::English);
  Turn(mio);
  // The box was left for the profile, so it is opened anew, now turned and in English.
  OpenItemBox(mio);
  tour.Tap("toggleTicket");
  tour.Show("turned");
  tour.Tap("gridToggle");
  tour.Show("turned-as-tiles");
}

}  // namespace Zorvan
