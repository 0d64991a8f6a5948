/*
 * Builds a small hall with a show made of text files, and gives tests the means to enter it and to
 * read how far the show is. The constructor prepares the master data and sets the clock, and Enter
 * gives each visitor's app the files before it goes to the hall. The readers then go from the
 * scene to its schedule, and from there to the timeline and the songs.
 */
#pragma once

#include "app/live/hall/LiveEventScheduleController.h"
#include "app/live/hall/LiveMainView.h"
#include "app/live/hall/LiveScene.h"
#include "engine/assets/AssetLoader.h"
#include "engine/audio/AudioCodec.h"
#include "engine/core/SceneManager.h"
#include "tests/app/realtime/MeetingTest.h"

namespace Zorvan {

// A hall on plain ground. Its show has two songs: the first from 10 to 50 with a call from 20 to
// 30, the second from 50 to 80 with one from 60 to 70; after 100 seconds it is over or begins anew.
class HallTest : public MeetingTest {
 protected:
  static constexpr std::int32_t Hall = 950;
  static constexpr double ShowSeconds = 100;
  using LiveEdit = std::function<void(MasterLive& live, AllMasterdata& master)>;

  explicit HallTest(const LiveEdit& edit = nullptr)
      : MeetingTest([&](AllMasterdata& master) {
          AddPlace(master, Hall, EnumAreaType::LIVE);
          MasterLive& live = master.MasterLives.Edit()[0];
          live.AreaId = Hall;
          live.SpawnPointId = TestPlace;
          live.TimelineAsset = "show/test.thing";
          // The edit comes last, so a test can replace whatever was set above.
          if (edit) edit(live, master);
        }) {
    Out.SetTime(TestCityTime);
  }

  Visitor& Enter(const VisitorProfile& profile = {}) {
    Visitor& visitor = Out.SignIn(profile);
    // The files must be known to this visitor's app before the journey, since the hall's show is
    // made from them.
    visitor.In(AddShow);
    visitor.GoTo(Hall);
    return visitor;
  }

  static void AddShow() {
    AssetLoader& files = AssetLoader::Current();
    files.AddFile("show/test.thing", "TimelinePlayer timeline=@show/test\n");
    files.AddFile("show/test.timeline",
                  "set length=100\n"
                  "programme Songs\n"
                  "  clip at=10 length=40 song=@show/first\n"
                  "  clip at=50 length=30 song=@show/second\n");
    for (const std::string name : {"first", "second"}) {
      files.AddFile("show/" + name + ".thing",
                    "TimelinePlayer timeline=@show/song\n"
                    "AudioEmitter\n"
                    "PerformanceController audioSource=. musicalProgram=.\n");
    }
    // Both songs share this timeline. Its call begins 10 seconds into a song, so it comes at 10 +
    // 10 = 20 and at 50 + 10 = 60 of the show. The second song is cut off after 30 of the 40
    // seconds.
    files.AddFile("show/song.timeline",
                  "set length=40\n"
                  "liveEmote Answers\n"
                  "  clip at=10 length=10\n");
    // 16,000 samples at 8,000 a second on one channel are 2 seconds of sound.
    files.AddFile("show/words.wav", EncodeWav(std::vector<float>(16'000, 0.1f), 1, 8'000));
  }

  static LiveScene& SceneOf(Visitor& who) {
    return *who.In([] { return App::Current().Scenes().FindFirst<LiveScene>(); });
  }
  static LiveEventScheduleController& ScheduleOf(Visitor& who) { return SceneOf(who).Schedule(); }
  static double ShowTime(Visitor& who) { return ScheduleOf(who).Timeline()->Time(); }
  static bool HearsOthers(Visitor& who) { return who.In(LiveMainView::VoiceToggleOn); }
  // Which song plays and how far it is: "first 12".
  static std::string Song(Visitor& who) {
    // The first active song is the answer; between songs there is none, and the result is empty.
    for (const auto& song : ScheduleOf(who).PlayableBehaviours()) {
      const SceneObject& object = *song->MusicalProgramObj();
      if (!object.IsActive()) continue;
      const double time = object.Get<TimelinePlayer>()->Time();
      // Cuts off what follows a bracket, so "first(Clone)" becomes "first". A name without a
      // bracket stays whole, because npos takes everything. Seconds are rounded to the nearest, so
      // 1.6 gives 2.
      return object.Name().substr(0, object.Name().find('(')) + " " +
             std::to_string(std::lround(time));
    }
    return "";
  }
};

}  // namespace Zorvan
