/*
 * Helpers that measure, convert, fetch and place sounds, without any state of their own. Ogg data
 * from Base64 text or from the network ends up in ConvertToAudioClip, which checks it and decodes
 * it. The distance helpers move one key in each of a source's two curves, on a scale where 1 is
 * the maximum distance.
 */
#include "app/audio/AudioUtilities.h"

#include "app/audio/files/SaveWav.h"
#include "engine/audio/AudioCodec.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Tasks.h"
#include "engine/platform/Platform.h"
#include "engine/store/Base64.h"

namespace Zorvan {

float AudioUtilities::GetLoudness(const AudioClip& clip, int clipPosition, int sampleLength) {
  // The window ends just before the position: 1000 with a length of 256 starts at 744. At position
  // 100 it would start at -156, so the result is 0.
  const int start = clipPosition - sampleLength;
  if (start < 0 || start >= clip.Frames() || sampleLength <= 0) return 0;
  std::vector<float> samples(sampleLength);
  clip.Read(samples, start);
  float sum = 0;
  for (const float sample : samples) sum += std::abs(sample);
  return sum / static_cast<float>(sampleLength);
}

std::string AudioUtilities::GetWavData(const Clip& clip) {
  return clip ? SaveWav::Save("audio.wav", *clip, false) : "";
}

std::string AudioUtilities::GetWavData(std::span<const float> samples, int rate, int channels) {
  return samples.empty() ? "" : SaveWav::Save("audio.wav", samples, rate, channels, false);
}

AudioUtilities::Clip AudioUtilities::FromBase64Ogg(std::string_view base64Ogg) {
  const auto bytes = DecodeBase64(base64Ogg);
  if (!bytes) throw std::runtime_error("the sound is no Base64 text");
  return ConvertToAudioClip(*bytes);
}

AudioUtilities::Clip AudioUtilities::ConvertToAudioClip(std::string_view ogg) {
  // An Ogg stream begins with these four bytes, so other data is turned away before it reaches the
  // decoder.
  if (!ogg.starts_with("OggS")) throw std::runtime_error("the sound is no Ogg file");
  return DecodeAudio(ogg, "ogg_clip");
}

Task<AudioUtilities::Clip> AudioUtilities::FetchAndDecodeOggFileAsync(std::string url,
                                                                      CancelToken token) {
  HttpResponse response = co_await SendHttp({.Url = url}, token);
  if (!response.IsSuccess()) co_return nullptr;
  // The body is moved into the worker's function, which decodes it away from the calling thread.
  const Clip clip =
      co_await OnWorker([bytes = std::move(response.Body)] { return ConvertToAudioClip(bytes); });
  // Decoding itself doesn't look at the token, so a cancel that came meanwhile takes effect here
  // and no clip is handed out.
  token.ThrowIfCanceled();
  co_return clip;
}

Task<AudioUtilities::Clip> AudioUtilities::DownloadOggFileAndConvertToAudioClipAsync(
    std::string url, CancelToken token) {
  return OrNone(FetchAndDecodeOggFileAsync(std::move(url), token), token);
}

void AudioUtilities::SetupDistanceAttenuation(AudioSource& source, int minDistance,
                                              int maxDistance) {
  source.SetMaxDistance(static_cast<float>(maxDistance));
  // Curve times are fractions of the maximum distance: 5 of 20 puts the key at 0.25. A maximum of
  // 0 would divide by zero, so the key then goes to the end.
  const float time = maxDistance > 0 ? static_cast<float>(minDistance) / maxDistance : 1;
  ModifyCurve(source, CurveKind::Rolloff, time);
  ModifyCurve(source, CurveKind::SpatialBlend, time);
}

void AudioUtilities::ModifyCurve(AudioSource& source, CurveKind kind, float time) {
  if (kind == CurveKind::Rolloff) {
    source.SetRolloffCurve(SetupMidKey(source.RolloffCurve(), time));
  } else {
    source.SetSpatialBlendCurve(SetupMidKey(source.SpatialBlendCurve(), time));
  }
}

DistanceCurve AudioUtilities::SetupMidKey(DistanceCurve keys, float time) {
  // A curve with fewer than two keys has no middle one and comes back unchanged.
  if (keys.Keys.size() >= 2) keys.Keys[1].Time = time;
  return keys;
}

void AudioUtilities::ClearDistanceAttenuation(AudioSource& source) {
  source.SetSpatialBlend(0);
}

}  // namespace Zorvan
