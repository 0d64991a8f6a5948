/*
 * Checks the smaller audio tools with made-up sound: file hashes, meters, the karaoke mix, stream
 * recording, the microphone recorder, the visualizer and the mute notice. Tone makes a sine of
 * known level, Playing sends it through a reader, ResultOf waits for a task and Peak measures a
 * stretch of the result. Since inputs are plain tones, the expected peaks are simple products of
 * levels and volumes, and silent stretches show delays.
 */
#include <sys/resource.h>

#include <csignal>
#include <numbers>

#include "app/audio/AudioUtilities.h"
#include "app/audio/device/DeviceAudioSettingUtility.h"
#include "app/audio/files/AudioClipMixerUtility.h"
#include "app/audio/files/HashUtil.h"
#include "app/audio/filters/AudioFilterSaver.h"
#include "app/audio/filters/AudioSourceInputPusher.h"
#include "app/audio/meters/LoudnessMeter.h"
#include "app/audio/recording/DynamicRecorder.h"
#include "app/audio/world/AudioVisualizer.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/device/Device.h"
#include "engine/graphics/Texture.h"
#include "engine/store/FileStore.h"
#include "engine/ui/Canvas.h"
#include "tests/support/ScreenTest.h"

namespace Zorvan {
namespace {

// One channel at 48,000 samples a second, with level as its peak: 1.5 seconds make 72,000 samples.
std::shared_ptr<AudioClip> Tone(float hertz, float level, double seconds) {
  std::vector<float> samples(static_cast<std::size_t>(48'000 * seconds));
  for (std::size_t i = 0; i < samples.size(); ++i) {
    samples[i] = level * static_cast<float>(std::sin(2 * std::numbers::pi * hertz * i / 48'000));
  }
  return std::make_shared<AudioClip>("tone", std::move(samples), 1, 48'000);
}

// From and to are in seconds. They must enclose at least one frame, since the maximum of an empty
// range is undefined.
float Peak(const AudioClip& clip, double from, double to) {
  std::vector<float> samples(static_cast<std::size_t>((to - from) * clip.Rate()) * clip.Channels());
  clip.Read(samples, static_cast<int>(from * clip.Rate()));
  return std::ranges::max(samples);
}

class ToolkitTest : public ScreenTest {
 protected:
  template <class T>
  T ResultOf(Task<T> task) {
    Until([&] { return !task.IsPending(); }, "the sound");
    return task.Result();
  }
  AudioFilterReader* Playing(const char* name, std::shared_ptr<AudioClip> clip) {
    auto* reader = SceneObject::Create(name)->Add<AudioFilterReader>();
    reader->Get<AudioEmitter>()->Source().SetClip(std::move(clip));
    reader->Get<AudioEmitter>()->Source().Play();
    return reader;
  }
};

TEST_F(ToolkitTest, TemporaryFilesKeepTheirNames) {
  // The last row shows that characters are hashed by their code and not as UTF-8 bytes: é is the
  // single value E9, 811C9DC5 xor E9 is 811C9D2C, and that times the FNV prime 01000193 is
  // 6C0B6C44 in 32 bits.
  for (const auto& [id, name] :
       {std::pair("", "811C9DC5"), {"bgm_clip", "FB53863C"}, {"é", "6C0B6C44"}}) {
    EXPECT_EQ(HashUtil::SimpleFNV1aHash(id), name);
  }
}

TEST_F(ToolkitTest, AMeterHoldsItsPeakUntilItsWindowEnds) {
  LoudnessMeterShort meter(6);
  meter.Calculate(std::vector<std::int16_t>{0, -16384, 5});
  meter.Calculate(std::vector<std::int16_t>{9, 9, 9});
  // 16384 / 32768 = 0.5: the sign doesn't matter, and the quieter second block doesn't lower the
  // peak.
  EXPECT_NEAR(meter.Loudness(), 0.5, 0.001);
  // The window of 6 samples is used up by now. The seventh, 30000, goes with it, and only 3277
  // counts for the new one: 3277 / 32768 = 0.1.
  meter.Calculate(std::vector<std::int16_t>{30000, 3277});
  EXPECT_NEAR(meter.Loudness(), 0.1, 0.001);
}

TEST_F(ToolkitTest, AMixIsLateByItsLatencyNeverClipsAndLeavesItsClipsToBeHadAgain) {
  using Mixer = AudioClipMixerUtility;
  // Counted in samples of two channels and deliberately odd: it has to come out as 24,000 whole
  // frames, which is half a second.
  const int halfSecond = 47'999;
  const std::string path = ResultOf(Mixer::MixAudioClipsToOggFileAsync(
      Tone(200, 1, 1.5), Tone(200, 0.5f, 1.5), halfSecond, 2, 1));
  const auto mix = AudioUtilities::ConvertToAudioClip(*Platform::Current().Data().Read(path));
  // 72,000 frames of tone and 24,000 of latency.
  EXPECT_EQ(mix->Frames(), 96'000);
  // The second tone is alone at first, at 0.5 times its volume of 1. The first joins half a second
  // later at 1 times 2, and the sum is held at 1.
  EXPECT_NEAR(Peak(*mix, 0.1, 0.4), 0.5, 0.03);
  EXPECT_NEAR(Peak(*mix, 0.6, 1.4), 1, 0.05);
  EXPECT_FALSE(Platform::Current().Data().Exists(Mixer::MIXED_FILE_PATH()));

  const KaraokeArchivedAudioClipInfo info{1, 48'000, 72'000};
  // Without this file the voice has to come back empty while the other clip is still found.
  Platform::Current().Data().Delete(Mixer::VOICE_FILE_PATH());
  const auto [bgm, voice] =
      ResultOf(Mixer::TryRetrievalAudioClipFromFilesAsync(info, info, halfSecond));
  EXPECT_FALSE(voice);
  // Compared as whole WAV data, so the clip must come back from its file sample for sample.
  EXPECT_TRUE(AudioUtilities::GetWavData(bgm) == AudioUtilities::GetWavData(Tone(200, 1, 1.5)));
}

TEST_F(ToolkitTest, StreamsAreDelayedMixedPushedAndSaved) {
  AudioFilterReader* voice = Playing("voice", Tone(200, 0.8f, 2));
  AudioFilterReader* bgm = Playing("bgm", Tone(200, 0.4f, 2));
  voice->SetVolume(0.5f);
  // 48,000 samples over two channels hold this stream back by half a second.
  bgm->SetBufferSize(48'000);
  auto* mixer = SceneObject::Create("mix")->Add<AudioFilterMixer>();
  mixer->AddAsync(voice).Forget();
  mixer->AddAsync(bgm).Forget();
  AudioSourceInputPusher pusher(*mixer);
  std::size_t pushed = 0;
  pusher.SetCallback([&](std::span<const float> block) { pushed += block.size(); });
  AudioFilterSaver saver("Karaoke");
  // The recording begins with 250 ms of silence, and the empty entry among the readers has to be
  // passed over. Clips are later asked for by the names of the readers' objects.
  saver.StartRecording(250, {voice, nullptr, bgm, mixer});
  Step(1);
  // Nothing can be fetched before the recording is stopped.
  EXPECT_FALSE(ResultOf(saver.GetAudioClipAsync("voice", {}, {})));
  saver.StopRecording();
  EXPECT_NEAR(pushed, 96'000, 4000);

  const auto mix = ResultOf(saver.GetAudioClipAsync("mix", {}, {}));
  // The second stream is still silent here. The voice's 0.8 * 0.5 = 0.4 leaves the mixer of two
  // inputs as 0.2.
  EXPECT_NEAR(Peak(*mix, 0.3, 0.6), 0.2, 0.01);
  const auto sung = ResultOf(saver.GetAudioClipAsync("voice", {.ForceMono = true}, {}));
  EXPECT_EQ(sung->Channels(), 1);
  EXPECT_EQ(Peak(*sung, 0, 0.25), 0);
  EXPECT_NEAR(Peak(*sung, 0.3, 1), 0.4, 0.01);
  // A clip can be fetched once; the voice was taken just above.
  EXPECT_FALSE(ResultOf(saver.GetAudioClipAsync("voice", {}, {})));
  const auto played = ResultOf(saver.GetAudioClipAsync("bgm", {.PreAmplifier = 2}, {}));
  // 0.25 seconds of lead and 0.5 of buffer keep this one silent until 0.75. After that it is 0.4
  // times the amplifier's 2.
  EXPECT_EQ(Peak(*played, 0, 0.73), 0);
  EXPECT_NEAR(Peak(*played, 0.8, 1.2), 0.8, 0.01);
}

TEST_F(ToolkitTest, ARecordingGoesOnWhenTheDiskIsFull) {
  AudioFilterReader* voice = Playing("voice", Tone(200, 0.8f, 2));
  AudioFilterSaver saver("Karaoke");
  saver.StartRecording(0, {voice});
  Step(0.5);
  // A write beyond the file size limit would otherwise end the process with this signal; ignored,
  // it turns into a failed write.
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit usual;
  getrlimit(RLIMIT_FSIZE, &usual);
  // Only the soft limit is lowered. The hard one stays, so the usual value can be set again.
  const rlimit full{100'000, usual.rlim_max};
  setrlimit(RLIMIT_FSIZE, &full);
  Step(0.5);
  setrlimit(RLIMIT_FSIZE, &usual);
  Step(0.5);
  saver.StopRecording();
  const auto sung = ResultOf(saver.GetAudioClipAsync("voice", {}, {}));
  EXPECT_NEAR(sung->Seconds(), 1.5, 0.05);
  // One stretch each from before, during and after the limit: none of them may be lost or silent.
  for (const double at : {0.2, 0.7, 1.2}) EXPECT_NEAR(Peak(*sung, at, at + 0.2), 0.8, 0.01);
}

TEST_F(ToolkitTest, ARecordingEndsByHandInWholeSecondsOrAtItsLimit) {
  Platform::Current().Microphone().SetSignal([](double t) { return 0.3f * std::sin(2000 * t); });
  DynamicRecorder recorder(4);
  int maxed = 0;
  SubscriptionBag bag;
  recorder.OnRecordingLengthMaxed.Subscribe(bag, [&] { ++maxed; });
  EXPECT_FALSE(recorder.EndRecording());
  const Task<bool> first = recorder.StartRecordingAsync({});
  // Ends between whole seconds, so that the cut is seen: 2.3 seconds become 2 * 44,100 = 88,200
  // frames.
  Step(2.3);
  EXPECT_GT(recorder.Loudness(), 0.5f);
  const auto clip = recorder.EndRecording();
  EXPECT_TRUE(ResultOf(first));
  EXPECT_EQ(clip->Frames(), 88'200);
  EXPECT_NEAR(Peak(*clip, 1, 2), 0.3, 0.02);
  EXPECT_FALSE(Platform::Current().Microphone().IsListenedTo());

  // The task lasts as long as the recording, so waiting for it here runs up to the limit of 4
  // seconds.
  EXPECT_TRUE(ResultOf(recorder.StartRecordingAsync({})));
  EXPECT_EQ(maxed, 1);
  EXPECT_EQ(recorder.EndRecording()->Frames(), 4 * 44'100);
}

TEST_F(ToolkitTest, TheVisualizerShowsAToneInItsBand) {
  auto* bars = Template::Instantiate<AudioVisualizer>(Canvas::Create("canvas")->Owner());
  AudioSource& source = bars->GetInChildren<AudioEmitter>()->Source();
  // There are 512 bands up to 24,000 Hz, each 46.875 Hz wide, so band 20 lies at 937.5 Hz.
  source.SetClip(Tone(20 * 24'000.f / 512, 1, 2));
  source.Play();
  Step(0.9);
  EXPECT_EQ(std::ranges::max_element(bars->Bands()) - bars->Bands().begin(), 20);
  const Texture& picture = *bars->GetInChildren<RawImage>()->GetTexture();
  // The picture has a column for each band: at this height the tone's column is drawn stronger
  // than a quiet one.
  EXPECT_GT(picture.GetPixel(20, 30).A, picture.GetPixel(60, 30).A);
}

TEST_F(ToolkitTest, AMutedDeviceIsPointedOut) {
  DeviceAudioSettingUtility::CheckAndShowMuteNoticeAsync({}).Forget();
  EXPECT_FALSE(Dialogs().IsOpenDialog());
  Platform::Current().Device().Volume.Step = 0;
  DeviceAudioSettingUtility::CheckAndShowMuteNoticeAsync({}).Forget();
  WaitForText("端末設定");
}

}  // namespace
}  // namespace Zorvan
