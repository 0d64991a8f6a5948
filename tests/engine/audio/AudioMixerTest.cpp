/*
 * Checks the mixer sample by sample: a test gives a source a clip, starts it and pulls frames with
 * Mix, so time passes just as far as frames are asked for. Constant clips make the loudness
 * readable straight from the output. Other tests leave the pulling to an AudioOutput, which is
 * advanced by hand or plays through a device while the test goes on. A source that was cut off
 * leaves a tail in later frames, so LetDieAway has to run before silence can be expected.
 */
#include <SDL.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioOutput.h"
#include "tests/support/ExpectedLog.h"

namespace Zorvan {
namespace {

using testing::ElementsAre;

class AudioMixerTest : public testing::Test {
 protected:
  // At the default rate one clip frame becomes one mixed frame, so frame counts in the tests are
  // clip frames as well.
  static std::shared_ptr<AudioClip> Constant(float value, int frames, int rate = 48000) {
    return std::make_shared<AudioClip>("", std::vector<float>(frames, value), 1, rate);
  }

  // The left side of the next frames.
  std::vector<float> Mix(int frames) {
    // The mixer fills interleaved stereo, two floats for a frame, so the left side lies at the
    // even indices.
    std::vector<float> samples(frames * 2), left;
    Mixer.Mix(samples);
    for (int i = 0; i < frames; ++i) left.push_back(samples[2 * i]);
    return left;
  }

  // What was cut off before is silent then.
  void LetDieAway() { Mix(AudioMixer::Rate / 3); }

  // Stands before Source, whose initializer already calls it; members are built in the order of
  // declaration.
  AudioMixer Mixer;
  std::shared_ptr<AudioSource> Source = Mixer.CreateSource();
};

TEST_F(AudioMixerTest, PlaysAClipToItsEnd) {
  Source->SetClip(
      std::make_shared<AudioClip>("", std::vector<float>{.1f, .2f, .3f, .4f, .5f, .6f}, 2, 48000));
  EXPECT_FALSE(Source->IsPlaying());
  Source->Play();
  EXPECT_TRUE(Source->IsPlaying());
  // Room for four stereo frames while the clip has three, so the last two samples must come out as
  // silence.
  std::vector<float> samples(8);
  Mixer.Mix(samples);
  EXPECT_THAT(samples, ElementsAre(.1f, .2f, .3f, .4f, .5f, .6f, 0, 0));
  EXPECT_FALSE(Source->IsPlaying());
  EXPECT_EQ(Source->Position(), 0);
}

TEST_F(AudioMixerTest, LoopsPausesAndSeeks) {
  Source->SetClip(std::make_shared<AudioClip>("", std::vector<float>{.1f, .2f, .3f}, 1, 48000));
  Source->SetLoop(true);
  Source->SetPosition(1);
  Source->Play();
  // Begins at frame 1 and wraps once: .2 .3, then .1 .2 .3. That stops exactly at the clip's end,
  // which is why the next frames after the pause are .1 and .2.
  EXPECT_THAT(Mix(5), ElementsAre(.2f, .3f, .1f, .2f, .3f));
  Source->Pause();
  EXPECT_FALSE(Source->IsPlaying());
  LetDieAway();
  EXPECT_THAT(Mix(2), ElementsAre(0, 0));
  Source->Unpause();
  EXPECT_THAT(Mix(2), ElementsAre(.1f, .2f));
  Source->Play();
  EXPECT_EQ(Source->Position(), 0) << "starts over";
  EXPECT_TRUE(Source->IsPlaying());
  Source->Stop();
  EXPECT_EQ(Source->Position(), 0);
  LetDieAway();
  Source->SetLoop(false);
  // One second lies far behind the end of a clip of three frames, and without the loop nothing
  // wraps back.
  Source->SetTime(1);
  Source->Play();
  EXPECT_THAT(Mix(2), ElementsAre(0, 0)) << "at the end there is silence";
}

TEST_F(AudioMixerTest, OneShotsOverlapAtTheSourcesVolume) {
  Source->SetVolume(0.5f);
  Source->SetClip(Constant(0.2f, 1000));
  Source->Play();
  Source->PlayOneShot(Constant(0.4f, 2), 2);
  Source->PlayOneShot(Constant(0.2f, 1));
  // The volume of 0.5 applies to the sum: 0.5 * (0.2 + 0.4 * 2 + 0.2) = 0.6, then 0.5 * (0.2 +
  // 0.8) = 0.5 without the shorter shot, then 0.5 * 0.2 = 0.1 for the clip alone.
  EXPECT_THAT(Mix(3), testing::Pointwise(testing::FloatEq(), {0.6f, 0.5f, 0.1f}));

  Source->Stop();
  LetDieAway();
  Source->PlayOneShot(Constant(0.4f, 1000));
  EXPECT_TRUE(Source->IsPlaying());
  Source->Stop();
  EXPECT_FALSE(Source->IsPlaying());
  // No frame of the one-shot was mixed before Stop, so there is no tail to wait for here.
  EXPECT_THAT(Mix(1), ElementsAre(0));
}

TEST_F(AudioMixerTest, MutedSoundPlaysOnAndLoudSoundIsCut) {
  Source->SetClip(Constant(0.4f, 1000));
  Source->SetMute(true);
  Source->Play();
  EXPECT_THAT(Mix(300), testing::Each(0));
  EXPECT_EQ(Source->Position(), 300);
  Source->SetMute(false);
  Source->SetVolume(3);
  // The gain climbs from 0 to 3 within these 256 frames. At its end 0.4 * 3 = 1.2 is more than the
  // limiter lets through, so the last sample sits on the ceiling.
  const auto samples = Mix(256);
  EXPECT_LT(samples.front(), 0.01f) << "glides instead of clicking";
  EXPECT_FLOAT_EQ(samples.back(), Limiter::Ceiling);
}

TEST_F(AudioMixerTest, WhatIsCutOffDiesAwayInsteadOfClicking) {
  // The lambdas look at Source when they are called, so they cut the source of the current round.
  // The last one gives up the test's own reference, which is why each round creates a new source.
  const std::function<void()> cuts[] = {[&] { Source->Pause(); }, [&] { Source->Stop(); },
                                        [&] { Source->SetClip(nullptr); }, [&] { Source.reset(); }};
  for (const auto& cut : cuts) {
    Source = Mixer.CreateSource();
    Source->SetClip(Constant(0.4f, 48000));
    Source->Play();
    Mix(256);
    cut();
    const auto rest = Mix(4800);
    EXPECT_NEAR(rest.front(), 0.4f, 0.001f);
    EXPECT_EQ(rest.back(), 0);
    // With steps of at most 0.001 the way from 0.4 to 0 takes at least 400 frames; a hard cut
    // would be one step of 0.4.
    for (std::size_t i = 1; i < rest.size(); ++i) ASSERT_NEAR(rest[i], rest[i - 1], 0.001f) << i;
  }
}

TEST_F(AudioMixerTest, MusicThatIsCutOffFadesAndDoesNotJustStop) {
  Source->SetClip(Constant(0.4f, 1000));
  Source->SetLoop(true);
  Source->Play();
  Mix(256);
  Source->Pause();
  const auto rest = Mix(19200);
  // A looping source fades more slowly than the one above, which was silent after 4800 frames: at
  // 7200 frames, 0.15 seconds, half of 0.4 is still there.
  EXPECT_NEAR(rest[7200], 0.2f, 0.01f);
  EXPECT_EQ(rest.back(), 0);
}

TEST_F(AudioMixerTest, AFadeTakesTheTimeForWhichTheSourceIsHeard) {
  Source->SetVolume(0);
  // The fade of 0.1 seconds is 4800 frames long, but it does not begin while the source has no
  // clip, so the 4800 frames mixed next leave the volume at 0.
  Source->SetVolume(0.8f, 0.1);
  Mix(4800);
  EXPECT_EQ(Source->Volume(), 0) << "the clip still loads";
  Source->SetClip(Constant(0.5f, 48000));
  Source->Play();
  Mix(2400);
  EXPECT_NEAR(Source->Volume(), 0.4f, 0.001f);
  // The clip's 0.5 at the full volume of 0.8 gives 0.4. The tolerance is wide because the fade has
  // only just arrived.
  EXPECT_NEAR(Mix(2400).back(), 0.4f, 0.03f);
  EXPECT_FLOAT_EQ(Source->Volume(), 0.8f);
}

TEST_F(AudioMixerTest, ASourceIsAsLoudAsItsGroupIsWheneverItBegins) {
  AudioGroup films;
  films.SetVolume(0.5f);
  Source->SetClip(Constant(0.4f, 9999));
  Source->SetVolume(0.5f);
  for (const bool isFilm : {false, true}) {
    if (isFilm) Source->SetGroup(films);
    AudioGroup& group = isFilm ? films : Mixer.Others();
    Source->Play();
    Mix(256);
    // Clip, source and group multiply: 0.4 * 0.5 = 0.2 times the group's volume, so 0.1 for the
    // films.
    EXPECT_FLOAT_EQ(Mix(1)[0], 0.2f * group.Volume()) << isFilm;
    group.SetVolume(0);
    // A changed group volume needs some frames to take effect, so the silence is looked for after
    // them.
    Mix(256);
    EXPECT_EQ(Mix(1)[0], 0) << isFilm;
    EXPECT_EQ(Source->Level(), 0);
    group.SetVolume(1);
  }
}

TEST_F(AudioMixerTest, KeepsPitchAndLengthAtAnyRate) {
  for (int rate : {8000, 44100, 96000}) {
    std::vector<float> sine;
    // A tenth of a second at the clip's own rate, which makes 4800 mixed frames whatever the rate
    // is. Mixing 4799 therefore leaves the source playing, and one more frame ends it.
    for (int i = 0; i < rate / 10; ++i) sine.push_back(std::sin(6.2831853f * 200 * i / rate) / 2);
    Source->SetClip(std::make_shared<AudioClip>("", sine, 1, rate));
    Source->Play();
    const auto samples = Mix(4799);
    EXPECT_TRUE(Source->IsPlaying());
    for (int i = 10; i < 4780; ++i) {
      ASSERT_NEAR(samples[i], std::sin(6.2831853f * 200 * i / 48000) / 2, 0.005) << rate << " " << i;
    }
    Mix(1);
    EXPECT_FALSE(Source->IsPlaying());
  }
}

TEST_F(AudioMixerTest, SilentOutputKeepsTime) {
  AudioOutput output(Mixer, AudioOutput::Use::Silence);
  EXPECT_FALSE(output.HasDevice());
  // Time passes in whole blocks.
  constexpr double Block = static_cast<double>(AudioMixer::BlockFrames) / AudioMixer::Rate;
  Source->SetClip(Constant(1, 44100, 44100));
  Source->Play();
  for (int frame = 0; frame < 59; ++frame) output.Advance(1.0 / 60);
  EXPECT_TRUE(Source->IsPlaying());
  EXPECT_NEAR(Source->Time(), 59.0 / 60, Block);
  output.SetPaused(true);
  // While the output is paused even ten seconds must not use up the last sixtieth of the clip.
  output.Advance(10);
  EXPECT_TRUE(Source->IsPlaying());
  output.SetPaused(false);
  // The source may lag behind by up to a block, so one more block makes sure that the end is
  // reached.
  output.Advance(1.0 / 60 + Block);
  EXPECT_FALSE(Source->IsPlaying());

  Source->SetLoop(true);
  Source->Play();
  output.Advance(3600.25);
  EXPECT_NEAR(Source->Time(), 0.25, Block);
}

TEST_F(AudioMixerTest, ADeviceThatComesLaterPlaysAndUntilThenTimePasses) {
  // No driver goes by this name, so opening the device fails. The override priority makes the hint
  // win over the environment variable.
  SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "none", SDL_HINT_OVERRIDE);
  const ExpectedLog log("No sound device");
  AudioOutput output(Mixer);
  Source->SetClip(Constant(1, 44100, 44100));
  Source->Play();
  output.Advance(2);
  EXPECT_FALSE(Source->IsPlaying());
  SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
  // Advance is also where the output tries for a device again, so HasDevice turns true without a
  // new output.
  output.Advance(2);
  EXPECT_TRUE(output.HasDevice());
  SDL_ResetHint(SDL_HINT_AUDIODRIVER);
}

// Each time the buffer grows, voices come later for the rest of the evening.
TEST(SoundHolesTest, AreManyWhenTheyFollowEachOtherAndNotWhenAnEveningHadAFew) {
  constexpr double Block = 0.02;
  for (const auto& [minutes, areMany] : {std::pair{0.2, true}, {20, false}}) {
    SoundHoles holes;
    double now = 1000;
    for (int i = 0; i < 8; ++i) {
      now += minutes * 60;
      // A pause is none.
      holes.SkipPause();
      holes.OnBlock(now, Block);
      holes.OnBlock(now += Block, Block);
      // This block comes 0.1 seconds after the last instead of 0.02, which makes one hole in each
      // round.
      holes.OnBlock(now += 5 * Block, Block);
      // At 12 seconds apart the fourth hole makes them many; at 20 minutes apart even eight do
      // not.
      EXPECT_EQ(holes.AreMany(), areMany && i >= 3) << minutes << " " << i;
    }
    holes.BeginAnew();
    EXPECT_FALSE(holes.AreMany());
  }
}

TEST_F(AudioMixerTest, SurvivesChangesWhileTheDevicePlays) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  AudioOutput output(Mixer);
  ASSERT_TRUE(output.HasDevice());
  const auto clip = Constant(0.1f, 480);
  Source->SetClip(clip);
  Source->Play();
  while (Source->IsPlaying()) {
    // Lives for one round, so sources are created, changed and dropped while the device may be
    // mixing them. The loop lasts until the device has played the 480 frames of the clip.
    const auto other = Mixer.CreateSource();
    other->PlayOneShot(clip);
    other->SetVolume(0.5f);
    clip->Write(std::vector<float>(10, 0.2f), 5);
    std::this_thread::yield();
  }
}

TEST_F(AudioMixerTest, ASampleThatIsNoNumberSilencesNothingElse) {
  for (const float broken : {INFINITY, -INFINITY, NAN}) {
    Source->PlayOneShot(std::make_shared<AudioClip>("", std::vector{broken, 0.f}, 1, 48000));
    EXPECT_TRUE(std::ranges::all_of(Mix(256), [](float sample) { return std::isfinite(sample); }));
  }
  Source->SetClip(Constant(0.5f, 100));
  Source->Play();
  // Infinity or NaN would stay in any running value it got into, so a normal clip must still come
  // out at its exact level afterwards.
  EXPECT_FLOAT_EQ(Mix(1).front(), 0.5f);
}

TEST(AudioSourceTest, MayOutliveItsMixer) {
  auto mixer = std::make_unique<AudioMixer>();
  const auto source = mixer->CreateSource();
  mixer.reset();
  // The source must cope with a new sound after its mixer has been destroyed.
  source->PlayOneShot(std::make_shared<AudioClip>("", 1, 1, 48000));
}

TEST_F(AudioMixerTest, ManyLoudSoundsAreTurnedDownTogetherAndNotCutOff) {
  std::vector<std::shared_ptr<AudioSource>> crowd;
  for (int i = 0; i < 4; ++i) {
    std::vector<float> sine;
    for (int frame = 0; frame < 48000; ++frame) sine.push_back(0.6f * std::sin(frame * 0.05f));
    crowd.push_back(Mixer.CreateSource());
    crowd.back()->SetClip(std::make_shared<AudioClip>("", sine, 1, 48000));
    crowd.back()->Play();
  }
  // Four equal waves add up to a peak of 4 * 0.6 = 2.4. Half a second lets the limiter settle
  // before anything is measured.
  Mix(24000);
  const auto samples = Mix(12000);
  EXPECT_LE(std::ranges::max(samples), Limiter::Ceiling + 1e-4f);
  // A wave that is cut off stands still at its top.
  const auto atTop = [](float sample) { return sample > 0.99f * Limiter::Ceiling; };
  // A whole sine spends about 4.5 percent of its time above 99 percent of its peak, some 540 of
  // 12000 samples. The limit of 1000 leaves room for that but not for flattened tops.
  EXPECT_LT(std::ranges::count_if(samples, atTop), 12000 / 12);

  crowd.clear();
  // Two seconds for the limiter to let go, so that the next clip is no longer turned down.
  Mix(96000);
  Source->SetClip(Constant(0.5f, 100));
  Source->Play();
  EXPECT_FLOAT_EQ(Mix(1).front(), 0.5f);
}

}  // namespace
}  // namespace Zorvan
