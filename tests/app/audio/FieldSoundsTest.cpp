// What comes out of the loudspeaker in the real places.
#include <cmath>

#include "app/audio/SoundManager.h"
#include "app/audio/world/AudioVisualizer.h"
#include "app/audio/world/FieldSoundPlayer.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioMixer.h"
#include "engine/graphics/Texture.h"
#include "tests/support/PlaceTest.h"
#include "tour/ThingSteps.h"

namespace Zorvan {
namespace {

constexpr std::int32_t Plaza = 10101, Riverside = 10201, Conservatory = 10301, Roof = 10401,
                       Hill = 11001;

// Loudness of each side as a root mean square. Both joins them by their power, not by their sum:
// 0.3 and 0.4 give 0.5.
struct Level {
  float Left = 0, Right = 0;
  float Both() const { return std::hypot(Left, Right); }
};

class FieldSoundsTest : public PlaceTest {
 protected:
  // Without music and ambience, which have no place.
  Visitor& ArriveInSilence(std::int32_t spawnPoint) {
    Visitor& visitor = Out.Arrive(spawnPoint);
    // Switched off after the arrival, then given a second, so that later measurements contain just
    // the sounds of the place.
    SoundManager::Current().BgmSettings.IsOn.Set(false);
    SoundManager::Current().AmbientSettings.IsOn.Set(false);
    visitor.Step(1);
    return visitor;
  }

  // Draws the sound straight from the mixer without stepping the app, so the visitor and the
  // sources stay where they are meanwhile. Left and right samples alternate, and four seconds are
  // averaged so that pauses within a sound weigh little.
  static Level Listen() {
    constexpr int Frames = 4 * AudioMixer::Rate;
    // What was heard before dies away first.
    std::vector<float> samples(2 * AudioMixer::Rate / 3);
    Platform::Current().Audio().Mix(samples);
    samples.resize(2 * Frames);
    Platform::Current().Audio().Mix(samples);
    Level sum;
    for (int i = 0; i < Frames; ++i) {
      sum.Left += samples[2 * i] * samples[2 * i];
      sum.Right += samples[2 * i + 1] * samples[2 * i + 1];
    }
    return {std::sqrt(sum.Left / Frames), std::sqrt(sum.Right / Frames)};
  }

  static Level ListenAt(Visitor& visitor, Vector3 place, float heading) {
    visitor.StandAt(place, heading);
    // Gives the sources and the listener time to follow the new position before anything is
    // measured.
    visitor.Step(0.5);
    return Listen();
  }
};

TEST_F(FieldSoundsTest, EachIsHeardFromItsSideAndFadesWithTheDistance) {
  // Whoever faces north at Near has the sound on the right.
  const struct {
    const char* Name;
    std::int32_t SpawnPoint;
    Vector3 Near, Far;
  } sounds[] = {{"fountain", Plaza, {-5, 0, 10}, {-14, 0, 10}},
                {"ropeway", Plaza, {26, 0, 10}, {19, 0, 10}},
                {"canal", Riverside, {-5.5f, 0, 109}, {0, 0, 77}},
                {"jukebox", Roof, {2.4f, 0, 10.6f}, {-3, 0, 10.6f}},
                {"pond", Conservatory, {-4.5f, 0, 0}, {0, 0, -11.5f}},
                {"chimes", Hill, {-12, 2, 14.5f}, {3, 2, 10}}};
  Visitor& mio = ArriveInSilence(Plaza);
  // The visitor is already at the plaza, so "at" starts there. The exchange remembers the new
  // spawn point and travels only when it differs from the last, which keeps the first two sounds
  // in one visit.
  for (std::int32_t at = Plaza; const auto& sound : sounds) {
    SCOPED_TRACE(sound.Name);
    if (std::exchange(at, sound.SpawnPoint) != sound.SpawnPoint) mio.GoTo(at);
    // Turning round on the spot must swap the sides. A sound that is merely louder in one channel
    // would pass one of the two checks below but not both.
    const Level north = ListenAt(mio, sound.Near, 0), south = ListenAt(mio, sound.Near, 180);
    EXPECT_GT(north.Both(), 0.002f);
    EXPECT_GT(north.Right, 1.4f * north.Left);
    EXPECT_GT(south.Left, 1.4f * south.Right);
    EXPECT_LT(ListenAt(mio, sound.Far, 0).Both(), 0.5f * north.Both());
    // The visitor is still at the far place. Players must go on playing there, so distance lowers
    // their volume but does not stop them.
    for (FieldSoundPlayer* player : mio.GetApp().Scenes().FindAll<FieldSoundPlayer>()) {
      EXPECT_TRUE(player->AudioSource().IsPlaying());
    }
  }
}

TEST_F(FieldSoundsTest, TheSidesAreThoseOfThePicture) {
  Visitor& mio = ArriveInSilence(Plaza);
  mio.StandAt({-5, 0, 11}, 0);
  // Walking from 11 to 9.5 turns the visitor to the south, but the view stays as StandAt has set
  // it. The fountain remains on the right, so the sides follow the view and not the figure.
  mio.WalkTo({-5, 0, 9.5f});
  const Level towardsTheCamera = Listen();
  EXPECT_GT(towardsTheCamera.Right, 2 * towardsTheCamera.Left);
}

TEST_F(FieldSoundsTest, TheyObeyTheSettingAndAreSilentWithoutEars) {
  Visitor& mio = ArriveInSilence(Plaza);
  const float usual = ListenAt(mio, {-5, 0, 10}, 90).Both();
  SeSoundSettings& effects = SoundManager::Current().SeSettings;
  effects.IsOn.Set(false);
  // Changed while the effects are off: a new volume must not make them audible.
  effects.Volume.Set(1);
  EXPECT_EQ(Listen().Both(), 0);
  effects.IsOn.Set(true);
  // Full volume is about twice as loud as the usual setting. The tolerance is wide because another
  // stretch of the sound is measured each time.
  EXPECT_NEAR(Listen().Both() / usual, 2, 0.4);

  // Without an enabled listener nothing may be heard, although the effects are on again.
  AudioListener::Current()->SetEnabled(false);
  mio.Step();
  EXPECT_EQ(Listen().Both(), 0);
}

TEST_F(FieldSoundsTest, TheJukeboxShowsItsMusicWhichKeepsInStepWithThatOfThePlace) {
  Visitor& mio = Out.Arrive(Roof);
  const AudioSource& music = *SoundManager::Current().Bgm().Source();
  const AudioSource& tune = Nearest<AudioVisualizer>(mio).Owner()->Get<AudioEmitter>()->Source();
  // The second pass comes 110 seconds after the first, so even a small drift between the two would
  // have grown beyond the hundredth of a second allowed.
  for (const double seconds : {1.0, 110.0}) {
    mio.Step(seconds);
    EXPECT_TRUE(music.IsPlaying());
    EXPECT_NEAR(tune.Time(), music.Time(), 0.01);
  }
  // Counts the fully opaque pixels of the visualizer's picture, after a wait in which it can
  // follow the sound.
  const auto litPixels = [&] {
    mio.Step(1.3);
    const auto* image = Nearest<AudioVisualizer>(mio).GetInChildren<RawImage>();
    return std::ranges::count(image->GetTexture()->Pixels(), 255, &Color32::A);
  };
  const auto playing = litPixels();
  // The visualizer stays while its clip is taken away. What is still lit then is its picture of
  // silence, and music has to light more than three times as much.
  Nearest<AudioVisualizer>(mio).Owner()->Get<AudioEmitter>()->Source().SetClip(nullptr);
  EXPECT_GT(playing, 3 * litPixels());
}

}  // namespace
}  // namespace Zorvan
