/*
 * Drives the profile dialog, and the lists, reports and maps around it, from the screen of a
 * signed-in visitor against a city whose answers and database the tests can change. A test usually
 * prepares the other person in the city, opens her profile, presses controls by name and compares
 * the visible buttons or message. It then checks the database or the number of requests where the
 * screen alone would not prove the effect. Scripted answers are used up one by one, so they must
 * be queued just before the press that asks for them. The meeting tests at the end use two apps in
 * one place.
 */
#include "app/api/ops/contact/ContactApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "app/core/MainSystem.h"
#include "app/realtime/panels/ChatLines.h"
#include "app/social/SocialTexts.h"
#include "app/social/profile/UserDialog.h"
#include "app/social/profile/UserDialogSNSItem.h"
#include "app/social/profile/UserListDialog.h"
#include "app/social/profile/UserReportDialog.h"
#include "app/social/unused/UserLiveDialog.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/user/UserSettings.h"
#include "app/world/maps/FullMapView.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/store/Database.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RawImage.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/support/BlindTap.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/LayoutCheck.h"
#include "tests/support/Soon.h"
#include "tour/Cast.h"
#include "tour/ProfileSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

using Strings = std::vector<std::string>;

// Mio's app stays at its title. The other one exists only in the city; her name is a tag.
class UserDialogTest : public PlaceTest {
 protected:
  using PlaceTest::PlaceTest;

  void Sql(const std::string& change) {
    Town().Edit([&](Database& db) { db.Run(change); });
  }
  // The number is read as soon as Edit returns, so this relies on Edit running the callback before
  // that.
  std::int64_t Number(const std::string& query) {
    std::int64_t number = 0;
    Town().Edit([&](Database& db) { number = db.Number(query); });
    return number;
  }
  void MakeHerPerformer() { Out.MakePerformer(Her); }
  // The values go into the statement as they are, so a name or address with a single quote would
  // break it.
  void AddHerLink(const std::string& name, const std::string& url = "https://a.example") {
    Sql("INSERT INTO external_links (character_id, name, url, created_at) VALUES ('" +
        Her.CharacterId + "', '" + name + "', '" + url + "', 0)");
  }

  // Without a character in the argument this opens her profile. It waits for a profile to appear,
  // so tests in which none should appear call UserDialog directly.
  void Open(UserDialog::Argument argument = {}) {
    if (argument.CharacterId.empty()) argument.CharacterId = Her.CharacterId;
    UserDialog::Open(argument);
    WaitForProfile(Me);
  }
  void Do(const std::string& control) {
    Me.Tap(control);
    AwaitRest(Me);
  }
  void Close() { Do("canvasGroup/closeButton"); }
  static bool IsOpen() { return MainSystem::Instance()->Dialog->IsOpenDialog(); }
  // Gives the names of the visible buttons, joined by blanks, in the order of this list and not of
  // the screen. A friend with a present button and a room to join gives "notFriend present
  // joinRoom". A new button must be added here, or the comparisons will not notice it.
  std::string Buttons() {
    std::string shown;
    for (const std::string name :
         {"registFriend", "notFriend", "present", "gift", "joinRoom", "checkLocation",
          "registerFun", "funPushOn", "funPushOff", "funPushOffAll", "mute"}) {
      if (Me.Find(name + "Button")) shown += (shown.empty() ? "" : " ") + name;
    }
    return shown;
  }
  std::string Message() { return Me.Find<Text>("messageText")->GetText(); }
  bool IsNotified() { return UserSettings::Current().GetEnabledNotification(Her.UserId); }

  Visitor& Me = Out.SignIn();
  // The size tag in her name would blow up a message that inserted it raw. The tests therefore
  // compare messages with the Plain form of the name.
  const Resident Her = Out.AddResident("<size=999>ハナ");
};

TEST_F(UserDialogTest, TheButtonsFollowWhoSheIsAndHowTheProfileWasOpened) {
  Open();
  EXPECT_EQ(Buttons(), "registFriend");
  EXPECT_EQ(Me.TextOf("userTokenText"), "ID: " + Her.UserId);
  EXPECT_TRUE(Me.Find("offlineIconParent"));
  for (const char* part : {"onlineIconParent", "numberOfFollowers", "wornBadge", "inLiveIcon"}) {
    EXPECT_FALSE(Me.Find(part)) << part;
  }
  Me.PressBack();
  AwaitRest(Me);
  EXPECT_FALSE(IsOpen());

  Out.MakeFriends(Me, Her);
  Open({.IsDisplayPresentBtn = true, .MyroomJoinableRoom = MyroomJoinableRoom()});
  EXPECT_EQ(Buttons(), "notFriend present joinRoom");
  Close();

  MakeHerPerformer();
  // Streaming adds the way to her location and changes nothing else in the row of buttons.
  for (const bool isStreaming : {false, true}) {
    Open({.UserDialogType = UserDialogType::Liver,
          .IsDisplayPresentBtn = true,
          .Liver = LiverListRow{.IsStreaming = isStreaming}});
    EXPECT_EQ(Buttons(),
              isStreaming ? "present gift checkLocation registerFun" : "present gift registerFun");
    Close();
  }

  Out.MakePerformer(Me);
  WearBadge(Town(), Me, 7101);
  // The own id is given here, as Open would otherwise fill in hers.
  Open({.CharacterId = Me.CharacterId});
  EXPECT_EQ(Buttons(), "registFriend");
  EXPECT_TRUE(Me.Find("onlineIconParent"));
  EXPECT_EQ(Me.TextOf("wornBadge/badgeNameText"), "はじめの一歩");
}

TEST_F(UserDialogTest, NoFailureLeavesAnUnseenDialogBehind) {
  // The profile cannot load, so an error dialog takes its place. Once that is confirmed, the
  // awaited task must be over too, or its caller would wait forever.
  const auto unknown = UserDialog::OpenAsync({.CharacterId = "nobody"});
  Do("okButton");
  EXPECT_FALSE(unknown.IsPending());
  EXPECT_FALSE(IsOpen());

  // These two come without any error dialog.
  Town().Script().Once("/character/checkIsLiver",
                       CityScript::Status(200, R"({"responseCode":0,"characters":[]})"));
  UserDialog::Open({.CharacterId = Her.CharacterId});
  EXPECT_SOON(Me, !IsOpen());
  // The answer is well formed but holds no profile. The dialog must be gone, with one failure
  // recorded.
  Town().Script().Once("/character/getProfileDetail",
                       CityScript::Json(CharacterGetProfileDetailResponse()));
  UserDialog::Open({.CharacterId = Her.CharacterId});
  Me.Step(1);
  EXPECT_FALSE(IsOpen());
  // Taking the failures out empties the list, so the next check counts from zero again.
  EXPECT_EQ(std::exchange(Me.Failures, {}).size(), 1u);

  MakeHerPerformer();
  // An unreadable performer answer must not cost the whole profile: it still opens and can still
  // be followed, and the failure is recorded once.
  Town().Script().Once("/liver/get", CityScript::Status(200, "{no answer"));
  Open();
  EXPECT_EQ(Buttons(), "registFriend registerFun");
  EXPECT_EQ(std::exchange(Me.Failures, {}).size(), 1u);
  Close();
  // One billion followers is one more than nine digits can show, so the text stops at 999,999,999.
  Town().Script().Once("/liver/get", CityScript::Json(LiverGetResponse{
                                         {}, LiverDetail{.Followers = 1'000'000'000}}));
  Open();
  EXPECT_NE(Me.TextOf("numberOfFollowers").find("999,999,999"), std::string::npos);
}

TEST_F(UserDialogTest, AFriendRequestAndAPartingEndInAMessageThatClosesTheProfile) {
  // Makes one complete request from a fresh profile and returns the message it ended in.
  // Confirming that message must close the profile as well, whether the request succeeded or not.
  const auto ask = [&] {
    Open();
    Do("registFriendButton");
    const std::string message = Message();
    Do("okButton");
    EXPECT_FALSE(IsOpen());
    return message;
  };
  EXPECT_EQ(ask(), Texts::FriendRequestSentText());
  // The city kept the first request, so the same press now gets another answer. The two calls must
  // stay in this order.
  EXPECT_EQ(ask(), Texts::AlreadySentAFriendRequestText());
  using enum ContactRequestResponseCode;
  for (const auto& [code, text] :
       {std::pair(FRIEND_MAX_EXCEED, Texts::OpponentFriendRestrictionsText()),
        {EXISTED_FRIENDSHIP, Texts::AlreadyFriendsText()},
        {FRIEND_REQUEST_MAX_EXCEED, Texts::FriendLimitUnableToSendRequestText()},
        {TARGET_NOT_FOUND, Texts::FriendRequestFailedText()}}) {
    // Each code is answered once in place of the city, so no friendship or limit has to be built
    // up for it.
    Town().Script().Once("/contact/request", CityScript::Json(ContactRequestResponse{code}));
    EXPECT_EQ(ask(), text);
  }

  // She has asked first.
  Town().Script().Once("/contact/request", CityScript::Json(ContactRequestResponse{
                                               .Status = EnumContactStatus::FRIEND}));
  EXPECT_EQ(ask(), Texts::WeBecameFriendsText());

  Out.MakeFriends(Me, Her);
  Open();
  Do("notFriendButton");
  EXPECT_TRUE(Message().starts_with(Plain("<size=999>ハナ")));
  Do("cancelButton");
  // Cancelling the question must not have sent anything.
  EXPECT_EQ(Asked("/contact/delete"), 0u);
  Town().Script().Once("/contact/delete", CityScript::Json(ContactDeleteResponse()));
  // The first round meets the empty answer queued above and reports a failure; the second reaches
  // the city and removes the friend. Cancelling left the profile open for the first round, while
  // the second has to open it again.
  for (const std::string& text : {Texts::UnFriendingFailedText(), Texts::RemovedTheFriendText()}) {
    if (!IsOpen()) Open();
    Do("notFriendButton");
    Do("okButton");
    EXPECT_EQ(Message(), text);
    Do("okButton");
    EXPECT_FALSE(IsOpen());
  }
  EXPECT_EQ(Number("SELECT count(*) FROM friends"), 0);
}

TEST_F(UserDialogTest, ASecondPressOnASlowLineAsksNothingMore) {
  Open();
  // The answer takes 2 and the two presses are over after 1, so the second press falls into the
  // wait.
  Town().Script().Once("/contact/request", CityScript::Late(2));
  for (int press = 0; press < 2; ++press) {
    BlindTap(Me, "registFriendButton");
    Me.Step(0.5);
  }
  const auto dialogs = Me.In([] { return MainSystem::Instance()->Dialog->TopLayer(); });
  // The loading sign must be sorted above the topmost dialog, or it would be hidden behind the
  // profile.
  EXPECT_GT(Me.Find("loadingObject")->Get<Canvas>()->SortOrder, dialogs) << "seen waiting";
  // Going back during the wait must not drop the request: its message still appears, and only one
  // request was made.
  Me.PressBack();
  Me.WaitFor("messageText");
  EXPECT_EQ(Message(), Texts::FriendRequestSentText());
  EXPECT_EQ(Asked("/contact/request"), 1u);
  Do("okButton");
  EXPECT_FALSE(IsOpen());
}

TEST_F(UserDialogTest, APictureThatComesAfterATurnFitsTheTurnedProfile) {
  // The row only makes the file name known to the city. The bytes that reach the app are those of
  // the scripted PNG below.
  Sql("INSERT INTO pictures (character_id, bytes, name) VALUES ('" + Her.CharacterId +
      "', x'00', 'cover.png')");
  Sql("UPDATE characters SET header = 'cover.png'");
  // The delay of 3 lets the screen turn before the picture arrives, so its size has to be worked
  // out from the turned layout and not from the one in which it was requested.
  Town().Script().Once("/pictures/cover.png",
                       {HttpResponse::Answer(200, Texture(209, 100).EncodePng()), 3});
  Open();
  Turn(Me);
  const auto* picture = Me.Find<RawImage>("headerImage");
  Me.Until([&] { return picture->GetTexture() != nullptr; }, "the picture");
  EXPECT_FLOAT_EQ(picture->Rect()->Width(), RectTransform::Of(Me.Find("cover"))->Width());
}

TEST_F(UserDialogTest, AFanChoosesHerNotificationsAndLeavesAgain) {
  // Opens the wheel behind a button and picks an entry: 0 switches notifications on, 1 switches
  // them off and 2 stops following her.
  const auto choose = [&](const char* button, int entry) {
    Me.Tap(button);
    ChooseOnWheel(Me, entry);
    AwaitRest(Me);
  };
  MakeHerPerformer();
  Open();
  Do("registerFunButton");
  EXPECT_EQ(Buttons(), "registFriend funPushOn");
  // The count stands between two tags, so looking for >1< finds exactly 1 and not 10 or 21.
  EXPECT_NE(Me.TextOf("numberOfFollowers").find(">1<"), std::string::npos);
  EXPECT_TRUE(IsNotified());
  choose("funPushOnButton", 0);
  // Following her has already made this one call. Choosing "on" again while it is on must not make
  // a second.
  EXPECT_EQ(Asked("/liver/fan/notification/on"), 1u);
  choose("funPushOnButton", 1);
  EXPECT_TRUE(Message().starts_with(Plain("<size=999>ハナ")));
  Do("okButton");
  EXPECT_EQ(Buttons(), "registFriend funPushOff");
  EXPECT_FALSE(IsNotified());
  EXPECT_EQ(Number("SELECT count(*) FROM fans WHERE NOT is_notified"), 1);
  Close();

  // Switched on from another device, while this one shows no banners at all.
  Sql("UPDATE fans SET is_notified = 1");
  // Her own notifications are on in the city, but the kinds allowed on this device leave them
  // without effect. The button therefore differs from the plain "on" one.
  UserSettings::Current().InAppNotificationAllowable.Set(InAppNotificationKind::EquipSoundEnd);
  Open();
  EXPECT_TRUE(IsNotified());
  EXPECT_EQ(Buttons(), "registFriend funPushOffAll");
  choose("funPushOffAllButton", 1);
  Do("okButton");
  // Switching on succeeds for her alone, so the message has to add that the settings still hold
  // everything back.
  choose("funPushOffAllButton", 0);
  EXPECT_TRUE(Me.IsTextShown("設定で通知がオフ")) << "nothing would tell her";
  Do("okButton");
  choose("funPushOffAllButton", 2);
  EXPECT_EQ(Buttons(), "registFriend registerFun");
  EXPECT_NE(Me.TextOf("numberOfFollowers").find(">0<"), std::string::npos);
  EXPECT_EQ(Number("SELECT count(*) FROM fans"), 0);
}

TEST_F(UserDialogTest, TheButtonsTellWhatTookEffectWhenTheSecondCallIsRefused) {
  MakeHerPerformer();
  Open();
  // Following takes two calls, first the following itself and then the notifications. With the
  // second refused she is followed but silent, and the button must say so.
  Town().Script().Once("/liver/fan/notification/on",
                       CityScript::Status(200, R"({"responseCode":15702})"));
  Do("registerFunButton");
  Do("okButton");
  EXPECT_EQ(Buttons(), "registFriend funPushOff");

  Me.Tap("funPushOffButton");
  ChooseOnWheel(Me, 0);
  Do("okButton");
  // Leaving switches the notifications off before it ends the following. When the second step is
  // refused, the first one stands: the button shows "off" and the row in fans remains.
  Town().Script().Once("/liver/fan/unset", CityScript::Status(200, R"({"responseCode":15701})"));
  Me.Tap("funPushOnButton");
  ChooseOnWheel(Me, 2);
  Do("okButton");
  EXPECT_EQ(Buttons(), "registFriend funPushOff");
  EXPECT_EQ(Number("SELECT count(*) FROM fans"), 1);
}

TEST_F(UserDialogTest, ALinkAsksFirstAndOpensOnlyWebAddresses) {
  // Only the last address may reach the browser. Its capital letters check that the scheme is
  // compared without regard to case.
  const Strings addresses{"file:///etc/passwd", "kelmor://open?invite=x", "HTTPS://a.example/?q=1"};
  for (const std::string& url : addresses) AddHerLink("<b>a", url);
  Open();
  const auto& opened = Platform::Current().Device().Browser->Opened;
  for (UserDialogSNSItem* item : Me.Find("externalLinkUI")->AllInChildren<UserDialogSNSItem>()) {
    for (const char* answer : {"cancelButton", "okButton"}) {
      // This runs before each press, so it covers the answers given so far. It holds up to the
      // last "ok" because the one web address is the last link.
      EXPECT_EQ(opened, Strings());
      Me.Press(item->Owner()->FindDescendant("linkButton"));
      Do(answer);
    }
  }
  EXPECT_EQ(opened, Strings{addresses.back()});
  EXPECT_TRUE(IsOpen());
}

TEST_F(UserDialogTest, OnlyAHashTagThatTheOpenerTakesClosesTheProfile) {
  Out.WriteProfile(Her, "#うた <link=\"x\">ここ</link>");
  Strings tags;
  // The return value tells whether the opener takes the tag. The first press gets false and leaves
  // the profile open, the second gets true and closes it.
  Open({.onClickHashTag = [&](const std::string& tag) {
    tags.push_back(tag);
    return tags.size() == 2;
  }});
  Text* text = Me.Find<Text>("descriptionText");
  const Rect place = text->Rect()->WorldRect();
  // Walks along the middle of the text in steps of 10. The link that she typed into her profile
  // herself must not become one; only the hash tag may.
  for (float x = place.X; x < place.MaxX(); x += 10) {
    const std::string* link = text->LinkAt({x, place.Center().Y});
    EXPECT_TRUE(!link || *link == "#うた");
  }
  const auto press = [&](Key key) {
    Input::Current().FeedKey(key, true);
    Input::Current().FeedKey(key, false);
    Me.Step();
  };
  // The first round presses the tag with the pointer, the second reaches it with the keyboard, so
  // both ways are checked along with both answers.
  for (const bool staysOpen : {true, false}) {
    if (staysOpen) {
      Me.TapAt({place.X + 40, place.Center().Y});
    } else {
      const auto isThere = [&] { return EventSystem::Current().Selected() == text->Owner(); };
      // Tab is pressed until the text is selected, at most 40 times, so that a text out of reach
      // fails the test instead of hanging it.
      for (int i = 0; i < 40 && !isThere(); ++i) press(Key::Tab);
      press(Key::Enter);
    }
    Me.Step(1);
    EXPECT_EQ(IsOpen(), staysOpen);
  }
  EXPECT_EQ(tags, (Strings{"#うた", "#うた"}));
}

TEST_F(UserDialogTest, TheFullestProfileFitsUprightAndTurnedInBothLanguages) {
  MakeHerPerformer();
  std::string profile;
  for (int line = 0; line < 10; ++line) profile += "あいうえおかきくけ\n";
  Sql("UPDATE characters SET name = 'ああああああああああああ', profile = '" + profile + "'");
  const Strings names{"あいうえおかきくけこさしすせそ", "a", "b", "Channel", "ライブの予定", "c"};
  for (const std::string& name : names) AddHerLink(name);
  for (const auto language : {SystemLanguage::Japanese, SystemLanguage::English}) {
    UserSettings::Current().UserLanguageSetting.Set(language);
    // The turn at the end of each round brings up the other layout. Two rounds make a full circle,
    // so the second language starts upright again.
    for (const char* key : {"UserDialog(Clone)", "LandscapeUserDialog(Clone)"}) {
      Open({.IsDisplayPresentBtn = true, .MyroomJoinableRoom = MyroomJoinableRoom()});
      ASSERT_TRUE(Me.Find(key));
      ExpectGoodLayout(key);
      EXPECT_TRUE(Me.CanPress("giftButton"));
      SceneObject* links = Me.Find("externalLinkUI");
      Strings shown;
      for (UserDialogSNSItem* item : links->AllInChildren<UserDialogSNSItem>()) {
        shown.push_back(item->Owner()->FindDescendant("snsNameText")->Get<Text>()->GetText());
        // One unit of tolerance allows for rounding in the layout.
        EXPECT_LE(RectTransform::Of(item->Owner())->WorldRect().MaxX(),
                  RectTransform::Of(links)->WorldRect().MaxX() + 1);
      }
      EXPECT_EQ(shown, names);
      // Fewer direct children than links means that short names share a line instead of each
      // taking one.
      EXPECT_LT(links->Children().size(), names.size());
      Close();
      Turn(Me);
    }
  }
}

TEST_F(UserDialogTest, TheWayToAPerformerIsShownOnlyWhereSheHasAPlace) {
  MakeHerPerformer();
  Me.GoTo(TestPlace);
  Open({.UserDialogType = UserDialogType::Liver, .Liver = LiverListRow{.IsStreaming = true}});
  const auto hasMap = [&] { return Me.GetApp().Scenes().FindFirst<FullMapView>() != nullptr; };
  // First she is a performer without a place, then the city refuses to give her data at all. Both
  // must end in the same message and open no map.
  for (const bool isPerformer : {true, false}) {
    if (!isPerformer)
      Town().Script().Once("/liver/get", CityScript::Status(200, R"({"responseCode":15701})"));
    Do("checkLocationButton");
    EXPECT_FALSE(hasMap());
    EXPECT_TRUE(Me.IsTextShown("準備中"));
    Do("okButton");
  }

  Out.HoldStudio(Her, 1, 101);
  Do("checkLocationButton");
  Me.Until(hasMap, "the map", 10);
  AwaitRest(Me);
  EXPECT_TRUE(IsOpen());
  EXPECT_TRUE(Me.CanPress("startNaviButton"));
  // The profile stays open under the map, but its controls must not be reachable through it.
  EXPECT_FALSE(Me.CanPress("checkLocationButton"));
  // What opens later is not lost under the map.
  OkCancelDialog::Open({.Message = "a"});
  Do("okButton");
  EXPECT_TRUE(Me.CanPress("startNaviButton"));
  Me.PressBack();
  EXPECT_SOON(Me, !hasMap());
}

TEST_F(UserDialogTest, AFullListCanBeClosedOnATurnedScreen) {
  Turn(Me);
  const auto list = UserListDialog::OpenAsync({std::vector<Global::UserData>(20)});
  AwaitRest(Me);
  ExpectGoodLayout("list");
  Do("LandscapeUserListDialog(Clone)/closeButton");
  EXPECT_FALSE(list.IsPending());
}

TEST_F(UserDialogTest, TheListAndTheChoiceStayBelowTheProfileThatTheyOpen) {
  const Global::UserData her{.CharacterId = Her.CharacterId, .UserName = "ハナ"};
  Strings selected;
  const auto list = UserListDialog::OpenAsync(
      {{her, {.CharacterId = "b"}, {.CharacterId = "c"}},
       [&](const Global::UserData& user) { selected.push_back(user.CharacterId); }});
  // Each entry has such a button; the list of selected ids below shows that the first one, hers,
  // was pressed.
  Do("buttonProfile");
  EXPECT_EQ(Me.TextOf("userTokenText"), "ID: " + Her.UserId);
  Close();
  EXPECT_EQ(selected, Strings{Her.CharacterId});
  EXPECT_EQ(Me.TextOf("countText"), "参加者 (3)");
  Do("UserListDialog(Clone)/closeButton");
  EXPECT_FALSE(list.IsPending());

  const auto choice = UserLiveDialog::OpenAsync({{.Data = her}});
  Do("profileButton");
  EXPECT_EQ(Me.TextOf("userTokenText"), "ID: " + Her.UserId);
  Close();
  // Looking at the profile is not an answer, so the choice must still be waiting after the profile
  // closes.
  EXPECT_TRUE(choice.IsPending());
}

// Starts the app with changed master data: nothing can be given as a present, the gifts closed in
// 2001, and the list of report categories has a gap in it.
class OddMasterDataTest : public UserDialogTest {
 protected:
  OddMasterDataTest()
      : UserDialogTest([](AllMasterdata& master) {
          master.MasterPresentableItems.Edit().clear();
          for (auto& gift : master.MasterLiverGifts.Edit()) {
            gift.ExpirationSpan = 1;
            gift.CloseDate = DateTime(2001, 1, 1);
          }
          for (auto& text : master.MasterStringTables.Edit()) {
            if (text.CodeName == "UserReportList") text.Japanese = "a,Spam,,d";
          }
        }) {}
};

TEST_F(OddMasterDataTest, NothingIsGivenOutOfSeasonOrByARestrictedUser) {
  MakeHerPerformer();
  Open({.IsDisplayPresentBtn = true});
  Do("giftButton");
  EXPECT_FALSE(Me.Find("okButton"));
  Do("presentButton");
  EXPECT_EQ(Message(), "いまゆずれるアイテムはありません。");
  Do("okButton");
  // A restricted user is refused at the button itself, with another message than the empty list
  // gave before.
  SignedIn::User().IsMute.Set(true);
  for (const char* button : {"presentButton", "giftButton"}) {
    Do(button);
    EXPECT_TRUE(Me.IsTextShown("制限させて"));
    Do("okButton");
  }
  EXPECT_TRUE(IsOpen());
}

TEST_F(OddMasterDataTest, AReportIsComposedOfTheChosenCategoryAndTheDetails) {
  const Ref<UserReportDialog> report = UserReportDialog::Open({"abc"});
  AwaitRest(Me);
  auto* categories = Me.Find<Dropdown>("reportDropDown");
  // The text "a,Spam,,d" gives four options, as the gap between the commas counts as an empty one.
  // Dropping it would shift the options behind it.
  ASSERT_EQ(categories->Options().size(), 4u);
  EXPECT_EQ(categories->Options()[2].Text, "");
  categories->SetValue(1);
  Me.Type("detailField", "Hi");
  EXPECT_EQ(report->MakeReportMessage(), R"(target: "abc"category: "Spam"message: "Hi")");
}

using ProfileMeetingTest = MeetingTest;

TEST_F(ProfileMeetingTest, APerformerReadsAboutAVisitorAndMutesHimInHerPlace) {
  Visitor& singer = Arrive({.IsPerformer = true});
  Visitor& riku = Out.SignIn(Riku);
  for (int visit = 1; visit <= 3; ++visit)
    Out.AddVisit(singer, riku, DateTime(2026, 3, 20, 4, 0, visit, 0, DateTime::Kind::Utc));
  riku.GoTo(TestPlace);
  singer.StandAt({0, 0, 0});
  riku.StandAt({1, 0, 2});
  WaitToSee(singer, riku);
  const auto tapOnHim = [&] {
    // He stands at (1, 0, 2), so this point one unit above the ground hits his body and not the
    // floor at his feet.
    singer.TapInWorld(Vector3(1, 1, 2));
    WaitForProfile(singer);
  };
  tapOnHim();
  // Being a performer is not enough to mute him; the button comes once she holds the room, which
  // happens further down.
  EXPECT_FALSE(singer.Find("muteButton"));
  EXPECT_EQ(singer.TextOf("lastVisitedAt"), "2026/03/20");
  EXPECT_EQ(singer.TextOf("visitCount"), "3");
  EXPECT_EQ(singer.TextOf("purchaseTotalAmount"), "0");
  singer.Tap("canvasGroup/closeButton");

  Out.HoldRoom(singer, TestPlace);
  singer.Step(1);
  tapOnHim();

  // The two answers are used in this order: the first attempt is refused, the second succeeds
  // after a delay of 3.
  Town().Script().Once("/liver/mute/set", CityScript::Status(200, R"({"responseCode":15801})"));
  Town().Script().Once("/liver/mute/set", CityScript::Late(3));
  // The first "ok" confirms the question and is refused, the second closes the error, and the
  // third confirms the new attempt. He must still count as not muted before each of these presses.
  for (const char* control : {"muteButton", "okButton", "okButton", "muteButton", "okButton"}) {
    EXPECT_FALSE(Known(singer, riku)->IsMute());
    singer.Tap(control);
    singer.Step(1);
  }
  // The profile is closed before the city has answered.
  singer.PressBack();
  // The profile has gone while the answer is still on its way, so he is not muted yet. The mute
  // has to arrive without the dialog that asked for it.
  EXPECT_SOON(singer, !(singer.Find("muteButton") || Known(singer, riku)->IsMute()));
  singer.Step(4);
  ASSERT_TRUE(Known(singer, riku));
  EXPECT_TRUE(Known(singer, riku)->IsMute());
  // His own app has to learn of it too, as that is where his actions are restricted.
  EXPECT_TRUE(riku.In([] { return SignedIn::User().IsMute.Value(); }));
}

TEST_F(ProfileMeetingTest, WhoeverIsBotheredReportsItWithATapOnThePerson) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive(Riku);
  mio.StandAt({0, 0, 0});
  riku.StandAt({1, 0, 2});
  WaitToSee(mio, riku);
  riku.In([] { ChatLines::Send("ばーか"); });
  const ExpectedLog log("was reported");
  OpenProfile(mio, riku);
  mio.Tap("reportUserButton");
  mio.Type("detailField", "ついてきます");
  Town().Script().Once("/inquiry/report", CityScript::Status(200, R"({"responseCode":9202})"));
  // The refused report leaves the dialog open with its text, so after the error is confirmed the
  // same report can be sent again without typing.
  for (const char* control : {"reportButton", "okButton", "reportButton"}) {
    mio.Tap(control);
    AwaitRest(mio);
  }
  EXPECT_TRUE(mio.IsTextShown("通報しました"));
  mio.Tap("okButton");
  AwaitRest(mio);
  EXPECT_FALSE(mio.Find("detailField"));

  std::optional<DatabaseRow> kept;
  Town().Edit([&](Database& db) { kept = db.First("SELECT * FROM reports"); });
  ASSERT_TRUE(kept);
  const DatabaseRow& report = *kept;
  EXPECT_EQ(report.Text("user_id"), riku.UserId);
  EXPECT_EQ(report.Text("name"), "リク");
  EXPECT_EQ(report.Text("by_user_id"), mio.UserId);
  EXPECT_EQ(report.Text("chat"), "ばーか\n");
  // No category was chosen, so the report carries the one that was preselected.
  EXPECT_NE(report.Text("text").find("いやがらせ"), std::string::npos);
  EXPECT_NE(report.Text("text").find("ついてきます"), std::string::npos);
  EXPECT_NE(report.Text("place").find(std::to_string(TestPlace)), std::string::npos);
}

}  // namespace

}  // namespace Zorvan
