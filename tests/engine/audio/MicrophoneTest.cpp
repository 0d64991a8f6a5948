/*
 * Feeds a microphone from a function of time and advances it by hand, so recordings and streams
 * can be compared with known values without hardware. A recording fills a clip, while a stream
 * adds what it has received to a block for the loudspeakers. One test uses a device that appears
 * later and delivers in real time. The last one looks at source filters and moves the mixer on
 * with Skip.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <thread>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/audio/MicrophoneRecording.h"
#include "engine/audio/MicrophoneStream.h"
#include "engine/drive/AppDriver.h"
#include "tests/support/ExpectedLog.h"

namespace Zorvan {

namespace {

TEST(MicrophoneTest, ARecordingFillsItsClipAtItsOwnRateAndStopsOrLoops) {
  MicrophoneDevice microphone(MicrophoneDevice::Use::Signal);
  microphone.SetSignal([](double seconds) { return static_cast<float>(seconds / 2); });
  const MicrophoneRecording once(microphone, 1, 44'100, false),
      looping(microphone, 1, 44'100, true);
  EXPECT_EQ(once.Position(), 0);
  // Half a second more than the clips hold: one recording stops full at 44100, the other has
  // wrapped around to 22050.
  microphone.Advance(1.5);
  EXPECT_EQ(once.Position(), 44'100);
  EXPECT_NEAR(looping.Position(), 22'050, 2);
  float sample = 0;
  once.Clip()->Read({&sample, 1}, 11'025);
  EXPECT_NEAR(sample, 0.125, 0.002);
  // Frame 11025 is a quarter of a second in. The looping clip was written over there at 1.25
  // seconds, so it holds 1.25 / 2 = 0.625 instead of 0.125.
  looping.Clip()->Read({&sample, 1}, 11'025);
  EXPECT_NEAR(sample, 0.625, 0.002);
}

TEST(MicrophoneTest, AVoiceIsSoonInTimeAgainWhenTheLoudspeakersHaveStumbled) {
  MicrophoneDevice microphone(MicrophoneDevice::Use::Signal);
  // Somebody sings, and is loud for a moment at each full second.
  microphone.SetSignal([](double seconds) {
    const float loudness = std::fmod(seconds, 1) < 0.02 ? 0.9f : 0.1f;
    // The remainder is taken before the cast to float, which keeps the phase exact at later times.
    // As 440 is whole, the wave joins up from one second to the next.
    return loudness * std::sin(static_cast<float>(std::fmod(seconds, 1) * 440 * 6.2831853));
  });
  MicrophoneStream stream(microphone);
  double now = 0;
  const auto hearLateness = [&](int seconds) {
    double lateness = 0;
    for (int block = 0; block < 100 * seconds; ++block, now += 0.01) {
      microphone.Advance(0.01);
      std::array<float, 2 * MicrophoneDevice::BlockFrames> heard{};
      stream.AddTo(heard);
      // Only the loud moment exceeds 0.5, so this keeps how far into the second it was last heard,
      // which is the delay of the stream.
      if (std::ranges::max(heard) > 0.5f) lateness = std::fmod(now, 1);
    }
    return lateness;
  };
  const double usual = hearLateness(3);
  // The microphone goes on for 0.1 seconds while nobody takes anything from the stream, so that
  // much sound piles up.
  microphone.Advance(0.1);
  now += 0.1;
  EXPECT_GT(hearLateness(1), usual + 0.08);
  // The stream has to work off the pile by itself; the last loud moment of these eight seconds
  // counts.
  EXPECT_LT(hearLateness(8), usual + 0.03);
}

TEST(MicrophoneTest, AQuietVoiceDoesNotCrackleWhileItComesBackIntoTime) {
  MicrophoneDevice microphone(MicrophoneDevice::Use::Signal);
  microphone.SetSignal([](double seconds) {
    return 0.01f * std::sin(static_cast<float>(std::fmod(seconds, 1) * 220 * 6.2831853));
  });
  MicrophoneStream stream(microphone);
  float last = 0, steepest = 0;
  const auto hear = [&](int seconds) {
    for (int block = 0; block < 100 * seconds; ++block) {
      microphone.Advance(0.01);
      std::array<float, 2 * MicrophoneDevice::BlockFrames> heard{};
      stream.AddTo(heard);
      for (std::size_t i = 0; i < heard.size(); i += 2) {
        // The largest step between neighbouring left samples stands for a crackle. The last sample
        // is kept between blocks, so a jump at their border counts too.
        steepest = std::max(steepest, std::abs(heard[i] - last));
        last = heard[i];
      }
    }
  };
  hear(2);
  const float usual = steepest;
  microphone.Advance(0.1);
  hear(4);
  // The steepest step is never reset, so this allows the catching up at most a fifth more than the
  // undisturbed voice had.
  EXPECT_LT(steepest, 1.2f * usual);
}

TEST(MicrophoneTest, OneThatIsPluggedInLaterDeliversOnItsOwnThread) {
  SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "none", SDL_HINT_OVERRIDE);
  const ExpectedLog log("No sound device");
  AppDriver app({.HasSound = true});
  MicrophoneDevice& microphone = Platform::Current().Microphone();
  // Begun while there is no device, and it must start to fill once one appears.
  const MicrophoneRecording recording(microphone, 1, 48'000, false);
  app.Step(4);
  EXPECT_FALSE(microphone.IsPresent());
  SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
  EXPECT_TRUE(microphone.IsPresent());
  app.Step(4);
  // The device delivers in real time and not by steps of the app, so this waits for the first
  // samples, at least five seconds before it gives up.
  for (int i = 0; i < 5000 && recording.Position() == 0; ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_GT(recording.Position(), 0);
  SDL_ResetHint(SDL_HINT_AUDIODRIVER);
}

TEST(AudioFilterTest, AFilterSeesEveryBlockBeforeVolumeAndMuteAlsoWithoutADevice) {
  AudioMixer mixer;
  const auto source = mixer.CreateSource();
  std::vector<float> seen;
  const int filter = source->AddFilter(
      [&](std::span<float> block) { seen.insert(seen.end(), block.begin(), block.end()); });
  mixer.Skip(300);
  source->SetMute(true);
  source->PlayOneShot(
      std::make_shared<AudioClip>("", std::vector(1000, 0.5f), 1, AudioMixer::Rate));
  mixer.Skip(300);
  source->RemoveFilter(filter);
  mixer.Skip(300);
  // Two calls of 300 stereo frames make 1200 samples; the third comes after the filter was
  // removed.
  ASSERT_EQ(seen.size(), 1200u);
  EXPECT_EQ(seen[599], 0);
  // The first sample of the sound after 600 of silence, at its full 0.5 although the source is
  // muted.
  EXPECT_EQ(seen[600], 0.5f);
}

}  // namespace

}  // namespace Zorvan
