#pragma once

#include <memory>
#include <span>
#include <string>

#include "engine/audio/DistanceCurve.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioClip;
class AudioSource;

class AudioUtilities {
 public:
  using Clip = std::shared_ptr<AudioClip>;
  enum class CurveKind { Rolloff, SpatialBlend };

  // The mean level of the samples before a position; 0 where these are not in the clip.
  static float GetLoudness(const AudioClip& clip, int clipPosition, int sampleLength);
  // Nothing for nothing, not even a header.
  static std::string GetWavData(const Clip& clip);
  static std::string GetWavData(std::span<const float> samples, int rate, int channels);

  // What is no Ogg Vorbis throws std::runtime_error.
  static Clip FromBase64Ogg(std::string_view base64Ogg);
  static Clip ConvertToAudioClip(std::string_view ogg);
  // None when the file could not be fetched.
  static Task<Clip> FetchAndDecodeOggFileAsync(std::string url, CancelToken token);
  // None also when it is no sound.
  static Task<Clip> DownloadOggFileAndConvertToAudioClipAsync(std::string url, CancelToken token);

  static void SetupDistanceAttenuation(AudioSource& source, int minDistance, int maxDistance);
  // The second key of a curve stands for the minimum distance.
  static void ModifyCurve(AudioSource& source, CurveKind kind, float time);
  static DistanceCurve SetupMidKey(DistanceCurve keys, float time);
  // It sounds the same everywhere.
  static void ClearDistanceAttenuation(AudioSource& source);
};

}  // namespace Zorvan
