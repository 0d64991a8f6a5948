/*
 * Checks how a show's timeline drives the songs laid on it as clips. Each song is an object with a
 * player of its own, made by Initialize, switched on for its clip and set to the show's time less
 * the clip's start. Begin builds such a show from a few lines, and the tests then jump or step its
 * clock and compare the two players.
 */
#include "app/live/stage/MusicalProgramPlayableAsset.h"
#include "app/live/stage/MusicalProgramPlayableBehaviour.h"
#include "app/live/stage/PlayableExtension.h"
#include "tests/engine/timeline/TimelineTest.h"

namespace Zorvan {
namespace {

using Programmes = std::vector<std::shared_ptr<MusicalProgramPlayableBehaviour>>;

class MusicalProgramTest : public TimelineTest {
 protected:
  MusicalProgramTest() {
    // The kind has to be registered before a timeline with a programme track is read.
    MusicalProgramPlayableAsset::RegisterKind();
    AssetLoader::Current().AddFile("song.timeline",
                                   "set length=60\nactivation A\n  clip length=1\n");
    AssetLoader::Current().AddFile("song.thing", "TimelinePlayer timeline=@song\n");
  }

  void Begin(const std::string& lines) {
    Show = Player(lines);
    Songs = PlayableExtension::GetBehaviours<MusicalProgramPlayableBehaviour>(Show->Graph());
    // Initialize makes the song's object, which the tests look at before the show has played.
    for (const auto& song : Songs) song->Initialize();
    Frames(2);
  }
  static TimelinePlayer* PlayerOf(const MusicalProgramPlayableBehaviour& song) {
    return song.MusicalProgramObj()->Get<TimelinePlayer>();
  }

  TimelinePlayer* Show = nullptr;
  Programmes Songs;
};

TEST_F(MusicalProgramTest, WhoComesLateSeesTheSameSecondAsTheOthers) {
  Begin("programme Songs\n  clip at=10 length=30 song=@song spawn=1,2,3\n");
  EXPECT_EQ(Songs[0]->MusicalProgramObj()->Name(), "song(Clone)");
  EXPECT_EQ(Songs[0]->MusicalProgramObj()->Position(), Vector3(1, 2, 3));
  EXPECT_FALSE(Songs[0]->MusicalProgramObj()->IsActive());
  Show->SetTime(25);
  Show->Play();
  Step(2);
  EXPECT_TRUE(Songs[0]->MusicalProgramObj()->IsActive());
  // The show is at about 27 and the clip began at 10, so the song must be at about 17, though it
  // was never played from its start.
  EXPECT_EQ(PlayerOf(*Songs[0])->Time(), Show->Time() - 10);
  // Fifteen more seconds lead to about 42, past the clip's end at 40.
  Step(15);
  EXPECT_FALSE(Songs[0]->MusicalProgramObj()->IsActive());
}

TEST_F(MusicalProgramTest, ANewRoundBeginsTheSongAnew) {
  Begin("set length=20\nprogramme Songs\n  clip at=0 length=20 song=@song\n");
  Show->Loops = true;
  Show->SetTime(19);
  Show->Play();
  Step(4);
  // 19 and 4 make 23, which in a round of 20 is second 3. The song must have been started again as
  // well, not left at its end.
  EXPECT_NEAR(Show->Time(), 3, 0.1);
  EXPECT_TRUE(PlayerOf(*Songs[0])->IsPlaying());
  EXPECT_EQ(PlayerOf(*Songs[0])->Time(), Show->Time());
}

TEST_F(MusicalProgramTest, AnActCanStayOnTheStageAfterItsTime) {
  // The clip ends at 2 but the object is told to stay, so at 4 it is still there with its player
  // stopped.
  Begin("set length=9\nprogramme Songs\n  clip length=2 song=@song inactiveWhenPause=false\n");
  Show->Play();
  Step(4);
  EXPECT_TRUE(Songs[0]->MusicalProgramObj()->IsActive());
  EXPECT_FALSE(PlayerOf(*Songs[0])->IsPlaying());
}

TEST_F(MusicalProgramTest, BehavioursComeTrackByTrackAndClipByClip) {
  // The clips are written out of order on purpose, and the x of each spawn point tells the place
  // it should take by time.
  const std::string clips =
      "  clip at=8 length=1 song=@song spawn=3,0,0\n  clip at=0 length=1 song=@song spawn=1,0,0\n"
      "  clip at=4 length=1 song=@song spawn=2,0,0\n";
  // The lamp's track between the two must add nothing to the list.
  Begin("programme First\n" + clips + "activation Lamp\n  clip length=1\nprogramme Second\n" +
        clips);
  std::vector<float> order;
  for (const auto& song : Songs) order.push_back(song->SpawnPosition.X);
  EXPECT_EQ(order, (std::vector<float>{1, 2, 3, 1, 2, 3}));
  EXPECT_TRUE(PlayableExtension::GetBehaviours<MusicalProgramPlayableBehaviour>(nullptr).empty());
}

}  // namespace
}  // namespace Zorvan
