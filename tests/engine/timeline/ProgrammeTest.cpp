/*
 * Nests timelines: a show's clips each drive a song that has a timeline, a sound and a lamp of its
 * own. When a clip begins, its behaviour creates the song if need be and seeks it to the clip's
 * time; when the clip pauses, the song pauses and is switched off. The tests step the show and
 * compare the songs' times, plays and seeks with it through starts, jumps, pauses and rounds.
 */
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/scene/ComponentKinds.h"
#include "tests/engine/timeline/TimelineTest.h"

namespace Zorvan {
namespace {

// A song of a show: a thing with a timeline of its own, which the show's clip keeps in step.
class Programme : public PlayableBehaviour {
 public:
  explicit Programme(std::shared_ptr<Thing> song) : _song(std::move(song)) {}

  // Creates the song asleep, so that it waits for Seek to set it going. A test may call this ahead
  // of time; otherwise OnBehaviourPlay does when the clip begins.
  void Prepare() {
    Own = _song->Instantiate()->Get<TimelinePlayer>();
    Own->PlaysOnStart = false;
    Own->SetActive(false);
  }

  void OnGraphStop(const Playable&) override {
    if (Own) Own->Stop();
  }
  void OnBehaviourPlay(const Playable& self) override {
    ++Plays;
    if (!Own) Prepare();
    Seek(self.Time());
  }
  void OnBehaviourPause(const Playable&) override {
    if (!Own) return;
    Own->Pause();
    Own->SetActive(false);
  }
  // Seeks back when the song is ahead of its clip, as after a jump backwards. A song that lags is
  // left alone here, so a jump forwards needs a new OnBehaviourPlay.
  void PrepareFrame(const Playable& self) override {
    if (self.Time() <= 0 || self.Time() >= Own->Time()) return;
    ++Seeks;
    Seek(self.Time());
  }

  Ref<TimelinePlayer> Own;
  int Plays = 0, Seeks = 0;

 private:
  // Stop comes before SetTime, so that the song begins anew at the given moment instead of
  // carrying on from the old one.
  void Seek(double seconds) {
    Own->SetActive(true);
    Own->Stop();
    Own->SetTime(seconds);
    Own->Evaluate();
    Own->Play();
  }

  std::shared_ptr<Thing> _song;
};

struct ProgrammeClip : PlayableAsset {
  std::shared_ptr<PlayableBehaviour> CreatePlayable(PlayableGraph&, SceneObject&) const override {
    return std::make_shared<Programme>(Song);
  }
  std::shared_ptr<Thing> Song;
};
class ProgrammeTrack : public TimelineTrackOf<SceneObject> {};

// Mutes the sound in its first frame, as a user's settings do.
class Mute : public Component {
  void OnFirstFrame() override { Get<AudioEmitter>()->Source().SetMute(true); }
};

class ProgrammeTest : public TimelineTest {
 protected:
  ProgrammeTest() {
    TimelineKinds::Add<ProgrammeTrack, ProgrammeClip>("programme")
        .Field("song", &ProgrammeClip::Song);
    ComponentKinds::Add<Mute>("Mute");
    AssetLoader& assets = AssetLoader::Current();
    // 64,000 samples at 8,000 a second on one channel: 8 seconds of hum, longer than either clip
    // of the show.
    assets.AddFile("hum.wav", EncodeWav(std::vector<float>(8000 * 8, 0.5f), 1, 8000));
    for (const std::string name : {"first", "second"}) {
      assets.AddFile(name + ".timeline",
                     "sound Music target=.\n  clip sound=@hum\n"
                     "activation Lamp target=lamp\n  clip at=1 length=2\n");
      assets.AddFile(name + ".thing", "TimelinePlayer timeline=@" + name +
                                          "\nAudioEmitter spatialBlend=0\nMute\nobject lamp\n");
    }
    Show = Player(
        "programme Songs\n"
        "  clip at=1 length=4 song=@first\n"
        "  clip at=5 length=3 song=@second\n");
    for (const Playable& clip : Show->Graph()->Outputs()[0].Source.Inputs()) {
      Songs.push_back(std::dynamic_pointer_cast<Programme>(clip.Behaviour()));
    }
  }

  static AudioSource& MusicOf(const Programme& song) {
    return song.Own->Get<AudioEmitter>()->Source();
  }

  TimelinePlayer* Show;
  std::vector<std::shared_ptr<Programme>> Songs;
};

TEST_F(ProgrammeTest, TwoSongsKeepToTheTimeOfTheirShow) {
  // The first song exists beforehand, the second is created when its clip begins; both must keep
  // time alike.
  Songs[0]->Prepare();
  Frames(2);
  Show->SetTime(0.1);
  Show->Play();
  while (Show->Time() < 7.9) {
    Step();
    // A frame may take no time at all.
    GetApp().RunFrame();
    const double seconds = Show->Time();
    // The clips cover 1 to 5 and 5 to 8; before 1 neither song may be active.
    const int playing = seconds < 1 ? -1 : seconds < 5 ? 0 : 1;
    for (int i = 0; i < 2; ++i) {
      const bool isShown = Songs[i]->Own && Songs[i]->Own->IsActive();
      ASSERT_EQ(isShown, i == playing) << seconds;
      if (!isShown) continue;
      ASSERT_EQ(Songs[i]->Own->IsPlaying(), true);
      const double own = seconds - (i == 0 ? 1 : 5);
      ASSERT_EQ(Songs[i]->Own->Time(), own);
      ASSERT_EQ(Songs[i]->Own->Owner()->FindChild("lamp")->IsActive(), own >= 1 && own < 3) << own;
    }
  }
  // Nobody was ever ahead of the show, which would have begun the music anew.
  for (const auto& song : Songs) {
    EXPECT_EQ(song->Plays, 1);
    EXPECT_EQ(song->Seeks, 0);
  }
}

TEST_F(ProgrammeTest, NothingSoundsBeforeTheFirstHooksHaveRun) {
  for (const auto& song : Songs) song->Prepare();
  Show->SetTime(3);
  Show->Play();
  for (int frame = 0; frame < 5; ++frame) {
    Step();
    if (!Songs[0]->Own->IsActive()) continue;
    AudioSource& music = MusicOf(*Songs[0]);
    EXPECT_TRUE(!music.IsPlaying() || music.IsMuted()) << frame;
  }
  EXPECT_TRUE(MusicOf(*Songs[0]).IsPlaying());
  EXPECT_NEAR(MusicOf(*Songs[0]).Time(), 2, 0.15);
}

TEST_F(ProgrammeTest, SongsFollowPausesJumpsAndRounds) {
  Show->Loops = true;
  Show->SetTime(2);
  Show->Play();
  Step(0.5);
  Show->Pause();
  EXPECT_FALSE(Songs[0]->Own->IsActive());
  Step(1);
  EXPECT_NEAR(Show->Time(), 2.5, 0.02);

  // Forwards, as somebody does who was away for a while.
  Show->SetTime(4);
  Show->Play();
  Step();
  EXPECT_EQ(Songs[0]->Own->Time(), Show->Time() - 1);
  // One play from the start at 2 and one from going on at 4, which also took the jump forwards
  // without a seek in PrepareFrame.
  EXPECT_EQ(Songs[0]->Plays, 2);
  // Back by itself.
  Show->SetTime(2);
  Step();
  EXPECT_EQ(Songs[0]->Own->Time(), Show->Time() - 1);
  EXPECT_EQ(Songs[0]->Seeks, 1);

  // The show is 8 long and stands at about 2: 6 more reach its end, and 1.5 more lead into the
  // first song again.
  Step(6 + 1.5);
  EXPECT_NEAR(Show->Time(), 1.5, 0.05);
  EXPECT_TRUE(Songs[0]->Own->IsActive());
  EXPECT_EQ(Songs[0]->Own->Time(), Show->Time() - 1);
  Show->Stop();
  EXPECT_FALSE(Songs[0]->Own->IsPlaying());
}

// A stalled frame is cut for everything else, but the sound has gone on and so have the others.
TEST_F(ProgrammeTest, SoundsStayWithTheShow) {
  Show->SetTime(1);
  Show->Play();
  Step(1);
  Show->SetTime(4);
  // Pausing and playing again sends the song through Seek, since a jump forwards alone would not.
  Show->Pause();
  Show->Play();
  Frames(3);
  EXPECT_NEAR(MusicOf(*Songs[0]).Time(), Show->Time() - 1, 0.13);
}

}  // namespace
}  // namespace Zorvan
