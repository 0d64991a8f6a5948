/*
 * Tells a friendship from the request to the parting, with the apps of Mio and Riku side by side.
 * Mio asks, Riku declines, she asks again and he approves; then both copy an invitation, he visits
 * her room and ends the friendship there. The stages build on each other: counts of requests and
 * the empty list at the end follow from what AddNeighbours set up and from the answers given
 * before. Pictures and taps through the tour itself are Mio's.
 */
#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/user/UserSettings.h"
#include "engine/input/Input.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/FriendSteps.h"
#include "tour/HomeSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ProfileSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// Mio's app speaks Japanese and Riku's English.
namespace {

void TapAll(Visitor& visitor, std::initializer_list<const char*> controls) {
  for (const char* control : controls) visitor.Tap(control);
}

// Confirms a question and waits for the message about its outcome. That message stays open, so
// callers tap its okButton themselves.
void Confirm(Visitor& visitor, std::string_view outcome) {
  visitor.Tap("okButton");
  visitor.WaitForText(outcome);
}

// Expects the search dialog with a person found, as SearchFor leaves it.
void SendRequest(Visitor& mio) {
  TapAll(mio, {"buttonProfile", "registFriendButton"});
  mio.WaitForText("フレンド申請を送りました");
  mio.Tap("okButton");
}

void AddNeighbours(Outing& out, const Visitor& mio, const Visitor& riku) {
  // Friends are made for Mio alone. Riku starts without any, which VisitAndPart relies on at its
  // end.
  for (const char* name : {"ハルカ", "そうた", "Luna", "こはる"}) {
    out.MakeFriends(mio, out.AddResident(name));
  }
  // Three requests stay open: one sent by Mio, one received by her and one received by Riku. The
  // last is counted again in RefuseThenApprove.
  out.AskForFriendship(mio, out.AddResident("ユウ"));
  out.AskForFriendship(out.AddResident("あかり"), mio);
  out.AskForFriendship(out.AddResident("Noah"), riku);
}

void FindRiku(Tour& tour, Visitor& mio) {
  OpenFriendList(mio);
  tour.Show("friend-list");
  tour.Tap("openSortButton");
  tour.Show("friend-sort");
  tour.Tap("sortButton");
  tour.Tap("newFriendButton");
  tour.Show("friend-search");
  // A search that finds nobody comes first; the next one replaces the name in the same dialog.
  SearchFor(mio, "だれか");
  tour.Show("friend-search-nobody");
  SearchFor(mio, "リク");
  tour.Show("friend-search-found");
  SendRequest(mio);
  tour.Tap("NewFriendDialog(Clone)/closeButton");
  tour.Tap("requestToggle");
  tour.Show("friend-requests-sent");
}

void RefuseThenApprove(Tour& tour, Visitor& mio, Visitor& riku) {
  riku.Tap(MenuButton);
  tour.Show("friend-mark-in-the-menu", riku);
  OpenFriendList(riku);
  tour.Show("friend-list-empty", riku);
  riku.Tap("approvalToggle");
  tour.Show("friend-requests-received", riku);
  riku.Tap("rejectionBtn");
  tour.Show("friend-decline", riku);
  Confirm(riku, "was declined");
  TapAll(riku, {"okButton", "friendToggle"});

  // Mio's friend list is still open from FindRiku, so the search is one tap away.
  tour.Tap("newFriendButton");
  SearchFor(mio, "リク");
  SendRequest(mio);
  tour.Tap("NewFriendDialog(Clone)/closeButton");

  riku.Tap("approvalToggle");
  // Mio's second request and the one from Noah make two. Approving before the count is there could
  // act on an older list.
  riku.WaitForText("Received 2");
  riku.Tap("approvalBtn");
  Confirm(riku, "You are now friends");
  tour.Show("friend-accepted", riku);
  TapAll(riku, {"okButton", "newFriendButton"});
  SearchFor(riku, "ミオ");
  tour.Show("friend-search-a-friend", riku);
  riku.Tap("NewFriendDialog(Clone)/closeButton");
  LeaveFriendList(riku);
  LeaveFriendList(mio);
}

void CopyTheInvitation(Tour& tour, Visitor& visitor, std::string_view picture) {
  visitor.Tap("SideMenuInviteButton/button");
  visitor.Tap("linkCopyButton");
  // The link is copied some time after the tap, so the clipboard is watched, within the visitor's
  // own app.
  visitor.Until([&] { return visitor.In([] { return !Input::Current().Clipboard().empty(); }); },
                "the link");
  tour.Show(picture, visitor);
  visitor.Tap("InvitePopupDialog(Clone)/closeButton");
  visitor.WaitUntilReady("SideMenuInviteButton/button");
  // Back out of the side menu, as the steps that follow start from the room.
  visitor.PressBack();
}

void VisitAndPart(Tour& tour, Visitor& mio, Visitor& riku) {
  // Mio opens her room to friends and invites through the chain of dialogs, in the order in which
  // they come up.
  TapAll(mio, {"inviteButton", "inviteFriendButton", "MyRoomPublicInviteFriendScrollItem(Clone)",
               "selectedButton", "okButton"});
  mio.WaitForArrival();
  tour.Tap("okButton");
  riku.Tap(MenuButton);
  // The notification about the invitation would lie over the picture.
  riku.WaitUntilGone("InAppNotificationItem(Clone)");
  tour.Show("friend-room-mark", riku);
  OpenFriendList(riku);
  tour.Show("friend-room-open", riku);
  riku.Tap("buttonJoinRoom");
  riku.WaitForArrival();
  tour.Show("friend-room-entered", riku);

  OpenFriendList(riku);
  TapAll(riku, {"buttonSelfPanel", "notFriendButton"});
  tour.Show("friend-parting", riku);
  Confirm(riku, "Friend removed");
  riku.Tap("okButton");
  // Mio was his one friend, so parting from her empties the list. Noah's request was never
  // approved.
  riku.WaitForText("You have no friends yet");
}

}  // namespace

void Friends(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio);
  Visitor& riku = tour.Out().SignIn(Riku);
  // Set within Riku's app, so that Mio's stays Japanese. The English texts that the steps wait for
  // in his app, such as was declined, depend on it.
  riku.In([] { UserSettings::Current().UserLanguageSetting.Set(SystemLanguage::English); });
  riku.Await([] { return NetworkClientAccount::Current().RequestLanguageSetAsync(); });
  // Both pictures are uploaded before anyone opens a list that shows them.
  UploadPicture(mio, UserContentType::ProfileIcon, "avatar/hair/twintails_pink.png");
  UploadPicture(riku, UserContentType::ProfileIcon, "avatar/hair/ch004_short_brown.png");
  AddNeighbours(tour.Out(), mio, riku);
  GoHome(mio);
  GoHome(riku);

  FindRiku(tour, mio);
  RefuseThenApprove(tour, mio, riku);
  CopyTheInvitation(tour, mio, "friend-invitation");
  CopyTheInvitation(tour, riku, "friend-invitation-english");
  VisitAndPart(tour, mio, riku);
}

}  // namespace Zorvan
