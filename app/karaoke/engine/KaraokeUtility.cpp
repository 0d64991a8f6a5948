/*
 * Helper calculations for microphones, sampling rates, latency, pitch, clap detection and song
 * words. They keep no state between calls: what they need comes in as arguments or from the
 * platform and the mixer. Both clap methods share FindClap and differ in how the target is given
 * and how the offset is taken from it. Empty clips, missing names and unreadable sheets give an
 * empty result, not an error.
 */
#include "app/karaoke/engine/KaraokeUtility.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/core/SceneObject.h"
#include "engine/json/Json.h"
#include "engine/karaoke/SongSheet.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/voice/VoiceRecorder.h"

namespace Zorvan {

namespace {

constexpr int WiredRate = 24'000, BluetoothRate = 16'000;

std::optional<int> FindClap(const AudioClip& clip, int target,
                            KaraokeUtility::ClapThresholds thresholds) {
  if (clip.Frames() == 0) return std::nullopt;
  const int last = clip.Frames() - 1;
  const int window = static_cast<int>(
      std::nearbyint(clip.Rate() * thresholds.SamplingWindowLengthInSeconds));
  // With 48'000 frames a second, a window of 0.1 s and target 10'000 this reads frames 5'200 to
  // 14'800, both included, hence the + 1. Clamping keeps a target near an end inside the clip.
  const int first = std::clamp(target - window, 0, last);
  // Only these: it is asked in each picture, and a recording is long.
  std::vector<float> samples(std::clamp(target + window, 0, last) - first + 1);
  clip.Read(samples, first);
  float before = 0;
  for (std::size_t i = 0; i < samples.size(); ++i) {
    const float loud = std::abs(samples[i]);
    // A clap must be loud and rise suddenly. With a threshold of 0.3 and a change of 0.2, a sample
    // of 0.5 counts after 0.1 but not after 0.4.
    if (loud > thresholds.Threshold && loud - before > thresholds.RateOfChangeThreshold) {
      return first + static_cast<int>(i);
    }
    before = loud;
  }
  return std::nullopt;
}

// With an empty line between verses.
std::string WordsOf(const SongSheet& sheet) {
  std::string words;
  std::ptrdiff_t last = 0;
  for (const SongLine& line : sheet.Lines) {
    // Its beginning may still lie in the section before.
    const int middle = (line.At + line.End) / 2;
    // Counts the sections begun by the line's middle. With sections at 0 and 1'000, a line from
    // 950 to 1'250 has its middle at 1'100 and belongs to the second.
    const auto section = std::ranges::count_if(
        sheet.Sections, [&](const SongSection& one) { return one.At <= middle; });
    if (!words.empty() && section != last) words += '\n';
    last = section;
    for (const SongPiece& piece : line.Pieces) words += piece.Text;
    words += '\n';
  }
  return words;
}

}  // namespace

KaraokeUtility::MicrophoneDeviceName KaraokeUtility::GetMicrophoneDeviceName() {
  std::vector<std::string> names;
  if (Platform::Current().Microphone().IsPresent()) names.push_back("Microphone");
  return {ChooseMicrophone(names), AudioMixer::Rate};
}

std::optional<std::string> KaraokeUtility::ChooseMicrophone(const std::vector<std::string>& names) {
  constexpr std::array<std::string_view, 4> standIns = {
      "iPhone audio input", "Android audio input", "Android camcorder input",
      "Android voice recognition input"};
  for (const std::string& name : names) {
    if (std::ranges::find(standIns, name) == standIns.end()) return name;
  }
  return names.empty() ? std::nullopt : std::optional(names.front());
}

int KaraokeUtility::GetMicrophoneSampleRate(const std::string& type, const std::string& uid,
                                            const std::string& deviceName) {
  const auto has = [&](std::string_view word) {
    return type.find(word) != type.npos || uid.find(word) != uid.npos;
  };
  // Exact names are tested before parts of names, and Wired before Bluetooth, so the order decides
  // when several fit.
  if (uid == "Wired Headphones") return WiredRate;
  if (type == "BluetoothA2DPOutput" || type == "BluetoothHFP") return BluetoothRate;
  if (type == "MicrophoneBuiltIn" && uid == "Built-In Microphone" && deviceName == "BluetoothHFP")
    return BluetoothRate;
  if (has("Wired")) return WiredRate;
  if (has("Bluetooth")) return BluetoothRate;
  return AudioMixer::Rate;
}

void KaraokeUtility::SetClosestSamplingRate(VoiceRecorder& recorder, int samplingRate) {
  constexpr std::array rates = {8'000, 12'000, 16'000, 24'000, 48'000};
  // Takes the first allowed rate that isn't lower, so rates must stay sorted: 44'100 becomes
  // 48'000, and 96'000 or 0 gives the highest.
  const auto rate = std::ranges::lower_bound(rates, samplingRate);
  recorder.SetSamplingRate(samplingRate <= 0 || rate == rates.end() ? rates.back() : *rate);
}

int KaraokeUtility::CalcBgmBufferFromLatencyTime(float latencyTime, int channelCount) {
  // Whole frames, or the sides would change places. A little more than a frame is rounding.
  const float frames = std::max(latencyTime, 0.f) * AudioMixer::Rate;
  // At a mixer rate of 48'000 and two channels, 0.1 s is 4'800 frames and 9'600 samples; 4'800.005
  // frames still give 4'800.
  return static_cast<int>(std::ceil(frames - 0.01f)) * channelCount;
}

int KaraokeUtility::CalcNoteNumber(float freq) {
  // The logarithm needs a positive frequency. 440 gives note 69, and 880, an octave higher, 81.
  if (freq <= 0) return 0;
  const auto note = static_cast<float>(12 * std::log2(freq / 440.0) + 69);
  return static_cast<int>(std::nearbyint(note));
}

std::optional<int> KaraokeUtility::DetectClapAtPosition(const AudioClip& clip, int targetSample,
                                                        ClapThresholds thresholds) {
  const auto clap = FindClap(clip, targetSample, thresholds);
  if (!clap) return std::nullopt;
  // Negative when the clap comes before the target: frame 9'520 for target 10'000 at 48'000 is -10
  // ms.
  const float seconds = static_cast<float>(*clap - targetSample) / clip.Rate();
  return static_cast<int>(std::nearbyint(seconds * 1000));
}

std::optional<int> KaraokeUtility::DetectClapAtSecond(const AudioClip& clip, float targetSecond,
                                                      ClapThresholds thresholds) {
  const int target = static_cast<int>(std::nearbyint(clip.Rate() * targetSecond));
  const auto clap = FindClap(clip, target, thresholds);
  if (!clap) return std::nullopt;
  const float seconds = static_cast<float>(*clap) / clip.Rate() - targetSecond;
  return static_cast<int>(std::nearbyint(seconds * 1000));
}

void KaraokeUtility::SetupLyricRenderRoot(SceneObject* telopObject, Camera* lyricRendererCamera) {
  if (!telopObject || !lyricRendererCamera) return;
  telopObject->SetParent(lyricRendererCamera->Owner(), false);
  telopObject->SetLocalPose({0, 0, 10}, {}, Vector3::One());
  const int layer = lyricRendererCamera->Owner()->Layer;
  // The camera draws this layer alone, for layer 5 the mask is 32, so parts added later need the
  // layer too.
  lyricRendererCamera->CullingMask = 1 << layer;
  for (SceneObject* part : telopObject->Descendants(true)) part->Layer = layer;
}

Task<std::string> KaraokeUtility::GetLyricsAsync(std::string telopUrl, CancelToken token) {
  const HttpResponse response = co_await SendHttp({.Url = telopUrl}, token);
  if (!response.IsSuccess()) co_return "";
  try {
    co_return WordsOf(FromJson<SongSheet>(response.Body));
  } catch (const JsonError&) {
    co_return "";
  }
}

}  // namespace Zorvan
