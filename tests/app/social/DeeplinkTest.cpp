#include <gmock/gmock.h>

#include "app/economy/itembox/ItemBoxView.h"
#include "app/economy/rewards/LoginBonusManager.h"
#include "app/economy/shop/ShopView.h"
#include "app/economy/shop/currency/ElShopView.h"
#include "app/room/editor/MyRoomCustomizeScene.h"
#include "app/social/friends/FriendView.h"
#include "app/social/invite/FriendInviteUtility.h"
#include "app/social/links/DeeplinkNavigator.h"
#include "app/social/notifications/NotificationData.h"
#include "app/ui/UiTexts.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/progress/ProgressDialog.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "desktop/notifications/DesktopTray.h"
#include "engine/device/DeviceNotifications.h"
#include "engine/text/Plain.h"
#include "tests/app/room/RoomTest.h"
#include "tests/support/CityAppTest.h"
#include "tests/support/Soon.h"
#include "tour/Cast.h"
#include "tour/FriendSteps.h"
#include "tour/LinkSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

using testing::ElementsAre;

const std::string ToTheTestPlace = "kelmor://open?spawn=900";

class DeeplinkTest : public RoomTest {
 protected:
  void Open(Visitor& visitor, const std::string& link) { OpenLink(Town(), visitor, link); }
  static Device& Phone() { return Platform::Current().Device(); }
  // Compares the top view only, so a friend list that lies under another view does not count. It
  // takes no arguments and can therefore be passed directly to Until as the condition.
  static bool ShowsFriends() {
    return MainSystem::Instance()->ViewManager->PeekViewType() == ViewClass::Of<FriendView>();
  }
  // The view has to come to rest before it is closed. The ASSERT leaves only this helper when it
  // fails; the calling test runs on.
  static void CloseFriends(Visitor& visitor) {
    AwaitRest(visitor);
    visitor.Await([] { return MainSystem::Instance()->ViewManager->ClosePeekView(); });
    ASSERT_FALSE(ShowsFriends());
  }
  // Writes "(" when a scene change starts and ")" when it ends. Two changes in a row give "()()",
  // while overlapping ones would give "(())", so one string proves both the number and the order.
  // The callbacks write to this fixture.
  void WatchSceneChanges() {
    SceneTransitionManager& transition = *MainSystem::Instance()->SceneTransition;
    transition.OnSceneChangeStarted.Subscribe(&transition, [this] { Changes += "("; });
    transition.OnSceneChangeFinished.Subscribe(&transition, [this] { Changes += ")"; });
  }

  std::string Changes;
};

TEST_F(DeeplinkTest, TheLastLinkBeforeTheLoginIsFollowedOnceTheWayHomeIsOver) {
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Visitor& mio = AtHome();
  WatchSceneChanges();
  Open(riku, ToTheTestPlace);
  // The second link replaces the first one, which is why the way ends in UserRoom below and not at
  // the test place.
  Open(riku, CopyRoomLink(mio));
  EXPECT_EQ(riku.SceneName(), "Title");

  MainSystem::Instance()->SceneTransition->GoTo("MyRoom");
  // One arrival is the visitor's own room, the other is the room from the link. The link must not
  // cut into the first change.
  riku.WaitForArrival();
  riku.WaitForArrival();
  EXPECT_EQ(riku.SceneName(), "UserRoom");
  EXPECT_EQ(Changes, "()()") << "one change at a time";
  EXPECT_FALSE(DeeplinkNavigator::HasOnHoldRequest());
}

TEST_F(DeeplinkTest, AKeyInTheHostsNameIsNoKey) {
  Visitor& riku = Out.SignIn();
  // The room value runs its fields together without separators: room is 1, host is 2, name is
  // "invite=me" and pass is x. The text "invite=" inside the name must not be taken for the key of
  // an invitation.
  const std::string room = "kelmor://open?roompublic=room=1host=2name=invite=mepass=x";
  Open(riku, room + "&invite=abc");
  // A real invite key takes precedence over the room, so nothing is held here, but "abc" is
  // stored. The same room alone is held next, and the stored id must still be "abc" afterwards.
  EXPECT_FALSE(DeeplinkNavigator::HasOnHoldRequest());
  Open(riku, room);
  EXPECT_TRUE(DeeplinkNavigator::HasOnHoldRequest());
  EXPECT_EQ(FriendInviteUtility::InviteCharacterId(), "abc");
}

TEST_F(DeeplinkTest, ALinkThatLeadsNowhereDisturbsNothing) {
  Visitor& mio = Arrive();
  WatchSceneChanges();
  OkCancelDialog::Open({.Message = "stays"});
  // Each query must leave the open dialog alone. 4294968196 is 2^32 + 900, so a number cut to 32
  // bits would wrongly become the valid place 900. "Spawn" shows that keys are case-sensitive, and
  // one room link names the visitor as its own host. The last query names a valid place, but its
  // invitation wins, as the stored "abc" confirms after the loop.
  for (const std::string& query : std::vector<std::string>{
           "spawn=", "spawn=-900", "spawn=4294968196", "spawn=1", "Spawn=900",
           "roompublic=", "roompublic=room=host=name=pass=", "roompublic=room=1&spawn=900",
           "roompublic=room=1host=" + mio.CharacterId + "name=pass=", "spawn=900&invite=abc"}) {
    Open(mio, "kelmor://open?" + query);
    mio.Frames(3);
    EXPECT_TRUE(mio.IsTextShown("stays")) << query;
  }
  EXPECT_EQ(Changes, "");
  EXPECT_EQ(FriendInviteUtility::InviteCharacterId(), "abc");

  // The empty first value and the letters after the digits do not spoil this link: the dialog is
  // closed at once and a scene change follows.
  Open(mio, "kelmor://open?spawn=&spawn=900abc");
  EXPECT_FALSE(MainSystem::Instance()->Dialog->IsOpenDialog());
  // This one finds the first under way.
  mio.Frames(3);
  Open(mio, ToTheTestPlace);
  // The first arrival belongs to the link that was under way, the second to the link that had to
  // wait for it.
  mio.WaitForArrival();
  mio.WaitForArrival();
  EXPECT_EQ(Changes, "()()");
}

TEST_F(DeeplinkTest, ALinkToAPlaceThatIsClosedSaysSo) {
  constexpr const char* toTheExpo = "kelmor://open?spawn=13001";
  Visitor& mio = Arrive();
  WatchSceneChanges();
  Open(mio, toTheExpo);
  mio.WaitForText(Texts::AreaForcedText());
  mio.Tap("okButton");
  // Gives a wrong scene change time to start, since an empty log right after the tap would prove
  // little.
  mio.Step(1);
  EXPECT_EQ(Changes, "");
  // It opens on Saturday.
  Out.SetTime(Out.Now().AddDays(3));
  Open(mio, toTheExpo);
  // The question about the download shows that the same link now gets past the notice of closure.
  // Cancelling it ends the test without travelling.
  mio.WaitForText("ダウンロードします");
  mio.Tap("cancelButton");
}

TEST_F(DeeplinkTest, ALinkInterruptsNoPurchase) {
  Visitor& mio = Arrive();
  WatchSceneChanges();
  ViewManager& views = *MainSystem::Instance()->ViewManager;
  // The empty type_identity argument lets the compiler deduce TView, because a lambda's template
  // parameter cannot be named in an ordinary call.
  const auto expectToStay = [&]<class TView>(std::type_identity<TView>) {
    mio.Await([&] { return views.ChangeViewAsync<TView>(); });
    Open(mio, ToTheTestPlace);
    mio.Step(0.5);
    EXPECT_TRUE(views.PeekViewType() == ViewClass::Of<TView>());
  };
  expectToStay(std::type_identity<ShopView>());
  expectToStay(std::type_identity<ElShopView>());
  EXPECT_EQ(Changes, "");
}

TEST_F(DeeplinkTest, ALinkWaitsForTheSceneThatAClosedDialogLeadsTo) {
  Visitor& mio = Arrive();
  WatchSceneChanges();
  // Nobody taps this dialog. The link itself closes it, which runs OnEnd and starts the reload, so
  // the link has to let that change finish before its own begins.
  OkCancelDialog::OpenAsync({.Message = "leads away"}).OnEnd([] {
    MainSystem::Instance()->SceneTransition->Reload();
  });
  Open(mio, ToTheTestPlace);
  mio.WaitForArrival();
  mio.WaitForArrival();
  EXPECT_EQ(Changes, "()()");
}

TEST_F(DeeplinkTest, ALinkDoesNotLeadPastTheTitleThatAnErrorLeadsTo) {
  Visitor& mio = Arrive();
  WatchSceneChanges();
  OkCancelDialog::OpenAsync({.Message = "the session has ended"}).OnEnd([] {
    MainSystem::Instance()->SceneTransition->GoTo(SceneTransitionManager::TITLE_SCENE);
  });
  Open(mio, ToTheTestPlace);
  // The link closes the dialog here too, but the change that follows ends at the title. There the
  // link is held for the next login, and the log shows a single change.
  mio.Until(DeeplinkNavigator::HasOnHoldRequest, "the link to be held");
  EXPECT_EQ(mio.SceneName(), "Title");
  EXPECT_EQ(Changes, "()");
}

TEST_F(DeeplinkTest, ALinkLetsADownloadEndAndLeadOnFirst) {
  Visitor& mio = AtHome();
  WatchSceneChanges();
  // Every answer of the city comes late, which keeps the progress bar up long enough for the
  // second link to meet it. The delay is cleared again before the arrivals are awaited.
  Town().Script().Always("*", CityScript::Late(1));
  Open(mio, ToTheTestPlace);
  mio.WaitForText("ダウンロード容量");
  mio.Tap("okButton");
  mio.Until([] { return MainSystem::Instance()->Dialog->Contains<ProgressDialog>(); }, "the bar");
  Open(mio, ToTheTestPlace);
  mio.Frames(3);
  EXPECT_TRUE(MainSystem::Instance()->Dialog->Contains<ProgressDialog>());
  Town().Script().Clear();
  mio.WaitForArrival();
  // Both links name the same place, yet the second is still followed by a change of its own once
  // the download has led there.
  mio.WaitForArrival();
  EXPECT_EQ(Changes, "()()");
}

TEST_F(DeeplinkTest, AnInvitationPastTheLoginSaysThatItWaitsForTheNextHomecoming) {
  Visitor& mio = Out.SignIn();
  const std::string link = "kelmor://open?invite=" + Out.AddResident("リク").CharacterId;
  Open(mio, link);
  // Before the login the invitation is taken without a notice; the same link says so only once the
  // visitor is past it.
  EXPECT_FALSE(mio.Find("notifyButton"));
  mio.GoTo(TestPlace);
  Open(mio, link);
  mio.WaitForText("招待を受け取りました");
  mio.WaitUntilGone("notifyButton");
  Open(mio, "kelmor://open?invite=" + mio.CharacterId);
  mio.WaitForText("これはあなたの招待リンクです");
  GoHome(mio);
  // The invitation was opened twice and the visitor's own link once, but coming home sends exactly
  // one request.
  EXPECT_EQ(Number("SELECT count(*) FROM friend_requests"), 1);
}

TEST_F(DeeplinkTest, AnInvitationInTheTrayOpensTheFriendListOnceWhichThenRefusesLinks) {
  Visitor& mio = Arrive();
  EXPECT_THAT(Phone().Push->Topics, ElementsAre("TestTopic"));
  // Of these three messages, the two with a visible part are scheduled in the tray. The third
  // carries only data and leaves no entry, hence the size of 2 below.
  Phone().Push->Receive({.Data = {{"kind", "UserMyroomInvite"}}, .Visible = {{"title", "body"}}});
  Phone().Push->Receive({.Visible = {{"without", "kind"}}});
  Phone().Push->Receive({.Data = {{"kind", "silent"}}});
  mio.Frames(1);
  DeviceTray& tray = *Phone().Tray;
  ASSERT_EQ(tray.Scheduled.size(), 2u);
  // Whole seconds: the integer division drops the milliseconds, as the time stamp in the entry's
  // data does.
  const auto seconds = mio.GetApp().Time().WallClock().ToUtc().ToUnixMilliseconds() / 1000;
  EXPECT_EQ(tray.Scheduled[0].Data,
            R"({"_kind":"UserMyroomInvite","_timeStamp":)" + std::to_string(seconds) + "}");
  EXPECT_EQ(tray.Scheduled[0].Channel, tray.Channels.at(0).Id);
  EXPECT_EQ(tray.Scheduled[0].DelaySeconds, 5);
  tray.ShowScheduled();
  Turn(mio);

  Phone().Life.Leave();
  // Entry 1 came without a kind, so opening it leads nowhere. Entry 0 has one and opens the friend
  // list.
  tray.Open(1);
  mio.Step(1);
  EXPECT_FALSE(ShowsFriends());
  Phone().Life.Leave();
  tray.Open(0);
  mio.Until(ShowsFriends, "the friend list", 5);
  EXPECT_FALSE(GlobalUIManager::IsScreenLandscape());

  WatchSceneChanges();
  // The link is refused while the friend list is on top, not kept for later: after closing it, no
  // change has started and nothing is held.
  Open(mio, ToTheTestPlace);
  CloseFriends(mio);
  // Coming back to the app must not follow the opened entry a second time.
  Phone().Life.Leave();
  Phone().Life.Return();
  mio.Step(1);
  EXPECT_FALSE(ShowsFriends());
  EXPECT_EQ(Changes, "");
  EXPECT_FALSE(DeeplinkNavigator::HasOnHoldRequest());
}

TEST_F(DeeplinkTest, AnInvitationIsToldInTheAppAndLeadsToTheFriendList) {
  Visitor& mio = Arrive();
  Phone().Push->Receive({.Data = {{"kind", "UserMyroomInvite"}},
                         .Visible = {{"title", "<b>リク</b>に招待されました"}}});
  mio.WaitForText(Plain("<b>リク</b>に招待されました"));
  mio.Tap("notifyButton");
  mio.Until(ShowsFriends, "the friend list", 5);
}

TEST_F(DeeplinkTest, AnInvitationThatCameWhileNobodyLookedIsMarkedOnTheMenu) {
  Visitor& mio = Arrive();
  const std::string mark = "GlobalSideMenuControls/badge";
  EXPECT_FALSE(mio.Find(mark));
  // This must precede the message. Out of sight, the app only puts the mark on the menu and leaves
  // the telling to the tray.
  Phone().Life.SetOutOfSight(true);
  Phone().Push->Receive({.Data = {{"kind", "UserMyroomInvite"}}, .Visible = {{"title", "body"}}});
  mio.Step(1);
  EXPECT_TRUE(mio.Find(mark));
  EXPECT_FALSE(mio.Find("notifyButton")) << "the tray has told it";
}

TEST_F(DeeplinkTest, ANoticeLeadsToTheTabThatItIsAbout) {
  Visitor& mio = Arrive();
  Out.AskForFriendship(Out.AddResident("リク"), mio);
  const auto follow = [&](const char* kind) {
    Phone().Push->Receive({.Data = {{"kind", kind}, {"name", "リク"}}, .Visible = {{"", "notice"}}});
    mio.Tap("notifyButton");
  };
  // The visitor has one open request and no friends, so the approval button and the text about
  // having no friends tell the two tabs apart. The later notices must switch the tab of a list
  // that is already open.
  follow("FriendRequest");
  mio.WaitUntilReady("approvalBtn");
  follow("UserMyroomInvite");
  mio.WaitForText("フレンドがいません");
  follow("FriendRequest");
  mio.WaitUntilReady("approvalBtn");
  CloseFriends(mio);
  // Both notices arrive with no frame run between them, and the later one decides the tab.
  for (const char* kind : {"UserMyroomInvite", "FriendRequest"})
    Phone().Push->Receive({.IsOpenedFromTray = true, .Data = {{"kind", kind}}});
  mio.WaitUntilReady("approvalBtn");
}

TEST_F(DeeplinkTest, APresentLeadsToTheItemBoxAsSoonAsThatCanBeSeen) {
  Visitor& mio = Out.SignIn();
  const auto followNotice = [&] {
    Phone().Push->Receive({.Data = {{"kind", "Present"}, {"name", "リク"}}});
    mio.WaitForText("プレゼントが届きました");
    mio.Tap("notifyButton");
  };
  const auto showsBox = [] {
    return MainSystem::Instance()->ViewManager->PeekViewType() == ViewClass::Of<ItemBoxView>();
  };
  // At the title the tapped notice is kept, and the item box opens only after the visitor has
  // arrived at home.
  followNotice();
  mio.Step(1);
  EXPECT_FALSE(showsBox()) << "at the title";
  MainSystem::Instance()->SceneTransition->GoTo("MyRoom");
  mio.WaitForArrival();
  mio.Until(showsBox, "the item box");
  AwaitRest(mio);
  mio.Await([] { return MainSystem::Instance()->ViewManager->ClosePeekView(); });

  mio.Tap(MenuButton);
  AwaitRest(mio);
  OkCancelDialog::Open({.Message = "lies over it"});
  // Here the notice clears its own way: the box appears, the dialog goes and the menu's button can
  // no longer be pressed.
  followNotice();
  mio.Until(showsBox, "the item box");
  EXPECT_SOON(mio, !mio.IsTextShown("lies over it"));
  EXPECT_FALSE(mio.CanPress("SideMenuItemBoxButton/button"));
  ViewManager& views = *MainSystem::Instance()->ViewManager;
  mio.Await([&] { return views.ClosePeekView(); });

  mio.Await([&] { return views.ChangeViewAsync<ShopView>(); });
  // The item box opens on top of the shop, and closing it has to bring the shop back.
  followNotice();
  mio.Until(showsBox, "the item box");
  AwaitRest(mio);
  mio.Await([&] { return views.ClosePeekView(); });
  EXPECT_TRUE(views.PeekViewType() == ViewClass::Of<ShopView>());
}

TEST_F(DeeplinkTest, WhatTheDesktopTellsForAMinimisedAppLeadsThereToo) {
  Visitor& mio = Arrive();
  std::vector<std::function<void()>> clicks;
  // Phone().Tray takes ownership below; the raw pointer stays only for calling Update. Show
  // collects the click handlers instead of displaying anything, and RaiseWindow brings the app
  // back into sight as a real window would.
  auto* tray = new DesktopTray(
      Phone(),
      {.Show = [&](const std::string&, const std::string&, auto click) { clicks.push_back(click); },
       .RemoveAll = [] {},
       .RaiseWindow = [] { Phone().Life.SetOutOfSight(false); }});
  Phone().Tray.reset(tray);
  ViewManager& views = *MainSystem::Instance()->ViewManager;
  const std::pair<const char*, ViewClass> cases[] = {
      {"UserMyroomInvite", ViewClass::Of<FriendView>()},
      {"FriendRequest", ViewClass::Of<FriendView>()},
      {"FriendRequestApproved", ViewClass::Of<FriendView>()},
      {"Present", ViewClass::Of<ItemBoxView>()}};
  Phone().Life.SetOutOfSight(true);
  for (const auto& [kind, view] : cases) {
    Phone().Push->Receive({.Data = {{"kind", kind}, {"name", "リク"}}, .Visible = {{"", "notice"}}});
    mio.Step(1);
    // The size is read before Update adds a click, so the values passed are 10, 20, 30 and 40,
    // each later than the last.
    tray->Update(clicks.size() * 10 + 10);
  }
  ASSERT_EQ(clicks.size(), std::size(cases));
  for (std::size_t i = 0; i < clicks.size(); ++i) {
    const auto& [kind, view] = cases[i];
    clicks[i]();
    // The init-capture copies the structured binding into the lambda. Each view is closed before
    // the next click, so that a view left from an earlier case cannot satisfy the condition.
    mio.Until([&, view = view] { return views.PeekViewType() == view; }, kind, 5);
    AwaitRest(mio);
    mio.Await([&] { return views.ClosePeekView(); });
  }
}

TEST_F(DeeplinkTest, ANoticeThatIsTappedWhileAScreenOpensIsFollowed) {
  Visitor& mio = Arrive();
  Town().Script().Always("*", CityScript::Late(2));
  // Deliberately not awaited: with the answers two seconds late, the item box is still opening
  // when the notice is tapped.
  MainSystem::Instance()->ViewManager->ChangeViewAsync<ItemBoxView>().Forget();
  Phone().Push->Receive({.Data = {{"kind", "FriendRequest"}, {"name", "リク"}}});
  mio.Tap("notifyButton");
  Town().Script().Clear();
  mio.Until(ShowsFriends, "the friend list", 10);
}

TEST_F(DeeplinkTest, AllNoticesLetTheLoginBonusEndFirst) {
  Visitor& mio = AtHome();
  mio.GoTo(TestPlace);
  // The next day makes a new login bonus due on the next homecoming. The provider below runs the
  // real check for it.
  Out.SetTime(Out.Now().AddDays(1));
  SharedScreen<LoginBonusParam>::Provide([](LoginBonusParam) {
    return MainSystem::Instance()->LoginBonusManager->CheckLoginBonus();
  });
  MainSystem::Instance()->SceneTransition->GoTo("MyRoom");
  mio.Until([] { return MainSystem::Instance()->SceneTransition->IsGoingToScene(); }, "the way");
  Phone().Push->Receive({.IsOpenedFromTray = true, .Data = {{"kind", "UserMyroomInvite"}}});
  mio.WaitFor("getItemDialog/okButton");
  Phone().Push->Receive({.Data = {{"kind", "Present"}, {"name", "リク"}}});
  mio.Tap("notifyButton");
  // Closes the bonus dialogs one after another until the menu can be used again. In each round the
  // friend list must still be hidden, although a notice for it has been waiting since the way
  // home.
  while (!GlobalUIManager::Current().IsMenuButtonInteractState()) {
    EXPECT_FALSE(ShowsFriends());
    mio.Tap("getItemDialog/okButton");
    mio.Tap("LoginBonusDialog(Clone)/closeButton");
    AwaitRest(mio);
  }
  // The later notice, the present, is followed first. The earlier one is not lost: its friend list
  // opens once the item box is closed.
  mio.WaitFor("ItemBoxView(Clone)");
  AwaitRest(mio);
  mio.Await([] { return MainSystem::Instance()->ViewManager->ClosePeekView(); });
  EXPECT_SOON(mio, ShowsFriends());
}

TEST_F(DeeplinkTest, ANoticeThatWaitsIsForItsUserAndALinkForWhoeverSignsIn) {
  Visitor& mio = Out.SignIn();
  Phone().Push->Receive({.IsOpenedFromTray = true, .Data = {{"kind", "UserMyroomInvite"}}});
  mio.Frames(1);
  EXPECT_TRUE(DeeplinkNavigator::HasOnHoldRequest());
  // Clearing the user drops a held notice, since it was meant for that user. A held link survives
  // the same call below.
  SignedIn::User().Clear();
  EXPECT_FALSE(DeeplinkNavigator::HasOnHoldRequest());
  Open(mio, ToTheTestPlace);
  SignedIn::User().Clear();
  EXPECT_TRUE(DeeplinkNavigator::HasOnHoldRequest());
}

TEST_F(DeeplinkTest, ANoticeWaitsForAnAnswerUnlessItsUserSignsOutMeanwhile) {
  Visitor& mio = Arrive();
  // A question is not closed by the notice, which waits for the answer. The signed-out round comes
  // first because the other one ends with the friend list open.
  for (const bool isSignedOut : {true, false}) {
    OkCancelDialog::Open({.Message = "only the user knows"},
                         {.DialogType = EDialogType::Question});
    Phone().Push->Receive({.IsOpenedFromTray = true, .Data = {{"kind", "UserMyroomInvite"}}});
    mio.Step(1);
    EXPECT_TRUE(mio.IsTextShown("only the user knows"));
    if (isSignedOut) DeeplinkNavigator::ForgetNotices();
    mio.Tap("okButton");
    mio.Step(2);
    EXPECT_EQ(ShowsFriends(), !isSignedOut);
  }
}

TEST_F(DeeplinkTest, TheFriendListWaitsUntilTheAvatarEditorIsClosed) {
  Visitor& mio = AtHome();
  // Runs once from home and once from another place, as leaving the editor leads back to a
  // different scene each time.
  for (const bool isHome : {true, false}) {
    if (!isHome) mio.GoTo(TestPlace);
    MainSystem::Instance()->SceneTransition->GoTo("Create");
    mio.WaitForArrival();
    mio.WaitFor("saveButton");
    Phone().Push->Receive({.Data = {{"kind", "FriendRequest"}, {"name", "リク"}}});
    mio.Tap("notifyButton");
    mio.Step(1);
    EXPECT_FALSE(ShowsFriends());
    mio.PressBack();
    mio.Until(ShowsFriends, "the friend list");
    CloseFriends(mio);
  }
}

TEST_F(DeeplinkTest, TheFriendListOpensAfterTheTipsThatWouldLieOverIt) {
  Visitor& mio = Arrive({.ReadsTips = true});
  mio.WaitUntilReady("TutorialTips(Clone)/closeButton");
  Phone().Push->Receive({.Data = {{"kind", "FriendRequest"}, {"name", "リク"}}});
  mio.Tap("notifyButton");
  mio.Step(1);
  EXPECT_FALSE(ShowsFriends());
  mio.Tap("TutorialTips(Clone)/closeButton");
  mio.Until(ShowsFriends, "the friend list");
}

TEST_F(DeeplinkTest, TheFriendListWaitsUntilSomebodyHasFurnishedOrShopped) {
  Visitor& mio = AtHome();
  Out.AskForFriendship(Out.AddResident("リク"), mio);
  const auto tapNotice = [&] {
    Phone().Push->Receive({.Data = {{"kind", "FriendRequest"}, {"name", "リク"}}});
    mio.Tap("notifyButton");
    mio.Step(1);
    // The friend list waits while the shop is open, unlike the item box, which opens over it.
    EXPECT_FALSE(ShowsFriends());
  };
  MainSystem::Instance()->SceneTransition->GoTo<MyRoomCustomizeScene>(
      std::make_shared<MyRoomCustomizeScene::SceneParams>(RoomType::CharacterRoom));
  mio.WaitForArrival();
  tapNotice();
  mio.Tap("backBtn");
  mio.Until(ShowsFriends, "the friend list");
  mio.WaitUntilReady("approvalBtn");
  CloseFriends(mio);

  ViewManager& views = *MainSystem::Instance()->ViewManager;
  mio.Await([&] { return views.ChangeViewAsync<ShopView>(); });
  tapNotice();
  mio.Await([&] { return views.ClosePeekView(); });
  mio.Until(ShowsFriends, "the friend list");
}

// The city says how often somebody is heard, and the next user of the phone has heard nothing.
TEST_F(DeeplinkTest, EveryFriendRequestThatTheCityTellsOfIsShown) {
  Visitor& mio = Arrive();
  // The same message comes twice from the same sender and must be shown twice. Waiting until the
  // first notice is gone keeps its text from passing for the second.
  for (int user = 0; user < 2; ++user) {
    Phone().Push->Receive(
        {.Data = {{"kind", "FriendRequest"}, {"characterId", "riku"}, {"name", "リク"}}});
    mio.WaitForText("リクさんからフレンド申請が届きました");
    mio.WaitUntilGone("notifyButton");
  }
}

TEST_F(DeeplinkTest, AnOpenedMessageIsReadByItsDataBeforeItsKind) {
  Visitor& mio = Out.SignIn();
  const std::string invite = "UserMyroomInvite";
  // A readable "data" entry wins over "kind", and a broken one is not rescued by a valid "kind"
  // beside it. An unsupported kind or an empty message holds nothing.
  const std::pair<std::map<std::string, std::string>, bool> cases[] = {
      {{{"kind", invite}}, true},
      {{{"data", NotificationData(invite).ToJson()}, {"kind", "other"}}, true},
      {{{"data", "{broken"}, {"kind", invite}}, false},
      {{{"kind", "LiverStreamStart"}}, false},
      {{}, false}};
  for (const auto& [data, isHeld] : cases) {
    // Without this, a request held by an earlier case would make the later ones look held.
    DeeplinkNavigator::ClearOnHoldRequest();
    Phone().Push->Receive({.IsOpenedFromTray = true, .Data = data});
    mio.Frames(1);
    EXPECT_EQ(DeeplinkNavigator::HasOnHoldRequest(), isHeld) << testing::PrintToString(data);
  }
}

class LaunchLinkTest : public CityAppTest {
 protected:
  void LaunchWith(const std::string& link) {
    // The link is activated on the device during the restart, so the app meets it at launch and
    // not while it is running.
    Restart([&](Device& device) { device.Links->Activate(link); });
  }
};

TEST_F(LaunchLinkTest, AnInvitationMakesANewUserAskAndAnOwnRoomLinkLeavesThemAtHome) {
  const std::string host = CityOperator(Town).AddResident("ハルカ").CharacterId;
  LaunchWith("kelmor://open?invite=" + host);
  App().ArriveAsGuest("ミオ");
  std::string asker;
  // The guest's id is read from the request that the invitation caused, which also proves that the
  // request went to the host.
  Town.Edit([&](Database& db) {
    asker = db.First("SELECT from_id FROM friend_requests WHERE to_id = ?", host)
                .value()
                .Text("from_id");
  });

  // The link names the guest's own room. It is held at the title, where nobody is signed in yet,
  // and dropped after the login without a dialog or a request for a relay ticket.
  LaunchWith("kelmor://open?roompublic=room=1host=" + asker + "name=pass=x");
  App().Until(DeeplinkNavigator::HasOnHoldRequest, "the link");
  App().Tap("guestLoginButton");
  App().WaitForHome();
  App().Step(2);
  EXPECT_FALSE(DeeplinkNavigator::HasOnHoldRequest());
  EXPECT_FALSE(MainSystem::Instance()->Dialog->IsOpenDialog());
  EXPECT_EQ(Asked("/relay/ticket"), 0u);
}

}  // namespace

}  // namespace Zorvan
