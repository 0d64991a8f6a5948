#include <SDL.h>
#include <gtest/gtest.h>

#include <thread>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/audio/MicrophoneRecording.h"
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
  microphone.Advance(1.5);
  EXPECT_EQ(once.Position(), 44'100);
  EXPECT_NEAR(looping.Position(), 22'050, 2);
  float sample = 0;
  once.Clip()->Read({&sample, 1}, 11'025);
  EXPECT_NEAR(sample, 0.125, 0.002);
  looping.Clip()->Read({&sample, 1}, 11'025);
  EXPECT_NEAR(sample, 0.625, 0.002);
}

TEST(MicrophoneTest, OneThatIsPluggedInLaterDeliversOnItsOwnThread) {
  SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "none", SDL_HINT_OVERRIDE);
  const ExpectedLog log("No sound device");
  AppDriver app({.HasSound = true});
  MicrophoneDevice& microphone = Platform::Current().Microphone();
  const MicrophoneRecording recording(microphone, 1, 48'000, false);
  app.Step(4);
  EXPECT_FALSE(microphone.IsPresent());
  SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
  EXPECT_TRUE(microphone.IsPresent());
  app.Step(4);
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
  ASSERT_EQ(seen.size(), 1200u);
  EXPECT_EQ(seen[599], 0);
  EXPECT_EQ(seen[600], 0.5f);
}

}  // namespace

}  // namespace Zorvan
