/*
 * Checks that visitors of one hall share a looping show whose position follows from the city's
 * clock, not from when each of them came. A visitor enters, time passes by steps, pauses, jumps or
 * a cut line, and the second the app shows is compared with the second worked out from the clock.
 * The later tests turn to what surrounds the show: the voices of others, the loudness of the music
 * and the way out.
 */
#include "app/audio/SoundManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "engine/audio/AudioEmitter.h"
#include "tests/app/live/hall/HallTest.h"

namespace Zorvan {
namespace {

class ShowTest : public HallTest {
 protected:
  // By the city's clock.
  double Expected() {
    // The first demo live marks where the loop began. fmod drops the rounds already played and
    // leaves the seconds into the present one.
    const DateTime start = DemoContent()->Master().MasterLives[0].StartsAt;
    return std::fmod((Out.Now() - start).TotalSeconds(), ShowSeconds);
  }
  void ExpectInStep(Visitor& who) {
    // The remainder goes to the nearest whole round, so the seam of the loop does no harm: 0.04
    // before the end against an expected 0.03 gives -0.07, not almost a full round.
    EXPECT_NEAR(std::remainder(ShowTime(who) - Expected(), ShowSeconds), 0, 0.1);
  }
};

TEST_F(ShowTest, EverybodySeesTheSameSecondOfTheLoopWheneverTheyCome) {
  Visitor& mio = Enter();
  mio.Step(37);
  Visitor& riku = Enter({.Name = "リク"});
  WaitToSee(mio, riku);
  int songs = 0;
  for (int i = 0; i < 6; ++i) {
    mio.Step(29);
    ExpectInStep(mio);
    ExpectInStep(riku);
    EXPECT_EQ(Song(mio), Song(riku));
    // Two empty names are equal too, so songs are counted: at least three of the six looks must
    // find one playing.
    songs += !Song(mio).empty();
  }
  EXPECT_GE(songs, 3);
}

TEST_F(ShowTest, WhoSleptOrLostTheConnectionIsBackAtTheRightPlace) {
  Visitor& mio = Enter();
  Visitor& riku = Enter({.Name = "リク"});
  mio.Step(3);

  riku.GetApp().SetPaused(true);
  mio.Step(63);
  riku.GetApp().SetPaused(false);
  // A tenth of a second has to be enough to make up for the 63 that passed during the pause.
  riku.Step(0.1);
  ExpectInStep(riku);

  // A laptop that is closed tells nobody, and neither does a clock that is set right.
  Out.SetTime(Out.Now().AddSeconds(3641));
  riku.Step(0.1);
  ExpectInStep(riku);
  ExpectInStep(mio);

  EXPECT_FALSE(HearsOthers(riku));
  Weather(riku).IsCut = true;
  // Wait until Mio's app has dropped him, or the line could return before anyone took him for
  // gone.
  mio.Until([&] { return !Known(mio, riku); }, "Riku to be gone", 30);
  Weather(riku).IsCut = false;
  WaitToSee(mio, riku);
  riku.Step(1);
  ExpectInStep(riku);
  EXPECT_EQ(Song(mio), Song(riku));
  EXPECT_FALSE(HearsOthers(riku));
}

TEST_F(ShowTest, ALongFrameDoesNotInterruptTheShow) {
  Visitor& mio = Enter();
  mio.Step(15);
  int interruptions = 0;
  ScheduleOf(mio).OnStartLive().Subscribe(nullptr, [&] { ++interruptions; });
  const double before = ShowTime(mio);
  // The clock moves on without a frame, so the next step meets the 0.8 seconds at once. With its
  // own 0.1 that makes the 0.9 expected below.
  mio.GetApp().Time().Advance(0.8);
  mio.Step(0.1);
  EXPECT_EQ(interruptions, 0);
  EXPECT_NEAR(ShowTime(mio) - before, 0.9, 0.05);
}

TEST_F(ShowTest, TheOthersAreSilentUntilTheyAreWanted) {
  Visitor& mio = Enter();
  const auto& volume = Sessions(mio).Voice().RemoteSpeakerVolume;
  EXPECT_EQ(volume.Value(), 0);
  EXPECT_FALSE(HearsOthers(mio));
  EXPECT_EQ(mio.TextOf("voiceToggle/captionText"), "声OFF");
  // A volume chosen in the settings must not undo the silence. It shows its effect in the next
  // place, where 0.6 is heard.
  SoundManager::Current().VoiceSettings.Volume.Set(0.6f);
  EXPECT_FALSE(HearsOthers(mio));
  mio.Tap("voiceToggle/button");
  mio.Step(0.5);
  EXPECT_GT(volume.Value(), 0);
  EXPECT_EQ(mio.TextOf("voiceToggle/captionText"), "みんなの声");
  // Only the beginning silences them.
  mio.GetApp().SetPaused(true);
  mio.GetApp().SetPaused(false);
  mio.Step(1);
  EXPECT_TRUE(HearsOthers(mio));
  mio.Tap("voiceToggle/button");
  mio.GoTo(TestPlace);
  EXPECT_FLOAT_EQ(volume.Value(), 0.6f) << "in the next place";
}

TEST_F(ShowTest, TheMusicIsAsLoudAsMediaAreAndHalfThatWhileOneSpeaks) {
  Visitor& mio = Enter();
  mio.Until([&] { return Song(mio).starts_with("first"); }, "the first song", 200);
  // The first behaviour belongs to the song just waited for, so its source is the one that is
  // playing.
  const SceneObject& song = *ScheduleOf(mio).PlayableBehaviours()[0]->MusicalProgramObj();
  const AudioSource& music = song.Get<AudioEmitter>()->Source();
  MediaSoundSettings& media = SoundManager::Current().MediaSettings;
  media.Volume.Set(0.8f);
  EXPECT_FLOAT_EQ(music.Level(), 0.8f);
  Sessions(mio).Voice().SetMute(false);
  mio.Step(0.1);
  // Speaking halves what the settings ask for: 0.8 becomes 0.4, and muting oneself brings 0.8
  // back.
  EXPECT_FLOAT_EQ(music.Level(), 0.4f);
  Sessions(mio).Voice().SetMute(true);
  mio.Step(0.1);
  EXPECT_FLOAT_EQ(music.Level(), 0.8f);
  media.IsOn.Set(false);
  EXPECT_EQ(music.Level(), 0);
}

TEST_F(ShowTest, TheWayOutIsAskedForAndLeadsToTheStreet) {
  Visitor& mio = Enter();
  mio.PressBack();
  mio.Step(1);
  EXPECT_EQ(mio.SceneName(), "Live");
  mio.Tap("exitButton/button");
  mio.Tap("cancelButton");
  mio.Step(1);
  EXPECT_EQ(mio.SceneName(), "Live");
  mio.Tap("exitButton/button");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  mio.WaitForArrival();
  EXPECT_EQ(AreaOf(mio), TestPlace);
}

}  // namespace
}  // namespace Zorvan
