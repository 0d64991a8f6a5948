/*
 * Encodes samples as WAV in memory and returns the bytes whether or not they are also stored; the
 * overload for a clip reads out its samples and passes them to the other.
 */
#include "app/audio/files/SaveWav.h"

#include "engine/audio/AudioCodec.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"
#include "engine/text/Ascii.h"

namespace Zorvan::SaveWav {

std::string Save(std::string filename, const AudioClip& clip, bool isDumpFile) {
  std::vector<float> samples(static_cast<std::size_t>(clip.Frames()) * clip.Channels());
  clip.Read(samples);
  return Save(std::move(filename), samples, clip.Rate(), clip.Channels(), isDumpFile);
}

std::string Save(std::string filename, std::span<const float> samples, int hz, int channels,
                 bool isDumpFile) {
  const std::string bytes = EncodeWav(samples, channels, hz);
  // The comparison ignores case: "Take.WAV" stays as it is, "take" becomes "take.wav".
  if (!Ascii::Lower(filename).ends_with(".wav")) filename += ".wav";
  if (isDumpFile) Platform::Current().Data().Write(filename, bytes);
  return bytes;
}

}  // namespace Zorvan::SaveWav
