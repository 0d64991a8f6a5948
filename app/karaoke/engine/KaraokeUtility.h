#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Task.h"

namespace Zorvan {

class AudioClip;
class Camera;
class SceneObject;
class VoiceRecorder;

// Small things that all karaoke rooms need.
class KaraokeUtility {
 public:
  struct MicrophoneDeviceName {
    // None when there is no microphone.
    std::optional<std::string> DeviceName;
    int SampleRate;
  };
  // The first one that is no stand-in of the system for itself; at the rate of the sound output.
  static MicrophoneDeviceName GetMicrophoneDeviceName();
  static std::optional<std::string> ChooseMicrophone(const std::vector<std::string>& names);
  // By what the system calls the way that the sound takes.
  static int GetMicrophoneSampleRate(const std::string& type, const std::string& uid,
                                     const std::string& deviceName);
  // The next higher one that voices can have.
  static void SetClosestSamplingRate(VoiceRecorder& recorder, int samplingRate);

  // By how many samples music has to wait for a voice that comes so many seconds late.
  static int CalcBgmBufferFromLatencyTime(float latencyTime, int channelCount);
  // 69 is 440 Hz; 0 for silence.
  static int CalcNoteNumber(float freq);

  struct ClapThresholds {
    float Threshold, RateOfChangeThreshold, SamplingWindowLengthInSeconds;
  };
  // How many milliseconds after the expected moment the first clap near it comes.
  static std::optional<int> DetectClapAtPosition(const AudioClip& clip, int targetSample,
                                                 ClapThresholds thresholds);
  static std::optional<int> DetectClapAtSecond(const AudioClip& clip, float targetSecond,
                                               ClapThresholds thresholds);

  // The camera then sees the words alone.
  static void SetupLyricRenderRoot(SceneObject* telopObject, Camera* lyricRendererCamera);
  // The words as plain text.
  static Task<std::string> GetLyricsAsync(std::string telopUrl, CancelToken token);
};

}  // namespace Zorvan
