/*
 * Sends a user through whole journeys between scenes and checks what is shown, in which order
 * things are called and where the way back leads. The registered scenes write their callbacks into
 * one log, which also gets the closing of views and dialogs, so the order can be compared across
 * all of them. A test starts a change with GoTo, moves on with Step to a chosen moment or with
 * Settle to the end, then reads the log, the history and the Alpha of the cover. Taking the log
 * empties it, and Visit does so too, so that the steps of preparation don't count. Failures that a
 * test provokes are declared with ExpectFailures.
 */
#include <gmock/gmock.h>

#include "app/core/SceneMainBase.h"
#include "app/core/scene/EndsWhenLeft.h"
#include "app/core/scene/GlobalUISetting.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/world/areas/AreaSceneParams.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "tests/app/core/CoreTestBase.h"

namespace Zorvan {

// Declared outside the unnamed namespace, as inside it this would be another class. No definition
// is needed here to ask for its scene name.
class RiddleRoomScene;

namespace {

using testing::ElementsAre;

struct NumberParam : SceneParam {
  explicit NumberParam(int number) : Number(number) {}
  int Number;
};

// Puts the name of its scene before each entry, so one log can tell the old scene from the new. It
// is also its own live service, which brings the moment of LeaveAsync into the same log. Log and
// Fails are borrowed from the fixture and must outlive the scene.
struct LoggingScene : SceneMainBase, ILiveServiceSubscriber<>, ILiveService {
  explicit LoggingScene(std::vector<std::string>* log, bool* fails) : Log(log), Fails(fails) {}
  void Write(const std::string& what) { Log->push_back(Owner()->GetScene()->Name() + " " + what); }

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override {
    // The flag is read at each entry, so a test can make a scene fail that loaded well before.
    if (Fails && *Fails) throw std::runtime_error("a scene that can't be entered");
    co_await Delay(0.5, token);
    // The cast gives null for no parameter as well as for one of another type; the entry then has
    // no number, as in "C initialised" against "B initialised 7".
    const auto* number = dynamic_cast<const NumberParam*>(param.get());
    Write("initialised" + (number ? " " + std::to_string(number->Number) : std::string()));
  }
  void StartScene() override { Write("started"); }
  void OnFormatted() override { Write("tidied"); }
  ILiveService* LiveService() const override { return const_cast<LoggingScene*>(this); }
  std::string LobbyName() const override { return {}; }
  void Initialize(ILiveSessionManager&) override {}
  Task<> LeaveAsync(CancelToken) override {
    Write("left");
    co_return;
  }
  std::optional<GlobalUISetting> GetGlobalUISetting() override { return std::nullopt; }

  std::vector<std::string>* Log;
  bool* Fails;
};

class SceneTransitionTest : public CoreTestBase {
 protected:
  SceneTransitionTest() {
    StartMainSystem();
    for (const char* name : {"Title", "A", "B", "C", "D", "MyRoom"}) {
      // This runs whenever the scene is loaded. The address of the flag stays valid because a
      // std::map does not move its elements when others are added, and looking up a new name
      // creates it as false.
      LoadedScenes().Register(name, [this, name] {
        SceneObject::Create("main")->Add<LoggingScene>(&_log, &_failing[name]);
      });
    }
  }
  // Waits for each change to end before the next, since an ordinary GoTo made on the way would be
  // refused.
  void Visit(std::initializer_list<const char*> names) {
    for (const char* name : names) {
      Scenes().GoTo(name);
      Settle();
    }
    TakeLog();
  }
  std::string Shown() { return LoadedScenes().Active()->Name(); }
  // Gives "A>B" when B was loaded last and the way back leads to A, and just "A" when there is no
  // way back.
  std::string History() {
    const SceneHistoryNode* previous = Scenes().PreviousScene();
    return (previous ? previous->SceneName + ">" : "") + Scenes().LastLoadedSceneName();
  }

  std::map<std::string, bool> _failing;
};

TEST_F(SceneTransitionTest, AChangeCoversTidiesLoadsStartsAndUncovers) {
  Visit({"A"});
  Scenes().OnSceneChangeStarted.Subscribe([this] { _log.push_back("change started"); });
  Scenes().OnSceneChangeFinished.Subscribe([this] { _log.push_back("change finished"); });
  _panel.Progress.clear();
  Scenes().GoTo("B", std::make_shared<NumberParam>(7));
  CanvasGroup& cover = *_panel.Fade->Get<CanvasGroup>();
  // The cover is still coming at this point, but it already takes the touches, so nobody can press
  // anything in the scene they are leaving.
  Step(0.5);
  EXPECT_FALSE(Scenes().IsGoingToScene());
  EXPECT_GT(cover.Alpha, 0.1f);
  EXPECT_TRUE(cover.BlocksTouches);
  // At 1.3 seconds the cover is opaque, and only then may the old scene be taken apart.
  Step(0.8);
  EXPECT_TRUE(Scenes().IsGoingToScene());
  EXPECT_TRUE(_panel.IsShown);
  EXPECT_EQ(cover.Alpha, 1);
  EXPECT_TRUE(cover.BlocksTouches);
  Settle();
  // Views are closed twice, before the old scene is tidied and again before the new one is
  // initialised. The end of the change is announced before StartScene runs.
  EXPECT_THAT(TakeLog(),
              ElementsAre("change started", "views closed", "dialogs closed", "A tidied", "A left",
                          "views closed", "B initialised 7", "change finished", "B started"));
  EXPECT_FALSE(_panel.IsShown);
  EXPECT_EQ(cover.Alpha, 0);
  EXPECT_FALSE(cover.BlocksTouches);
  EXPECT_TRUE(std::ranges::is_sorted(_panel.Progress));
  EXPECT_EQ(_panel.Progress.back(), 1);
  // More than two reports must lie strictly between 0.6 and 0.9, so the bar can't jump over that
  // stretch.
  EXPECT_GT(std::ranges::count_if(_panel.Progress, [](float p) { return p > 0.6f && p < 0.9f; }),
            2);
  EXPECT_EQ(Platform::Current().Device().CrashReports->Keys["scene_transition"], "B");
  EXPECT_EQ(History(), "A>B");
}

TEST_F(SceneTransitionTest, HistoryIsCutWhereTheUserReturnsTo) {
  EXPECT_FALSE(Scenes().GotoPreviousScene());
  Visit({"A", "B", "C", "D"});
  EXPECT_FALSE(Scenes().BackToScene("Elsewhere"));
  // The name is matched without regard to case. Of A, B, C, D the entries after B are dropped,
  // which leaves A>B, and one more step back leaves A alone.
  EXPECT_TRUE(Scenes().BackToScene("b"));
  Settle();
  EXPECT_EQ(History(), "A>B");
  EXPECT_TRUE(Scenes().GotoPreviousScene());
  Settle();
  EXPECT_EQ(History(), "A");
  // The title ends the history, so nothing is left to return to even though B was visited just
  // before.
  Visit({"B", "Title"});
  EXPECT_EQ(Scenes().LastOpenedScene(), nullptr);
}

// As from the avatar editor by a link: its next visit must lead back to where the user then was.
TEST_F(SceneTransitionTest, NoWayLeadsBackToASceneThatEndsWhenLeft) {
  struct EditorScene : SceneMainBase, EndsWhenLeft {
    std::optional<GlobalUISetting> GetGlobalUISetting() override { return std::nullopt; }
    bool IsOver() const override { return true; }
  };
  LoadedScenes().Register("Editor", [] { SceneObject::Create("main")->Add<EditorScene>(); });
  Visit({"A", "Editor"});
  EXPECT_EQ(History(), "A>Editor");
  // The editor gives up its place as it is left: the way from B leads to A, not to the editor.
  Visit({"B"});
  EXPECT_EQ(History(), "A>B");
  Visit({"Editor"});
  EXPECT_EQ(History(), "B>Editor");
}

TEST_F(SceneTransitionTest, AFailedChangeRollsBackToTheLastSceneThatLoads) {
  Visit({"A", "B"});
  TakeLog();
  Scenes().GoTo("Unregistered");
  Settle();
  EXPECT_EQ(Shown(), "B");
  EXPECT_EQ(History(), "A>B");
  const std::vector<std::string> log = TakeLog();
  EXPECT_THAT(log, testing::Contains("B started"));
  // A change that succeeds closes the views twice, as the first test shows; the way back after the
  // failure adds the third time.
  EXPECT_EQ(std::ranges::count(log, "views closed"), 3) << "also those of the scene that failed";

  // Now the scene to return to fails as well, so the rollback goes one entry further and B
  // disappears from the history.
  _failing["B"] = true;
  Scenes().GoTo("Unregistered");
  Settle();
  EXPECT_EQ(Shown(), "A");
  EXPECT_EQ(History(), "A");

  _failing["A"] = true;
  std::string announced;
  Scenes().OnSceneMainBaseLoaded.Subscribe(
      [&](SceneMainBase* main) { announced = main->Owner()->GetScene()->Name(); });
  Scenes().GoTo("Unregistered");
  Settle();
  EXPECT_EQ(Shown(), "Title");
  EXPECT_EQ(announced, "Title");
  EXPECT_EQ(_panel.Fade->Get<CanvasGroup>()->Alpha, 0);
  // One failure in the first round, then Unregistered and B, then Unregistered and A: 1 + 2 + 2 =
  // 5.
  ExpectFailures(5);
}

TEST_F(SceneTransitionTest, AFailedChangeLeadsWhereItsCallerWantsOrToTheTitle) {
  Visit({"A", "B"});
  // Otherwise takes the place of the rollback to B, and the earlier history goes with it: only C
  // remains.
  Scenes().GoTo("Unregistered", nullptr, {.Otherwise = "C"});
  Settle();
  EXPECT_EQ(Shown(), "C");
  EXPECT_EQ(History(), "C");

  _failing["C"] = true;
  Scenes().GoTo("Unregistered", nullptr, {.Otherwise = "C"});
  Settle();
  EXPECT_EQ(Shown(), "Title");
  // One failure in the first round and two in the second, where C fails too and the title is the
  // last resort.
  ExpectFailures(3);
}

TEST_F(SceneTransitionTest, AViewThatFailsToCloseLeavesNobodyBehindTheCover) {
  Visit({"A"});
  // The views are closed before anything of the old scene is touched, so A can stay as it is when
  // this step fails.
  _screens->FailsToClose = true;
  Scenes().GoTo("B");
  Settle();
  EXPECT_EQ(Shown(), "A");
  EXPECT_FALSE(_panel.IsShown);
  EXPECT_EQ(_panel.Fade->Get<CanvasGroup>()->Alpha, 0);
  ExpectFailures(1);
}

// What a refused retry of the scene's requests does.
TEST_F(SceneTransitionTest, ASceneThatGivesUpMayLeadToTheTitle) {
  struct HopelessScene : SceneMainBase {
    Task<> InitializeAsync(SceneParamPtr, CancelToken token) override {
      co_await Delay(0.5, token);
      // The new order is given from inside the change that is still going on, and the cancellation
      // that follows must not start a rollback which would compete with it.
      MainSystem::Instance()->SceneTransition->GoTo("Title");
      throw Canceled();
    }
    std::optional<GlobalUISetting> GetGlobalUISetting() override { return std::nullopt; }
  };
  LoadedScenes().Register("Hopeless", [] { SceneObject::Create("main")->Add<HopelessScene>(); });
  for (const bool hasHistory : {false, true}) {
    if (hasHistory) Visit({"A", "B"});
    Scenes().GoTo("Hopeless");
    Step(1.2);
    // Looks at the cover frame by frame until the title is there, as a brief flash between the two
    // changes would be missed by a check at the end.
    while (Shown() != "Title") {
      EXPECT_EQ(_panel.Fade->Get<CanvasGroup>()->Alpha, 1);
      Step();
    }
    Settle();
    // With A and B in the history a rollback would load B again. Visit has emptied the log, so the
    // entry from the first visit can't be mistaken for it.
    EXPECT_THAT(TakeLog(), testing::Not(testing::Contains("B initialised")));
    EXPECT_EQ(History(), "");
    EXPECT_FALSE(_panel.IsShown);
    EXPECT_EQ(_panel.Fade->Get<CanvasGroup>()->Alpha, 0);
  }
}

TEST_F(SceneTransitionTest, ADeclinedDownloadLeavesEverythingAsItIs) {
  Visit({"A"});
  MasterArea area;
  area.Name = "Park";
  const auto param = std::make_shared<MasterAreaSceneParams>(area);
  Scenes().DownloadAreaAssets = [this](const MasterArea& area, std::string name, bool) -> Task<> {
    _log.push_back("download " + name);
    throw Canceled();
    // Never reached, but it makes the lambda a coroutine, so that Canceled ends the task instead
    // of being thrown at the call.
    co_return;
  };
  const auto note = [this](const char* what) {
    return [this, what](const std::string& name, const SceneParamPtr&) {
      _log.push_back(what + name);
    };
  };
  Scenes().GoTo(
      "B", param,
      {.AreaName = "the park", .OnCanceled = note("canceled "), .OnCompleted = note("completed ")});
  Settle();
  // The question comes before the views are closed and before A is tidied, so after a refusal
  // there is nothing to restore. The download gets the AreaName of the options, while the crash
  // report below names the area itself.
  EXPECT_THAT(TakeLog(), ElementsAre("download the park", "canceled B"));
  EXPECT_EQ(Shown(), "A");
  EXPECT_EQ(Platform::Current().Device().CrashReports->Keys["scene_transition"], "B (Park)");

  // Without a download function the same parameter leads straight on, and OnCompleted comes after
  // the scene has started.
  Scenes().DownloadAreaAssets = nullptr;
  Scenes().GoTo("B", param, {.OnCompleted = note("completed ")});
  Settle();
  EXPECT_EQ(TakeLog().back(), "completed B");
}

TEST_F(SceneTransitionTest, WhoeverIsOnTheirWayGoesNowhereElseUnlessTheyAreSent) {
  CompletionSource<void> download;
  Scenes().DownloadAreaAssets = [&](const MasterArea&, std::string, bool) {
    return download.GetTask();
  };
  const auto place = [] { return std::make_shared<MasterAreaSceneParams>(MasterArea()); };
  int refused = 0;
  const auto refuse = [&](const std::string&, const SceneParamPtr&) { ++refused; };
  const auto setOut = [&] {
    Visit({"A", "B"});
    std::exchange(refused, 0);
    // The download function holds this variable by reference, so each round waits on a new source
    // even when the one before was never completed.
    std::exchange(download, {});
    Scenes().GoTo("C", place(), {.OnCanceled = refuse});
    Step(1);
    EXPECT_TRUE(PlayerHold::IsAny());
  };

  // While a download is asked for, and while the cover comes.
  setOut();
  // Asking again for the scene one is already going to is refused just like asking for another.
  Scenes().GoTo("C", place(), {.OnCanceled = refuse});
  Scenes().GoTo("D", nullptr, {.OnCanceled = refuse});
  EXPECT_EQ(refused, 2);
  download.TrySetResult();
  Step(0.2);
  Scenes().GoTo("C", place(), {.OnCanceled = refuse});
  EXPECT_EQ(refused, 3);
  Settle();
  // The three refused orders leave no trace: C is initialised and started once.
  EXPECT_THAT(TakeLog(), ElementsAre("views closed", "dialogs closed", "B tidied", "B left",
                                     "views closed", "C initialised", "C started"));
  EXPECT_FALSE(PlayerHold::IsAny());

  // Sent away at each moment: during the download, behind the cover, and while it goes.
  for (const double moment : {0.0, 0.3, 1.3, 1.7, 2.2}) {
    setOut();
    // At moment 0 the download stays unanswered, so the forced order has to get through while its
    // predecessor still waits.
    if (moment > 0) download.TrySetResult();
    Step(moment);
    Scenes().GoTo("D", nullptr, {.IsForced = true});
    // The same order twice must lead to one visit, hence the count of "D started" below.
    Scenes().GoTo("D", nullptr, {.IsForced = true});
    // Nobody waits for a download that they were called away from.
    Settle();
    EXPECT_EQ(Shown(), "D") << moment;
    const auto log = TakeLog();
    EXPECT_EQ(std::ranges::count(log, "D started"), 1) << moment;
    EXPECT_EQ(log.back(), "D started") << moment;
    EXPECT_EQ(_panel.Fade->Get<CanvasGroup>()->Alpha, 0);
    EXPECT_FALSE(PlayerHold::IsAny() || Scenes().IsChangingScene());
  }
}

TEST_F(SceneTransitionTest, AnOrderThatLeadsNowhereLeavesNobodyBehindTheCover) {
  Scenes().DownloadAreaAssets = [](const MasterArea&, std::string, bool) -> Task<> {
    // The later order is called off only after 3 seconds, by which time the cover may have been
    // kept waiting for it. The order for D must still be carried out.
    co_await Delay(3);
    throw Canceled();
  };
  for (const double moment : {0.3, 1.3}) {
    Visit({"A"});
    Scenes().GoTo("B");
    Step(moment);
    Scenes().GoTo("D", nullptr, {.IsForced = true});
    Scenes().GoTo("C", std::make_shared<MasterAreaSceneParams>(MasterArea()), {.IsForced = true});
    Settle();
    EXPECT_EQ(Shown(), "D") << moment;
    EXPECT_EQ(_panel.Fade->Get<CanvasGroup>()->Alpha, 0) << moment;
  }
}

// One that waits for an answer which never comes, say.
TEST_F(SceneTransitionTest, ASceneThatNeverGetsReadyCanBeLeftForTheTitle) {
  struct DeafScene : SceneMainBase {
    // The delay takes no token, so cancelling does not end it. Leaving must therefore not depend
    // on this task coming to its end.
    Task<> InitializeAsync(SceneParamPtr, CancelToken) override { return Delay(1000); }
    std::optional<GlobalUISetting> GetGlobalUISetting() override { return std::nullopt; }
  };
  LoadedScenes().Register("Deaf", [] { SceneObject::Create("main")->Add<DeafScene>(); });
  Scenes().GoTo("Deaf");
  Settle();
  Scenes().GoTo("Title");
  Settle();
  EXPECT_EQ(Shown(), "Title");
  EXPECT_FALSE(_panel.IsShown);
}

// It may still wait for an answer, after which it would lead on.
TEST_F(SceneTransitionTest, ASceneThatIsBeingLeftLeadsNowhere) {
  struct PartingScene : SceneMainBase {
    // OnFormatted is called while the scene is being left, so this order comes in the middle of
    // the change to B and is ignored.
    void OnFormatted() override { MainSystem::Instance()->SceneTransition->GoTo("D"); }
    std::optional<GlobalUISetting> GetGlobalUISetting() override { return std::nullopt; }
  };
  LoadedScenes().Register("Parting", [] { SceneObject::Create("main")->Add<PartingScene>(); });
  Visit({"Parting", "B"});
  EXPECT_EQ(Shown(), "B");
}

// Whoever signs out as their room closes, say.
TEST_F(SceneTransitionTest, NobodyIsSentAwayFromTheWayToTheTitle) {
  for (const double moment : {0.0, 0.5, 1.3, 1.7}) {
    Visit({"A"});
    Scenes().GoTo("Title");
    Step(moment);
    // Even a forced order loses against the title, unlike on the way to other scenes. The moments
    // run from the very start of the change to well behind the cover.
    Scenes().GoTo("MyRoom", nullptr, {.IsForced = true});
    Settle();
    EXPECT_EQ(Shown(), "Title") << moment;
  }
}

// Such as a preview that was being built when its user was called away.
TEST_F(SceneTransitionTest, NobodyElseUncoversAJourney) {
  Visit({"A"});
  const CanvasGroup& cover = *_panel.Fade->Get<CanvasGroup>();
  // Puts up the cover without a change of scene. The journey that follows takes it over, and from
  // then on the matching call with false must have no effect.
  Scenes().ShowBackgroundCanvasAsync(true).Forget();
  Step(1.2);
  Scenes().GoTo("B", nullptr, {.IsForced = true});
  Step(1.2);
  Scenes().ShowBackgroundCanvasAsync(false).Forget();
  Step(0.2);
  EXPECT_TRUE(Scenes().IsGoingToScene());
  EXPECT_TRUE(cover.Alpha == 1 && cover.BlocksTouches);
  Settle();
  EXPECT_EQ(cover.Alpha, 0);
  Scenes().ShowBackgroundCanvasAsync(false).Forget();
  Step(0.2);
  EXPECT_TRUE(cover.Alpha == 0 && !cover.BlocksTouches) << "no flash in the next place either";
}

TEST_F(SceneTransitionTest, AWorldMayHaveALoadingScreenOfItsOwn) {
  const auto screenOf = [](int id, int world, int openYear) {
    MasterExclusiveLoading screen;
    screen.Id = id;
    screen.Type = EnumExclusiveLoadingType::WORLD;
    screen.Param1 = world;
    screen.OpenAt = DateTime(openYear, 1, 1);
    screen.CloseAt = DateTime(openYear + 1, 1, 1);
    return screen;
  };
  AllMasterdata data;
  // World 7 has two screens, but the first closed at the start of 2021. The expected answers hold
  // while the clock of the test stands in 2026.
  data.MasterExclusiveLoading = {screenOf(1, 7, 2020), screenOf(2, 8, 2026), screenOf(3, 7, 2026)};
  MasterDataManager master([data](CancelToken) -> Task<SystemMasterdataGetResponse> {
    SystemMasterdataGetResponse response;
    response.Data = data;
    co_return response;
  });
  master.InitAsync().Result();
  const auto idOfScreenIn = [&](int world, Box<MasterExclusiveLoading> ofPortal = nullptr) {
    MasterArea area;
    area.WorldId = world;
    // Cleared before each journey, so that 0 means no screen was shown on this one and not that an
    // earlier one is still remembered.
    _exclusivePanel.Look = nullptr;
    Scenes().GoTo("A", std::make_shared<MasterAreaSceneParams>(area),
                  {.ExclusiveLoading = ofPortal});
    Settle();
    return _exclusivePanel.Look ? _exclusivePanel.Look->Id : 0;
  };
  EXPECT_EQ(idOfScreenIn(7), 3);
  EXPECT_EQ(idOfScreenIn(9), 0);
  // A screen handed over with the order is used although world 9 has none, but its dates still
  // count: the one of 2020 is not shown.
  EXPECT_EQ(idOfScreenIn(9, screenOf(4, 0, 2026)), 4);
  EXPECT_EQ(idOfScreenIn(9, screenOf(5, 0, 2020)), 0);

  // A loading screen that can't be shown counts as one failure, yet the journey goes on to its
  // scene.
  _exclusivePanel.IsLost = true;
  TakeLog();
  EXPECT_EQ(idOfScreenIn(7), 3);
  EXPECT_THAT(TakeLog(), testing::Contains("A started"));
  ExpectFailures(1);
}

// Whoever sent the user holds them until they hear of it.
TEST_F(SceneTransitionTest, AJourneyThatBreaksOffTellsItsCaller) {
  Visit({"A"});
  Scenes().DownloadAreaAssets = [](const MasterArea&, std::string, bool) -> Task<> {
    // Unlike a declined download, this counts as a failure, but the caller hears of both through
    // OnCanceled, and exactly once.
    throw std::runtime_error("a disk that can't be read");
    co_return;
  };
  int told = 0;
  Scenes().GoTo("B", std::make_shared<MasterAreaSceneParams>(MasterArea()),
                {.OnCanceled = [&](const std::string&, const SceneParamPtr&) { ++told; }});
  Settle();
  EXPECT_EQ(told, 1);
  EXPECT_EQ(Shown(), "A");
  ExpectFailures(1);
}

TEST_F(SceneTransitionTest, TheScreenTurnsAsTheNextSceneWants) {
  const auto area = [](EnumAreaType type, bool allowsLandscape) {
    MasterArea area;
    area.Type = type;
    area.LandscapeViewAllowed = allowsLandscape;
    return std::make_shared<MasterAreaSceneParams>(area);
  };
  // Only asks for the decision and turns nothing. The pair says whether the screen has to turn and
  // whether it is forced to.
  const auto check = [](const char* name, const SceneParamPtr& param = nullptr) {
    const auto turn = SceneTransitionManager::CheckOrientationChange(name, param.get());
    return std::pair(turn.NeedChange, turn.IsForce);
  };
  EXPECT_EQ(check("A"), std::pair(false, false));
  // A karaoke room wants landscape, and by force, even though its area does not allow the
  // landscape view.
  EXPECT_EQ(check("A", area(EnumAreaType::KARAOKE_ROOM, false)), std::pair(true, true));

  // From landscape the answers reverse: an ordinary scene turns back without force, while MyRoom,
  // an area that allows landscape and the karaoke room leave the screen alone.
  Screen::Current().Turn(ScreenOrientation::LandscapeRight);
  EXPECT_EQ(check("A"), std::pair(true, false));
  EXPECT_EQ(check("MyRoom"), std::pair(false, false));
  EXPECT_EQ(check("A", area(EnumAreaType::CITY, true)), std::pair(false, false));
  EXPECT_EQ(check("A", area(EnumAreaType::CITY, false)), std::pair(true, false));
  EXPECT_EQ(check("A", area(EnumAreaType::KARAOKE_ROOM, false)), std::pair(false, false));

  Scenes().GoTo("A");
  Settle();
  EXPECT_FALSE(Screen::Current().IsLandscape());
}

TEST_F(SceneTransitionTest, SceneNamesComeFromTheirClasses) {
  EXPECT_EQ(SceneNameOf<RiddleRoomScene>(), "RiddleRoom");
}

}  // namespace
}  // namespace Zorvan
