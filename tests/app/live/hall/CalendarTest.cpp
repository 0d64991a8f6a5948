/*
 * Moves the city's clock through an evening and checks what the hall, its voice, its gate and the
 * way out make of it. SetTime jumps to a minute of the plan, and Step then lets the seconds run
 * from there. What a visitor meets depends on when she entered, so the tests set the clock before
 * or after Enter on purpose. The last class changes the place outside, to see what happens when it
 * has not been downloaded.
 */
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/live/LiveTexts.h"
#include "app/live/hall/LiveAnnouncer.h"
#include "app/world/warp/GateAwaiter.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "tests/app/live/hall/HallTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

// Minutes after noon.
DateTime At(double minutes) {
  return TestCityTime.AddMinutes(minutes);
}

// An evening with doors, a beginning, a break and an end. It is noon now.
class CalendarTest : public HallTest {
 protected:
  static constexpr double Opens = 10, Starts = 20, BreakBegins = 40, BreakEnds = 45, Closes = 60;

  CalendarTest()
      : HallTest([](MasterLive& live, AllMasterdata& master) {
          live.Type = EnumSpecialEventLiveType::PRERECORD;
          live.OpensAt = At(Opens);
          live.StartsAt = At(Starts);
          live.ClosesAt = At(Closes);
          live.LiveAnnounceId = 5;
          master.MasterLiveBreak = {{1, live.Id, At(BreakBegins), At(BreakEnds)}};
          master.MasterLiveAnnounces = {{.Id = 5,
                                         .BeforeAnnounceAssetId = "show/words.wav",
                                         .BeforeAnnounceDelayedPlayback = 300,
                                         .BeforeAnnounceRepeatPlayback = true,
                                         .BeforeAnnounceRepeatPlaybackInterval = 8,
                                         .AfterAnnounceAssetId = "show/words.wav",
                                         .AfterAnnounceDelayedPlayback = 5,
                                         .AfterAnnounceRepeatPlayback = true,
                                         .AfterAnnounceRepeatPlaybackInterval = 8}};
        }) {}

  // How often the hall's voice begins to speak while so much time passes. It takes 2 seconds each
  // time, and 8 to the next.
  static int Announcements(Visitor& who, double seconds) {
    const auto* voice = who.In([] { return App::Current().Scenes().FindFirst<LiveAnnouncer>(); });
    int count = 0;
    // Counts the steps from silence to speech; a voice that already speaks at the start is not
    // counted. Half a second is shorter than both the 2 seconds of speech and the 8 of silence, so
    // none is missed.
    for (bool was = voice->IsSpeaking(); seconds > 0; seconds -= 0.5) {
      who.Step(0.5);
      count += !was && voice->IsSpeaking();
      was = voice->IsSpeaking();
    }
    return count;
  }
};

TEST_F(CalendarTest, VisitorsWaitForTheBeginningAndAreLedOutAtTheEnd) {
  Out.SetTime(At(11));
  Visitor& mio = Enter();
  EXPECT_EQ(Announcements(mio, 30), 0);
  Out.SetTime(At(16));
  // One round takes 2 + 8 = 10 seconds, so 30 seconds hold three.
  EXPECT_EQ(Announcements(mio, 30), 3);
  EXPECT_EQ(ShowTime(mio), 0);
  EXPECT_TRUE(HearsOthers(mio));

  Out.SetTime(At(Starts));
  mio.Step(12);
  EXPECT_NEAR(ShowTime(mio), 12, 0.2);
  // The first song begins at second 10 of the show, so after 12 seconds it has played for 2.
  EXPECT_EQ(Song(mio), "first 2");
  EXPECT_FALSE(HearsOthers(mio));
  EXPECT_EQ(Announcements(mio, 80), 0);
  // 12 + 80 + 10 = 102 seconds, just past the show's length of 100.
  mio.Step(10);
  EXPECT_FALSE(ScheduleOf(mio).Timeline()->IsPlaying());

  // However often somebody looks at something else meanwhile.
  for (int i = 0; i < 3; ++i) {
    mio.GetApp().SetPaused(true);
    mio.GetApp().SetPaused(false);
    mio.Step(1);
  }
  // Coming back from a pause must not start a further round of the voice: at one in 10 seconds, 40
  // seconds hold four.
  EXPECT_EQ(Announcements(mio, 40), 4);

  // The break is for those who come later.
  Out.SetTime(At(BreakBegins + 1));
  mio.Step(1);
  EXPECT_FALSE(ScheduleOf(mio).IsEnd());
  Out.SetTime(At(Closes));
  mio.WaitForText(Texts::LiveEndedText());
  // The text is not the end of the visit: she is still in the hall 9 seconds later and is led out
  // after that.
  mio.Step(9);
  EXPECT_EQ(mio.SceneName(), "Live");
  mio.WaitForArrival();
  EXPECT_EQ(AreaOf(mio), TestPlace);
  EXPECT_FALSE(mio.In([] { return MainSystem::Instance()->SceneTransition->BackToScene("Live"); }))
      << "nobody comes back to it when a journey fails";
}

TEST_F(CalendarTest, ABreakDividesTheShowForThoseWhoComeDuringIt) {
  Out.SetTime(At(30));
  Visitor& mio = Enter();
  // The first step ends one second before the break, the second one second after it has begun. For
  // Mio, who came at minute 30, the show is over then.
  Out.SetTime(At(BreakBegins) - TimeSpan::FromSeconds(2));
  mio.Step(1);
  EXPECT_FALSE(ScheduleOf(mio).IsEnd());
  mio.Step(2);
  EXPECT_TRUE(ScheduleOf(mio).IsEnd());
  mio.WaitForArrival();
  EXPECT_EQ(AreaOf(mio), TestPlace);

  Visitor& riku = Enter({.Name = "リク"});
  riku.Step(1);
  // Riku comes during the break. His show stands at 0 until minute 45 and then runs from its
  // beginning, so 12 seconds later the first song is at 2 again.
  EXPECT_EQ(ShowTime(riku), 0);
  Out.SetTime(At(BreakEnds));
  riku.Step(12);
  EXPECT_EQ(Song(riku), "first 2");
  Out.SetTime(At(Closes - 1));
  riku.Step(1);
  EXPECT_FALSE(ScheduleOf(riku).IsEnd());
}

TEST_F(CalendarTest, TheGateFollowsTheDoorsAndAsksTheCityOnceEachTime) {
  Visitor& mio = Out.SignIn();
  GateAwaiter* gate = GateAwaiterFactory::TryGetAwaiter(EnumAreaType::LIVE);
  const MasterArea hall{.Id = Hall};
  const auto mayEnter = [&] { return WarpParamsBuilder::TryBuildWarpParam(Hall).has_value(); };
  EXPECT_FALSE(mayEnter());
  // It is noon and the doors open at minute 10. Waiting for a closed gate to close is canceled
  // instead of going on until the evening.
  EXPECT_THROW(mio.Await([&] { return gate->WaitCloseAsync(hall); }), Canceled);

  const Task<> opening = gate->WaitOpenAsync(hall);
  mio.Step(60);
  // Counted after a minute of waiting, so that requests made before the opening do not matter. The
  // opening may add one and the closing one more.
  const auto asked = Asked("/specialEvent/lives");
  Out.SetTime(At(Opens));
  EXPECT_SOON(mio, !opening.IsPending());
  EXPECT_EQ(Asked("/specialEvent/lives"), asked + 1);
  EXPECT_TRUE(mayEnter());

  const Task<> closing = gate->WaitCloseAsync(hall);
  Out.SetTime(At(BreakBegins + 1));
  mio.Step(1);
  // The break does not close the gate; only the end at minute 60 does.
  EXPECT_TRUE(closing.IsPending());
  Out.SetTime(At(Closes + 0.1));
  EXPECT_SOON(mio, !closing.IsPending());
  EXPECT_FALSE(mayEnter());
  // Gives a needless further request the time to show itself before the count.
  mio.Step(1);
  EXPECT_EQ(Asked("/specialEvent/lives"), asked + 2);
}

// Whoever comes from home has never seen the place outside.
class WayOutTest : public HallTest {
 protected:
  WayOutTest()
      : HallTest([](MasterLive& live, AllMasterdata&) {
          live.Type = EnumSpecialEventLiveType::PRERECORD;
          live.ClosesAt = At(Closes);
          // The base class sets its own place first and runs this edit afterwards, so this one
          // wins.
          live.SpawnPointId = 10208;
        }) {}

  static constexpr double Closes = 5;
  static constexpr const char* Question = "ダウンロード容量";
};

TEST_F(WayOutTest, WhoDoesNotDownloadWhatLiesOutsideStaysForTheShowAndGoesHomeAfterIt) {
  Visitor& mio = Enter();
  const auto leave = [&] {
    mio.Tap("exitButton/button");
    mio.Tap("okButton");
    mio.WaitForText(Question);
  };
  leave();
  mio.Tap("cancelButton");
  mio.Step(2);
  EXPECT_EQ(mio.SceneName(), "Live");

  leave();
  // The show closes while the question from her own way out is still open, and 20 seconds later it
  // is still there.
  Out.SetTime(At(Closes));
  mio.Step(20);
  EXPECT_TRUE(mio.IsTextShown(Question)) << "nobody else answers it";
  mio.Tap("cancelButton");
  // Lets the first question go, since its text would otherwise satisfy the wait for the second.
  // That one comes from being led out, and refusing it takes her home.
  mio.Step(1);
  mio.WaitForText(Question);
  mio.Tap("cancelButton");
  mio.WaitForArrival();
  EXPECT_EQ(mio.SceneName(), "MyRoom");
}

}  // namespace
}  // namespace Zorvan
