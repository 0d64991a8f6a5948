/*
 * Takes a performer through going live in a test place and checks that the app and the city agree.
 * Her state is read in three places: the toggle on the screen, the flag in the user settings and
 * the open rows of the city's streams table. The switch works only while she holds a room, so one
 * is taken first. Trouble is staged by editing the city's database, scripting a single answer or
 * moving the clock, and the app is then stepped until it notices. Further tests cover the signs,
 * the list of performers and the room menu.
 */
#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/api/ops/liver/LiverStreamRecords.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/live/areas/LiveSettingUtil.h"
#include "app/live/menu/LiverInfoView.h"
#include "app/live/signs/SignageLiverListDialog.h"
#include "app/live/signs/SignageRenderer.h"
#include "app/text/UserLanguage.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/SceneNames.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/user/UserSettings.h"
#include "app/world/livers/LiveRoomAreaMoveUtil.h"
#include "app/world/livers/LiverSessionManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/graphics/Texture.h"
#include "engine/http/HandlerHttpClient.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/store/Database.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tests/support/TimeZone.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// One toggle both starts and ends a stream, so what a tap on it does depends on the state that the
// test has reached.
constexpr const char* Switch = "LiveToggle/toggle";

class GoingLiveTest : public PlaceTest {
 protected:
  GoingLiveTest()
      : PlaceTest([](AllMasterdata& master) {
          // Every style shares one scene, so a change of style shows in its id and not in what is
          // loaded.
          for (auto& style : master.MasterStreamRoomSettings.Edit())
            style.AssetId = "area/test.scene";
          // The only sign. The audience test taps it in the world at z = 2.8, so whoever moves the
          // sign has to move that tap as well.
          master.MasterSignages = {{.Id = 1,
                                    .AssetId = "street/live_sign.model",
                                    .AreaId = TestPlace,
                                    .Z = 3000,
                                    .RotationY = 180'000,
                                    .CloseAt = DateTime(2099, 1, 1)}};
        }) {}

  // Asks the city directly and leaves the menu out, for tests that need a room but are not about
  // choosing one.
  void TakeRoom() {
    Yuna.Await([] {
      return NetworkClientLiver::Current().RequestLiverLiveRoomSetAsync({0, 1, 1});
    });
  }
  void GoLive() {
    TakeRoom();
    Yuna.Tap(Switch);
    AwaitRest(Yuna);
  }
  // Counts the open streams of everybody in the city, which is enough here because Yuna is the
  // only one who goes live.
  std::int64_t OpenStreams() {
    std::int64_t count = 0;
    Town().Edit([&](Database& db) {
      count = db.Number("SELECT count(*) FROM streams WHERE ended_at IS NULL");
    });
    return count;
  }
  bool ShowsLive() { return Yuna.Find<Toggle>(Switch)->IsOn(); }
  static bool IsLive() { return UserSettings::Current().IsLiveStreamingState.Value(); }
  // Taps and waits until the screen has settled. Tests use a bare Tap where they want to see
  // something that comes up before that.
  void Do(const std::string& control) {
    Yuna.Tap(control);
    AwaitRest(Yuna);
  }

  // Members are built after the base class, so the masterdata edits above have been handed over by
  // the time she arrives.
  Visitor& Yuna = Arrive({.Name = "ユナ", .IsPerformer = true});
};

TEST_F(GoingLiveTest, TheSwitchShowsWhatTheCitySays) {
  // She holds no room yet, so the city refuses with 15204 and the toggle has to fall back to off.
  Yuna.Tap(Switch);
  Yuna.WaitForText("15204");
  EXPECT_FALSE(ShowsLive());
  Do("okButton");

  GoLive();
  EXPECT_TRUE(ShowsLive() && IsLive());
  EXPECT_EQ(Yuna.TextOf("LiveToggle/timerText").substr(0, 7), "00:00:0");
  // As while she chooses a photo for somebody.
  Yuna.GetApp().SetPaused(true);
  // The timer must count the paused time too: after 30 seconds away and one more it stands at
  // about 31. Comparing seven characters leaves the last digit free, so anything from 30 to 39
  // passes.
  Yuna.Step(30);
  Yuna.GetApp().SetPaused(false);
  Yuna.Step(1);
  EXPECT_EQ(Yuna.TextOf("LiveToggle/timerText").substr(0, 7), "00:00:3");

  // The refusal travels in the body of an answer with status 200. Once covers a single request, so
  // the app must stay live now, and the next tap reaches the city and really ends the stream.
  Town().Script().Once("/liver/stream/end", CityScript::Status(200, R"({"responseCode":15201})"));
  Yuna.Tap(Switch);
  Yuna.WaitForText("15201");
  EXPECT_TRUE(ShowsLive() && IsLive());
  Do("okButton");
  Do(Switch);
  EXPECT_FALSE(ShowsLive());
  EXPECT_FALSE(IsLive());
  EXPECT_FALSE(Yuna.Find("LiveToggle/timerText"));
  EXPECT_EQ(OpenStreams(), 0);
}

// As when her place has run out and she has taken another.
TEST_F(GoingLiveTest, AStreamThatIsOverForTheCityCanBeSwitchedOff) {
  GoLive();
  Town().Edit([](Database& db) { db.Run("UPDATE streams SET ended_at = seen_at"); });
  // The app still believes in the stream. Switching off has to succeed although the city has
  // nothing left to end, and the switch must work again afterwards.
  Do(Switch);
  EXPECT_FALSE(ShowsLive() || IsLive());
  Do(Switch);
  EXPECT_TRUE(ShowsLive() && IsLive());
}

TEST_F(GoingLiveTest, AStreamEndsWithTheWayHomeOrWhenTheAppWasAwayForTooLong) {
  GoLive();
  MainSystem::Instance()->SceneTransition->GoTo(std::string(SceneNames::MyRoom));
  Yuna.WaitForArrival();
  EXPECT_EQ(OpenStreams(), 0);
  EXPECT_FALSE(IsLive());

  Yuna.GoTo(TestPlace);
  // Going home ended the stream but not her hold on the room, so the switch works without taking
  // one again.
  Do(Switch);
  EXPECT_EQ(OpenStreams(), 1);
  // The clock jumps six minutes without the app running through them, as when a phone sleeps. The
  // 61 seconds after it give the app time to ask the city and learn that the session is over.
  Out.SetTime(Out.Now().AddMinutes(6));
  Yuna.Step(61);
  EXPECT_TRUE(Yuna.IsTextShown("セッションが終了したため、LIVEが終了しました。"));
  EXPECT_FALSE(ShowsLive() || IsLive());
  EXPECT_EQ(OpenStreams(), 0);
}

// The zone is an hour ahead of UTC and puts its clock forward on 2 April at 02:00. The stream
// starts at 00:59 UTC, which is 01:59 there, and a minute later the local clock reads 03:00.
// Anything that compared local times would see an hour of silence and end the stream within the
// 130 seconds.
TEST_F(GoingLiveTest, AStreamOutlivesTheHourThatAClockIsPutForward) {
  const TimeZone there("CET-1CEST,J92/2,J300");
  Out.SetTime(DateTime(2026, 4, 2, 0, 59, 0, 0, DateTime::Kind::Utc));
  GoLive();
  Yuna.Step(130);
  EXPECT_TRUE(ShowsLive() && IsLive());
}

TEST_F(GoingLiveTest, AStreamThatTheCityHasEndedIsOverInTheAppToo) {
  // Waits for the app to notice by itself, then closes the message and makes sure that no second
  // one follows.
  const auto expectEnd = [&] {
    Yuna.Until([&] { return !IsLive(); }, "the end", 70);
    EXPECT_FALSE(ShowsLive());
    EXPECT_TRUE(Yuna.IsTextShown("セッションが終了したため、LIVEが終了しました。"));
    Do("okButton");
    EXPECT_FALSE(Yuna.Find("OkCancelDialog(Clone)")) << "she is told once";
  };
  GoLive();
  Yuna.Step(70);
  // One failed answer is no proof that the stream is over, so a minute later she must still be
  // live and undisturbed.
  Town().Script().Once("/liver/get", CityScript::Status(500));
  Yuna.Step(60);
  EXPECT_TRUE(IsLive());
  EXPECT_FALSE(Yuna.Find("OkCancelDialog(Clone)"));
  // By the operator, or from another phone.
  Town().Edit([](Database& db) { db.Run("UPDATE streams SET ended_at = seen_at"); });
  expectEnd();

  // Her place runs out.
  Do(Switch);
  const DateTime end = Out.Now().AddSeconds(90);
  Town().Edit([&](Database& db) { db.Run("UPDATE live_areas SET expires_at = ?", end); });
  // After 80 of the 90 seconds the place is still hers. The wait in expectEnd then allows 70 more,
  // which spans the moment when it runs out.
  Yuna.Step(80);
  EXPECT_TRUE(IsLive());
  expectEnd();
  Town().Edit([&](Database& db) {
    // The city must not count her as seen after her place has run out, even if the app reports
    // later than that.
    EXPECT_LE(db.Number("SELECT max(seen_at) FROM streams"), end.ToUnixMilliseconds());
  });
}

TEST_F(GoingLiveTest, AMenuThatIsOpenAtFiveKnowsThatThePlaceIsGone) {
  TakeRoom();
  LiverInfoView::OpenAsync().Forget();
  Yuna.WaitFor("mapButton");
  Do("liveRoomUseButton");
  Yuna.Step(1);
  // Enter would confirm many a dialog, but this one gives the room up, so it has to stay open
  // until she presses the button herself.
  Yuna.In([] { Input::Current().FeedKey(Key::Enter, true); });
  Yuna.Step(1);
  EXPECT_TRUE(Yuna.CanPress("okButton")) << "no key gives a place up";
  Out.SetCityHour(5);
  Yuna.Step(1);
  EXPECT_FALSE(Yuna.Find("mapButton")) << "at five, not with the next heartbeat";
  // She answers too late.
  Do("okButton");
  EXPECT_TRUE(Yuna.IsTextShown("利用停止完了"));
}

TEST_F(GoingLiveTest, TheAudienceFindsHerOnTheSignAndByHerTags) {
  Visitor& mio = Arrive();
  Yuna.Await([] {
    return NetworkClientCharacter::Current().RequestCharacterSetProfile("ユナ", "毎晩 #ピアノ");
  });
  GoLive();
  // Current() depends on whose app is running, so this is called through mio.In to read the
  // guest's sessions and not Yuna's.
  const auto sessions = [] { return LiverSessionManager::Current().Sessions().size(); };
  mio.Until([&] { return mio.In(sessions) == 1; }, "the live marks", 30);
  mio.StandAt({1.2f, 0, 1.6f});
  mio.Step(1);
  // The list opens in two ways, by key when standing near the sign and by a tap on it in the
  // world. It is closed in between so that the second way is really tested.
  mio.In([] { Input::Current().FeedKey(Key::F, true); });
  mio.Tap("SignageLiverListDialog(Clone)/closeButton");
  AwaitRest(mio);
  mio.TapInWorld({0, 1.4f, 2.8f});
  mio.WaitFor("SignageLiverListDialog(Clone)");
  AwaitRest(mio);
  EXPECT_EQ(mio.TextOf("characterName"), "ユナ");
  EXPECT_TRUE(mio.Find("liverIconsScrollRect/inLiveIcon"));
  mio.Tap("tagsScrollRect/tagText");
  AwaitRest(mio);
  EXPECT_EQ(mio.TextOf("liverIconsScrollRect/nameText"), "ユナ");
  // No performer matches this text, so the search has to end in the message for an empty list.
  mio.Type("searchInputField", "だれか");
  mio.In([] { Input::Current().FeedKey(Key::Enter, true); });
  mio.WaitForText("現在、配信は実施されておりません。");

  // A swipe that the window loses keeps no tap away.
  AwaitRest(mio);
  const Vector2 place =
      RectTransform::Of(mio.Find("liverRecommendListButton"))->WorldRect().Center();
  mio.In([&] { Input::Current().FeedTouch(0, TouchPhase::Began, place); });
  mio.Step();
  mio.In([&] { Input::Current().FeedTouch(0, TouchPhase::Moved, place + Vector2{40, 0}); });
  mio.Step();
  // Reset drops the touch without an Ended phase. If the half-finished swipe were remembered, the
  // tap below would be swallowed.
  mio.In([] { Input::Current().Reset(); });
  mio.Frames(2);
  mio.Tap("liverRecommendListButton");
  mio.WaitFor("UserDialog(Clone)");
}

// The camera of the signs rests while their picture stays.
TEST_F(GoingLiveTest, AFaceThatComesLateIsOnTheSignsToo) {
  const std::string face = Texture::White()->EncodePng();
  Town().Edit([&](Database& db) {
    db.Run("INSERT INTO pictures (character_id, name, bytes) VALUES (?, 'face.png', ?)",
           Yuna.CharacterId, face);
    db.Run("UPDATE characters SET icon = 'face.png' WHERE character_id = ?", Yuna.CharacterId);
  });
  GoLive();
  Visitor& mio = Out.SignIn();
  // The delay is set inside the guest's app and before she travels, so it catches the first
  // request for the face. That answer is held back for 8 seconds while all others come at once.
  mio.In([] {
    const auto after = [](double seconds, std::function<void()> job) {
      StartTask([seconds, job = std::move(job)]() -> Task<> {
        co_await Delay(seconds);
        job();
      }).Forget();
    };
    const auto delay = [](const HttpRequest& request) {
      return request.Url.find("face.png") == std::string::npos ? 0 : 8;
    };
    dynamic_cast<HandlerHttpClient&>(Platform::Current().Http()).SetDelay(delay, after);
  });
  mio.GoTo(TestPlace);
  SceneObject* signs = mio.In([] { return MainSystem::Instance()->SignageRenderer->Owner(); });
  const auto isShown = [&] {
    return signs->GetInChildren<PictureSlot>()->State() == PictureState::Shown;
  };
  // Makes sure that the face is still on its way; otherwise the rest would prove nothing about
  // late pictures.
  ASSERT_FALSE(isShown());
  mio.Until(isShown, "the face");
  // The camera has to be on at the moment the face appears, or the signs would keep the picture
  // without it.
  EXPECT_TRUE(signs->GetInChildren<Camera>()->IsEnabled());
}

TEST_F(GoingLiveTest, TheSignsFollowTheLanguageAtOnce) {
  SceneObject* signs = MainSystem::Instance()->SignageRenderer->Owner();
  const auto* words = signs->FindDescendant("thereAreNoLiversCurrentlyStreamingText")->Get<Text>();
  const auto* camera = signs->GetInChildren<Camera>();
  const std::string before = words->GetText();
  // Waits until the camera rests, so that finding it on later can only come from the change of
  // language.
  Yuna.Until([&] { return !camera->IsEnabled(); }, "the picture");
  UserLanguage().Set(SystemLanguage::English);
  // The words change within the call, before any frame has run; the camera gets two frames to
  // follow.
  EXPECT_NE(words->GetText(), before);
  Yuna.Frames(2);
  EXPECT_TRUE(camera->IsEnabled());
}

TEST_F(GoingLiveTest, BackLeadsFromTheOrderToTheList) {
  SignageLiverListDialog::Open();
  Do("sortButton");
  // Back closes just the topmost dialog, so the list beneath must still be there and take presses.
  Yuna.PressBack();
  AwaitRest(Yuna);
  EXPECT_FALSE(Yuna.Find("SortSelector(Clone)"));
  EXPECT_TRUE(Yuna.CanPress("SignageLiverListDialog(Clone)/sortButton"));
}

TEST_F(GoingLiveTest, TheListGoesOnWithWhatWasAskedFor) {
  std::vector<LiverListRow> page;
  // A full page of 100 rows makes the list expect more, and the next request must start at offset
  // 100.
  for (int i = 0; i < 100; ++i)
    page.push_back({.CharacterId = std::to_string(i), .CharacterName = "#" + std::to_string(i)});
  Town().Script().Once("/liver/list", CityScript::Json(LiverListResponse{.Livers = page}));
  SignageLiverListDialog::Open();
  Yuna.WaitForText("#0");
  Yuna.Type("searchInputField", "だれか");
  // Forgetting the earlier requests makes the one for the next page number 0. The text typed above
  // was never submitted, so that request must still carry the empty query.
  Town().Script().ForgetRequests();
  Yuna.Find<PagedList<SignageLiverListScrollItem>>("liverIconsScrollRect")->ScrollTo(99);
  Yuna.Until([&] { return Asked("/liver/list") > 0; }, "the next page");
  const auto next = FromJson<LiverListRequest>(*Town().Script().Requests("/liver/list")[0].Body);
  EXPECT_EQ(next.Offset, 100);
  EXPECT_EQ(next.Query, "");
}

TEST_F(GoingLiveTest, TheListMayCloseWhileItReloads) {
  SignageLiverListDialog::Open();
  // A bare Tap does not wait, so Back arrives while the reload is under way. The test passes if
  // the app comes to rest without a failure.
  Yuna.Tap("reloadButton");
  Yuna.PressBack();
  AwaitRest(Yuna);
}

TEST_F(GoingLiveTest, TheWayToANewRoomMayAskSomethingFirst) {
  // Puts a question in the place of the download. The move to the room has to wait for the answer
  // and then go on to the arrival.
  MainSystem::Instance()->SceneTransition->DownloadAreaAssets = [](auto&&...) -> Task<> {
    co_await OkCancelDialog::OpenAsync({.Message = "download?"});
  };
  LiverInfoView::OpenAsync().Forget();
  AwaitRest(Yuna);
  for (const char* control : {"liveRoomUseButton", "autoSelectButton", "okButton"}) Do(control);
  Yuna.Tap("button1");
  Yuna.WaitForText("download?");
  Yuna.Tap("okButton");
  Yuna.WaitForArrival();
}

TEST_F(GoingLiveTest, SheTakesARoomInAStyleUntilFiveInTheMorningAndGivesItUp) {
  LiverInfoView::OpenAsync().Forget();
  AwaitRest(Yuna);
  for (const char* control : {"liveRoomUseButton", "zidezBuildingButton",
                              "LiveAreaStyleItemController(Clone)/button", "decideButton"})
    Do(control);
  EXPECT_NE(Yuna.TextOf("messageText").find("04:59:59"), std::string::npos);
  Do("okButton");
  Yuna.WaitFor("button2");
  Do("button2");
  Yuna.WaitFor("mapButton");
  Do("liveRoomUseButton");
  Do("okButton");
  Do("okButton");
  EXPECT_FALSE(Yuna.Find("mapButton"));

  // A room is kept until the next five o'clock: a second before five that is the same day, at five
  // sharp it is the day after. The result lies one TimeSpan unit earlier, which is why the dialog
  // reads 04:59:59.
  const std::pair<DateTime, DateTime> uses[] = {
      {DateTime(2025, 1, 2, 4, 59, 59), DateTime(2025, 1, 2, 5)},
      {DateTime(2025, 1, 2, 5), DateTime(2025, 1, 3, 5)}};
  for (const auto& [from, reset] : uses)
    EXPECT_EQ(LiveSettingUtil::GetRoomResetAt(from), reset - TimeSpan{1});
}

// To change it she has to give the room up, and gets the same one.
TEST_F(GoingLiveTest, ARoomInANewStyleIsEnteredAnew) {
  // Gives the style of the room that a visitor is in, or 0 when she is in none.
  const auto styleAround = [](Visitor& visitor) {
    return visitor.In([] {
      const Box<BuildingArea> room = PlayerDataManager::Current().CurrentBuildingArea();
      return room ? room->MasterStreamRoomSettingId : 0;
    });
  };
  const auto room = Yuna.Await(
      [] { return NetworkClientLiver::Current().RequestLiverLiveRoomSetAsync({0, 1, 1}); });
  Visitor& mio = Arrive();
  for (Visitor* visitor : {&Yuna, &mio}) {
    visitor->In([&] { LiveRoomAreaMoveUtil::MoveArea(room); });
    visitor->WaitForArrival();
    EXPECT_EQ(styleAround(*visitor), 1);
  }
  LiverInfoView::OpenAsync().Forget();
  AwaitRest(Yuna);
  // The first three presses give the old room up, and the last two begin to choose a new one.
  for (const char* control : {"liveRoomUseButton", "okButton", "okButton", "liveRoomUseButton",
                              "zidezBuildingButton"})
    Do(control);
  // The buttons count from 0, so this is the second style, whose id the test waits for below.
  Yuna.Find("liveAreaStyleScrollView")->AllInChildren<Button>().at(1)->Click();
  AwaitRest(Yuna);
  for (const char* control : {"decideButton", "okButton", "button2"}) Do(control);
  Yuna.Until([&] { return styleAround(Yuna) == 2; }, "the new style");
  mio.WaitForText("配信エリアを退出しました");
  EXPECT_EQ(styleAround(mio), 0) << "a guest would see walls that she walks through";
}

TEST_F(GoingLiveTest, TheNameOfTheStreamFitsOnTheDoor) {
  TakeRoom();
  LiverInfoView::OpenAsync().Forget();
  Do("portalTextSettingButton");
  EXPECT_SOON(Yuna, Yuna.Find<InputField>("portalTextInput")->IsEditing());
  Yuna.Type("portalTextInput", "12345678901234");
  for (int i = 0; i < 2; ++i) {
    Yuna.In([] { Input::Current().FeedKey(Key::Enter, true); });
    Yuna.Step(1);
    // The key is let go between the rounds, so that the second Enter counts as a new press.
    Yuna.In([] { Input::Current().FeedKey(Key::Enter, false); });
    Yuna.Step(1);
  }
  Do("okButton");
  // The break after 13 characters belongs to the field alone; what the city has saved is the plain
  // text.
  EXPECT_EQ(Yuna.Find<InputField>("portalTextInput")->GetText(), "1234567890123\n4");
  const auto saved =
      Yuna.Await([] { return NetworkClientLiver::Current().RequestLiverPortalGetAsync(); });
  EXPECT_EQ(saved, "12345678901234") << "the name of the stream has no such break elsewhere";
  Yuna.Type("portalTextInput", "5678901234567");
  // Typing adds to what is there: 14 and 13 characters make 27, one more than the 26 that two
  // lines of 13 hold. The break is not counted.
  EXPECT_EQ(Yuna.TextOf("portalTextAmountText"), "27/26文字まで");
  EXPECT_FALSE(Yuna.CanPress("decideButton"));
}

}  // namespace

}  // namespace Zorvan
