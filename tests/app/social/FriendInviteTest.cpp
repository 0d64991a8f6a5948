/*
 * Follows an invitation link from the buttons that hand it out to the friend request it ends in.
 * The first test presses the controls on screen and walks the link's redirects, the second gives
 * URLs straight to the reader of links, and the third has the request sent on the way home. The
 * inviter's id is kept outside the fixture, so the tests set it before they read it.
 */
#include "app/api/ops/contact/ContactRecords.h"
#include "app/social/invite/FriendInviteUtility.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/device/DeviceSharing.h"
#include "engine/http/Url.h"
#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "tests/app/room/RoomTest.h"
#include "tests/support/LayoutCheck.h"
#include "tests/support/Soon.h"
#include "tour/FriendSteps.h"
#include "tour/MenuSteps.h"

namespace Zorvan {

namespace {

using namespace FriendInviteUtility;

class FriendInviteTest : public RoomTest {};

TEST_F(FriendInviteTest, TheLinkIsCopiedOrSharedAndLeadsToItsOwner) {
  Visitor& mio = Arrive();
  Device& device = Platform::Current().Device();
  const auto saysCopied = [&] { return mio.Find<CanvasGroup>("copiedMessage")->Alpha == 1; };
  const auto use = [&](const char* control, double seconds) {
    mio.Tap(control);
    mio.Step(seconds);
  };
  use(MenuButton, 1);
  use("SideMenuInviteButton/button", 1);
  ExpectGoodLayout("invitation");

  use("linkCopyButton", 1);
  const std::string link = Input::Current().Clipboard();
  use("linkCopyButton", 1);
  EXPECT_TRUE(saysCopied());
  // The message has to fade first, or the check after the next button could not tell an old
  // message from a new one.
  EXPECT_SOON(mio, mio.Find<CanvasGroup>("copiedMessage")->Alpha == 0);

  use("lineInviteButton", 0.7);
  EXPECT_EQ(device.Browser->Opened,
            std::vector<std::string>{"line://msg/text/%20" + EscapeFormData(link)});
  EXPECT_FALSE(saysCopied());

  // Without a messaging app the same button copies the link instead. The clipboard is emptied
  // first, so that finding the link there proves a new copy, and the browser's count stays at the
  // one page opened before.
  device.Sharing->HasMessagingApp = false;
  Input::Current().SetClipboard("");
  use("lineInviteButton", 0.7);
  EXPECT_EQ(Input::Current().Clipboard(), link);
  EXPECT_EQ(device.Browser->Opened.size(), 1u);
  EXPECT_TRUE(saysCopied());

  std::string target = link;
  for (int hop = 0; hop < 2; ++hop) {
    target = Town().Handle({.Method = "GET", .Url = target}).Headers.Get("Location");
  }
  EXPECT_EQ(target, "kelmor://open?invite=" + mio.CharacterId);

  for (int press = 0; press < 2; ++press) mio.PressBack();
  mio.WaitUntilGone("linkCopyButton");
  EXPECT_TRUE(mio.CanPress("SideMenuInviteButton/button"));
}

TEST_F(FriendInviteTest, OnlyTheInviterIsReadFromALink) {
  Out.SignIn();
  // A link without a question mark leaves the earlier inviter alone, while one with a query
  // replaces it, even by nothing. What follows a second question mark is dropped: "invite=a?b"
  // gives "a", but "x=1?invite=a" gives no inviter.
  const std::pair<const char*, const char*> cases[] = {
      {"", "before"},
      {"kelmor://open", "before"},
      {"kelmor://open?", ""},
      {"kelmor://open?reinvite=a", ""},
      {"kelmor://open?invite=a=b", ""},
      {"kelmor://open?x=1?invite=a", ""},
      {"kelmor://open?invite=a?b", "a"},
      {"kelmor://open?x=1&&invite=a%20b+c&y", "a b c"}};
  for (const auto& [link, inviter] : cases) {
    SetInviteFromUrl("?invite=before");
    SetInviteFromUrl(link);
    EXPECT_EQ(InviteCharacterId(), inviter) << link;
  }
}

TEST_F(FriendInviteTest, ARequestThatFailsKeepsNobodyOutOfTheRoomAndIsSentNextTime) {
  Visitor& mio = Out.SignIn();
  SetInviteFromUrl("?invite=" + Out.AddResident("リク").CharacterId);
  Town().Script().Once("/contact/request", CityScript::Status(500));
  GoHome(mio);
  EXPECT_EQ(mio.SceneName(), "MyRoom");
  EXPECT_EQ(Asked("/contact/request"), 1u);
  EXPECT_NE(InviteCharacterId(), "");

  GoHome(mio);
  EXPECT_EQ(Number("SELECT count(*) FROM friend_requests"), 1);
  EXPECT_EQ(InviteCharacterId(), "");

  // A refusal ends the invitation too, and then there is nothing to send.
  SetInviteFromUrl("?invite=" + mio.CharacterId);
  for (int i = 0; i < 2; ++i) mio.Await([] { return SendInviteFriendRequest(); });
  // One request that failed, one that was accepted and one that was refused make three; the second
  // pass of the loop adds none.
  EXPECT_EQ(Asked("/contact/request"), 3u);
  EXPECT_FALSE(mio.Find("okButton"));
}

}  // namespace

}  // namespace Zorvan
