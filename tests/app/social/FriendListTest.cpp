/*
 * Drives the friend list through its controls and compares what it shows with what the city holds.
 * The helpers of the fixture change friendships and requests in the city directly, behind the
 * app's back, so the screen can only learn of them by loading again: on opening, after an answer,
 * when a dialog closes or when a push notice arrives. Many tests therefore open the list first,
 * change the city next and send the notice last. Scripted answers stand in for the city where it
 * has to be slow, fail or report open rooms.
 */
#include "app/api/ops/contact/ContactRecords.h"
#include "app/api/ops/myroom/MyroomVisitRecords.h"
#include "app/social/friends/FriendScrollController.h"
#include "app/social/rows/UserScrollItemNewFollow.h"
#include "app/text/UserLanguage.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceNotifications.h"
#include "engine/platform/Platform.h"
#include "engine/text/Plain.h"
#include "engine/text/Utf8.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/InputField.h"
#include "tests/support/LayoutCheck.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tour/Cast.h"
#include "tour/FriendSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

using Names = std::vector<std::string>;

class FriendListTest : public PlaceTest {
 protected:
  // Makes the friendship in the city only. The id it returns lets a test name this resident as the
  // owner of a room.
  std::string Friend(const std::string& name) {
    const Resident resident = Out.AddResident(name);
    Out.MakeFriends(Me, resident);
    return resident.CharacterId;
  }
  void AskedBy(const std::string& name) {
    Out.AskForFriendship(Out.AddResident(name), Me);
  }
  void AskedOf(const std::string& name) {
    Out.AskForFriendship(Me, Out.AddResident(name));
  }
  // Waits until the screen is at rest, so the next check sees the finished state. Tests that need
  // the moment in between call Tap on the visitor instead.
  void Use(std::string_view control) {
    Me.Tap(control);
    AwaitRest(Me);
  }
  template <class TItem>
  Names NamesIn(std::string_view list) {
    // The names come from the data behind the list, in its order, so rows that are scrolled out of
    // view count too. The list has to be on the screen, as the result of Find is used at once.
    Names names;
    for (const UserScrollData& row : Me.Find<LoopList<TItem>>(list)->Rows()) {
      names.push_back(row.Data.UserName);
    }
    return names;
  }
  std::string Count() { return Me.TextOf("listItemCountText"); }

  // Set as the fixture is built, so the visitor has arrived before the body of a test or a helper
  // uses it.
  Visitor& Me = Arrive();
};

TEST_F(FriendListTest, TabsCountTheirRowsAndKeepTheirOwnOrder) {
  // Each name is given to two residents, one a friend and one who asks, so both tabs hold two rows
  // whose age can be read from their names.
  for (const char* name : {"old", "new"}) {
    Friend(name);
    AskedBy(name);
  }
  OpenFriendList(Me);
  EXPECT_EQ(Count(), "フレンド 2/1000");
  EXPECT_EQ(Me.TextOf("approvalBadge"), "2");
  EXPECT_FALSE(Me.Find("requestBadge") || Me.Find("listEmptyText") || Me.Find("buttonJoinRoom"));
  EXPECT_FALSE(Me.CanPress("friendToggle"));
  EXPECT_EQ(NamesIn<UserScrollItemFriend>("friendScroll"), (Names{"new", "old"}));

  // The order is changed on the friend tab alone. The approval tab further down still shows its
  // newest row first, which proves that each keeps its own.
  Use("openSortButton");
  Me.Drag("scrollSnap", {0, 120});
  Use("sortWindow/sortButton");
  EXPECT_EQ(Me.TextOf("sortButtonText"), "古い順");
  EXPECT_EQ(NamesIn<UserScrollItemFriend>("friendScroll"), (Names{"old", "new"}));

  Use("requestToggle");
  EXPECT_EQ(Count(), "申請中 0/20");
  EXPECT_EQ(Me.TextOf("listEmptyText"), "フレンド申請をしていません");
  EXPECT_FALSE(Me.Find("friendScroll"));
  Use("approvalToggle");
  EXPECT_EQ(Count(), "承認待ち 2");
  EXPECT_EQ(Me.TextOf("sortButtonText"), "新しい順");
  EXPECT_EQ(NamesIn<UserScrollItemApprovalWait>("approvalWaitScroll"), (Names{"new", "old"}));

  // Gives the request tab a row, so that the layout of all three tabs is checked with something in
  // them, in both languages.
  AskedOf("one more");
  for (const SystemLanguage language : {SystemLanguage::English, SystemLanguage::Japanese}) {
    UserLanguage().Set(language);
    for (const char* tab : {"friendToggle", "requestToggle", "approvalToggle"}) {
      Use(tab);
      ExpectGoodLayout(tab);
    }
  }
  LeaveFriendList(Me);
  EXPECT_FALSE(Me.Find("newFriendButton"));
}

TEST_F(FriendListTest, TheBackKeyClosesTheSortOrdersBeforeTheList) {
  OpenFriendList(Me);
  Use("openSortButton");
  Me.PressBack();
  Me.WaitUntilGone("sortWindow");
  EXPECT_TRUE(Me.CanPress("newFriendButton"));
  Me.PressBack();
  Me.WaitUntilReady("SideMenuFriendButton/button");
}

TEST_F(FriendListTest, RequestsAreAnsweredAndTakenBack) {
  // The later of the two stands on top, so the first buttons found belong to "<b>ハル". The names
  // hold markup and a placeholder to show that they appear as typed and are not taken for part of
  // the message.
  for (const char* name : {"stranger", "<b>ハル"}) AskedBy(name);
  AskedOf("<b>{1}");
  OpenFriendList(Me);
  Use("approvalToggle");

  Use("approvalBtn");
  EXPECT_EQ(Me.Find<Text>("messageText")->GetText(),
            Plain("<b>ハル") + "のフレンド申請を\n承認しますか？");
  Use("cancelButton");
  EXPECT_EQ(Asked("/contact/request/approve"), 0u);

  // The first okButton confirms the question and the second closes the message about the outcome.
  // Only then is the count compared.
  const auto answer = [&](const char* button, const char* outcome, const char* count) {
    Use(button);
    Use("okButton");
    EXPECT_EQ(Me.TextOf("messageText"), outcome);
    Use("okButton");
    EXPECT_EQ(Count(), count);
  };
  // An approval whose status is still REQUESTING_FRIEND counts as a failure, and so does a refusal
  // answered with nothing but defaults. Both rows stay, so the count remains 2 until the city
  // itself answers and takes it to 1 and then 0.
  Town().Script().Once("*", CityScript::Json(ContactRequestApproveResponse{
                                .Status = EnumContactStatus::REQUESTING_FRIEND}));
  answer("approvalBtn", "フレンド登録に失敗しました。", "承認待ち 2");
  Town().Script().Once("*", CityScript::Json(ContactRequestDeclineResponse{}));
  answer("rejectionBtn", "フレンド申請拒否に失敗しました。", "承認待ち 2");
  answer("approvalBtn", "フレンドになりました。", "承認待ち 1");
  answer("rejectionBtn", "フレンド申請を拒否しました。", "承認待ち 0");
  EXPECT_FALSE(Me.Find("approvalBadge"));

  Use("requestToggle");
  Use("cancelButon");
  EXPECT_TRUE(Me.Find<Text>("messageText")->GetText().starts_with(Plain("<b>{1}") + "への"));
  Use("cancelButton");
  answer("cancelButon", "フレンド申請を取り消しました。", "申請中 0/20");
  Use("friendToggle");
  EXPECT_EQ(NamesIn<UserScrollItemFriend>("friendScroll"), Names{"<b>ハル"});
}

TEST_F(FriendListTest, TheNoticeOfARequestBringsItIntoTheOpenList) {
  OpenFriendList(Me);
  Use("newFriendButton");
  // Asked only once the dialog is open, so the badge can come from nothing but the notice.
  // Following it also has to close the dialog that covers the list.
  AskedBy("リク");
  Platform::Current().Device().Push->Receive(
      {.Data = {{"kind", "FriendRequest"}, {"name", "リク"}}});
  Me.Tap("notifyButton");
  Me.WaitUntilGone("NewFriendDialog(Clone)");
  Me.WaitFor("approvalBadge");
  EXPECT_EQ(Me.TextOf("approvalBadge"), "1");
}

TEST_F(FriendListTest, WhoHasSaidYesComesIntoTheOpenList) {
  OpenFriendList(Me);
  // The friendship is made after the list has loaded, so the row proves that the notice made it
  // load again.
  Friend("リク");
  const std::string yes = "リクさんとフレンドになりました。";
  Platform::Current().Device().Push->Receive(
      {.Data = {{"kind", "FriendRequestApproved"}}, .Visible = {{"", yes}}});
  Me.WaitForText(yes);
  Me.Tap("notifyButton");
  EXPECT_SOON(Me, NamesIn<UserScrollItemFriend>("friendScroll") == Names{"リク"});
}

TEST_F(FriendListTest, TheOpenListShowsWhatTheAppIsToldOf) {
  const auto hear = [](const std::string& kind) {
    Platform::Current().Device().Push->Receive(
        {.Data = {{"kind", kind}, {"name", "リク"}}, .Visible = {{"", "news"}}});
  };
  OpenFriendList(Me);
  const std::string riku = Friend("リク");
  hear("FriendRequestApproved");
  EXPECT_SOON(Me, NamesIn<UserScrollItemFriend>("friendScroll") == Names{"リク"});

  // The room belongs to the friend already listed, so the join button has a row to appear on.
  Town().Script().Always(
      "/myroom/getJoinableList",
      CityScript::Json(MyroomGetJoinableListResponse{
          .Rooms = {{.OwnerId = riku,
                     .RoomId = "room",
                     .RoomName = "room",
                     .Visibility = EnumMyroomVisibility::SECURED}}}));
  hear("UserMyroomInvite");
  EXPECT_SOON(Me, Me.Find("buttonJoinRoom") != nullptr);

  // Whichever tab is open stays so.
  AskedBy("ハル");
  hear("FriendRequest");
  EXPECT_SOON(Me, Me.Find("approvalBadge") && Me.TextOf("approvalBadge") == "1");
  EXPECT_TRUE(Me.Find("friendScroll"));
}

TEST_F(FriendListTest, NewsLeavesTheListWhereItIsScrolledTo) {
  for (int i = 0; i < 30; ++i) Friend("friend " + std::to_string(i));
  OpenFriendList(Me);
  // The pointer is used again after the reload, so this test also relies on the list object itself
  // staying in place while its rows change.
  auto* list = Me.Find<LoopList<UserScrollItemFriend>>("friendScroll");
  Me.In([&] { list->ScrollTo(12); });
  Me.Step(0.5);
  const float place = list->ScrolledPart();
  // At the very top there would be no place to lose, and the comparison at the end would prove
  // nothing.
  ASSERT_GT(place, 0.1f);
  Friend("リク");
  Platform::Current().Device().Push->Receive(
      {.Data = {{"kind", "FriendRequestApproved"}}, .Visible = {{"", "news"}}});
  EXPECT_SOON(Me, list->Rows().size() == 31);
  AwaitRest(Me);
  EXPECT_NEAR(list->ScrolledPart(), place, 0.05f);
}

TEST_F(FriendListTest, WhatNewsLoadsByItselfDisturbsNobodyAndTheLatestCounts) {
  OpenFriendList(Me);
  const auto tell = [this](const char* name) {
    Friend(name);
    Me.In([] {
      Platform::Current().Device().Push->Receive(
          {.Data = {{"kind", "FriendRequestApproved"}}, .Visible = {{"", "news"}}});
    });
  };
  // Either of the two lists may fail to load. As the user did not ask for them, no message may
  // appear, even after ten seconds.
  for (const char* path : {"/contact/pendingApprovalList", "/contact/list"}) {
    Town().Script().Always(path, CityScript::Status(500));
    tell("リク");
    Me.Step(10);
    EXPECT_FALSE(Me.Find("okButton")) << path;
    Town().Script().Clear();
  }
  // This answer holds no friends and arrives after that to the second notice, which is sent a
  // second later. If it were still taken, the count would fall to 0.
  CityScript::Answer older = CityScript::Json(
      ContactListResponse{.ResponseCode = ContactListResponseCode::SUCCESS, .Friends = {}});
  older.DelaySeconds = 3;
  Town().Script().Once("/contact/list", older);
  tell("ミオ");
  Me.Step(1);
  EXPECT_FALSE(Me.Find("shieldObject"));
  tell("ソラ");
  Me.Step(5);
  // Four friends: "リク" was added once for each failing path, then came "ミオ" and "ソラ".
  EXPECT_EQ(Count(), "フレンド 4/1000");
}

TEST_F(FriendListTest, TheMenuAndTheListMarkWhatWaits) {
  // Opens the menu, reads the badge and closes the menu again, so calls can follow each other.
  // "none" means no badge at all, while an empty text is a badge without a sign on it.
  const auto mark = [&]() -> std::string {
    Use(MenuButton);
    const char* badge = "SideMenuFriendButton/badge";
    const std::string shown = Me.Find(badge) ? Me.TextOf(badge) : "none";
    Me.PressBack();
    AwaitRest(Me);
    return shown;
  };
  EXPECT_EQ(mark(), "none");
  AskedBy("stranger");
  // A waiting request gives a bare badge. An open room of a friend turns it into "!" below,
  // although the request is still waiting.
  EXPECT_EQ(mark(), "");

  // The host is befriended before the other, so with the newest first the host's row has index 1.
  // Of the host's two rooms the row takes the first one reported.
  const std::string host = Friend("host");
  Friend("other");
  MyroomGetJoinableListResponse open;
  for (const char* room : {"first", "second"}) {
    open.Rooms.Add({.OwnerId = host,
                    .RoomId = room,
                    .RoomName = room,
                    .Visibility = EnumMyroomVisibility::SECURED});
  }
  Town().Script().Always("/myroom/getJoinableList", CityScript::Json(open));
  EXPECT_EQ(mark(), "!");
  OpenFriendList(Me);
  const auto* list = Me.Find<LoopList<UserScrollItemFriend>>("friendScroll");
  EXPECT_FALSE(list->Rows()[0].JoinableRoom);
  ASSERT_TRUE(list->Rows()[1].JoinableRoom);
  EXPECT_EQ(list->Rows()[1].JoinableRoom->RoomId, "first");
  EXPECT_EQ(Me.TextOf("roomPublic"), "マイルーム公開中");

  LeaveFriendList(Me);
  Me.PressBack();
  AwaitRest(Me);
  // With the screen turned, the menu is laid out anew and these entries must still be within
  // reach.
  Turn(Me);
  Use(MenuButton);
  for (const char* entry : {"Setting", "Friend", "Invite"}) {
    EXPECT_TRUE(Me.CanPress("SideMenu" + std::string(entry) + "Button/button")) << entry;
  }
}

TEST_F(FriendListTest, ABackKeyThatComesTooEarlyBringsNoMenuOverTheList) {
  Use(MenuButton);
  Me.Tap("SideMenuFriendButton/button");
  Me.WaitFor("newFriendButton");
  // Shortly after its first appearance the list is still on its way in. The click goes to the
  // button directly, and the list has to finish coming without the menu becoming usable over it.
  Me.Step(0.2);
  Me.Find<Button>("FriendView(Clone)/backButton")->Click();
  Me.WaitUntilReady("newFriendButton");
  EXPECT_FALSE(Me.CanPress("SideMenuFriendButton/button"));
}

TEST_F(FriendListTest, TheIdOnARowFindsItsUser) {
  Friend("ハル");
  // A second user of the same name makes sure that the row is found by its id, since the name
  // would give two.
  Out.AddResident("ハル");
  OpenFriendList(Me);
  const std::string id = Me.TextOf("userId").substr(std::string("ID:").size());
  EXPECT_EQ(Me.UserId.size(), id.size());
  // Japanese keyboards also write wide digits.
  std::string wideId;
  // Shifts each digit by its distance from zero: '7' is seven above '0' and becomes '７', seven
  // above '０'.
  for (const char digit : id) Utf8::Append(wideId, U'０' + (digit - '0'));
  Use("newFriendButton");
  for (const std::string& entered : {id, "ID:" + id, wideId}) {
    SearchFor(Me, entered);
    const auto* list = Me.Find<LoopList<UserScrollItemNewFollow>>("userScroll");
    ASSERT_TRUE(list && list->Rows().size() == 1) << entered;
    EXPECT_TRUE(list->Rows()[0].Data.IsFriend());
  }
  // Nobody, and oneself.
  for (const std::string& entered : {id.substr(1), Me.UserId}) {
    SearchFor(Me, entered);
    EXPECT_TRUE(Me.Find("userNotFoundText")) << entered;
  }
}

TEST_F(FriendListTest, ButtonsOfTheSearchWorkWhileTheUserTypes) {
  Out.AddResident("ハル");
  OpenFriendList(Me);
  Use("newFriendButton");
  EXPECT_TRUE(Me.Find<InputField>("searchInputField")->IsEditing()) << "one can type at once";
  Me.Type("searchInputField", "ハル");
  EXPECT_EQ(Asked("/character/searchByName"), 0u);
  Use("searchButton");
  EXPECT_EQ(Asked("/character/searchByName"), 1u);
  EXPECT_TRUE(Me.Find("buttonProfile"));

  // Puts the field back into editing, so that the close button is pressed while the user types.
  // One press must do.
  Use("searchInputField");
  Use("NewFriendDialog(Clone)/closeButton");
  Me.WaitUntilGone("searchInputField");
}

TEST_F(FriendListTest, ALateAnswerDoesNotReplaceThatToALaterSearch) {
  Out.AddResident("ハル");
  OpenFriendList(Me);
  Use("newFriendButton");
  // The first search, for a name nobody has, is answered three seconds late. Were its answer taken
  // last, the profile button would be gone.
  Town().Script().Once("/character/searchByName", CityScript::Late(3));
  Use("searchInputField");
  Me.Type("searchInputField", "nobody");
  Me.Tap("searchButton");
  // Until both answers are there.
  SearchFor(Me, "ハル");
  EXPECT_EQ(Asked("/character/searchByName"), 2u);
  EXPECT_TRUE(Me.Find("buttonProfile"));
}

TEST_F(FriendListTest, TheSearchButtonLooksAgainForTheSameName) {
  OpenFriendList(Me);
  Use("newFriendButton");
  SearchFor(Me, "ハル");
  EXPECT_TRUE(Me.Find("userNotFoundText"));
  Out.AddResident("ハル");
  Me.Step(1);  // A press that follows at once belongs to the search before.
  Me.Tap("searchButton");
  EXPECT_SOON(Me, Me.Find("buttonProfile"));
}

TEST_F(FriendListTest, TheScreenIsDimmedOnlyWhileTheCityIsSlow) {
  // Opens the list and follows the shield step by step until it is gone, returning the highest
  // opacity seen. The shield blocks presses the whole time, so a result of 0 means it was there
  // but could not be seen.
  const auto dimmed = [&] {
    OpenMenu(Me, "SideMenuFriendButton");
    Me.WaitFor("shieldObject");
    float most = 0;
    for (; Me.Find("shieldObject"); Me.Step()) {
      EXPECT_FALSE(Me.CanPress("newFriendButton"));
      most = std::max(most, Me.Find<CanvasGroup>("shieldObject")->Alpha);
    }
    AwaitRest(Me);
    // To the menu, and out of it.
    for (int i = 0; i < 2; ++i) {
      Me.PressBack();
      AwaitRest(Me);
    }
    return most;
  };
  Town().Script().Once("/contact/pendingRequestList", CityScript::Late(2));
  EXPECT_EQ(dimmed(), 0.5f);
  EXPECT_EQ(dimmed(), 0);
}

TEST_F(FriendListTest, TheSearchFindsOthersAndMarksFriends) {
  Friend("ミオの友");
  Out.AddResident("ミオン");
  OpenFriendList(Me);
  Use("newFriendButton");
  EXPECT_FALSE(Me.Find("results") || Me.Find("userNotFoundText"));

  SearchFor(Me, "ミオ");
  const auto& rows = Me.Find<LoopList<UserScrollItemNewFollow>>("userScroll")->Rows();
  // Stops the test if the rows are not these two, as the next lines reach into them by index.
  ASSERT_EQ(NamesIn<UserScrollItemNewFollow>("userScroll"), (Names{"ミオの友", "ミオン"}));
  EXPECT_TRUE(rows[0].Data.IsFriend());
  EXPECT_FALSE(rows[1].Data.IsFriend());
  // An empty search leaves the results as they are and asks the city nothing. Closing a profile
  // that was opened from them does ask again, which makes the second request.
  SearchFor(Me, "");
  EXPECT_TRUE(Me.Find("results"));
  EXPECT_EQ(Asked("/character/searchByName"), 1u);

  Use("buttonProfile");
  Use("UserDialog(Clone)/closeButton");
  EXPECT_EQ(Asked("/character/searchByName"), 2u);

  // The limit is 13 characters as the user sees them. The accented e is the first, the emoji the
  // second, and each digit gives the last figure of its own position, so the text ends at the 3 in
  // thirteenth place.
  SearchFor(Me, "e\u0301😀34567890123456");
  EXPECT_EQ(Me.Find<InputField>("searchInputField")->GetText(), "e\u0301😀34567890123");
  EXPECT_TRUE(Me.Find("userNotFoundText"));
  EXPECT_FALSE(Me.Find("results"));
  ExpectGoodLayout("search");

  // Made while the search covers the list, so the new count shows that closing the dialog loads
  // the list again.
  Friend("meanwhile");
  Use("NewFriendDialog(Clone)/closeButton");
  EXPECT_EQ(Count(), "フレンド 2/1000");
}

TEST_F(FriendListTest, TheTabsCountWhatTheSearchHasChanged) {
  AskedBy("ハル");
  Out.AddResident("ミオ");
  OpenFriendList(Me);
  EXPECT_EQ(Me.TextOf("approvalBadge"), "1");
  Use("newFriendButton");
  // The same button does two things: "ハル" has already asked and becomes a friend, which clears the
  // approval badge, while "ミオ" has not and is sent a request, which the request badge counts.
  for (const char* name : {"ハル", "ミオ"}) {
    SearchFor(Me, name);
    Use("buttonProfile");
    Use("registFriendButton");
    Use("okButton");
  }
  Use("NewFriendDialog(Clone)/closeButton");
  EXPECT_EQ(Count(), "フレンド 1/1000");
  EXPECT_EQ(Me.TextOf("requestBadge"), "1");
  EXPECT_FALSE(Me.Find("approvalBadge"));
}

TEST_F(FriendListTest, TheTabsCountWhatComesWhileAProfileIsRead) {
  Friend("ハル");
  OpenFriendList(Me);
  Use("buttonSelfPanel");
  // Both the request and its notice come while the profile covers the list. The badge must not be
  // lost when the profile closes.
  AskedBy("リク");
  Me.In([] {
    Platform::Current().Device().Push->Receive(
        {.Data = {{"kind", "FriendRequest"}, {"name", "リク"}}});
  });
  AwaitRest(Me);
  Use("UserDialog(Clone)/closeButton");
  ASSERT_TRUE(Me.Find("approvalBadge"));
  EXPECT_EQ(Me.TextOf("approvalBadge"), "1");
}

}  // namespace

}  // namespace Zorvan
