/*
 * Turns recordings into two-sided waves and back into Ogg bytes, whose samples lie interleaved,
 * left before right, and lays a sung voice with its echo over the mix of a band.
 */
#include "studio/songs/Mix.h"

#include <algorithm>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "studio/songs/Effects.h"
#include "studio/songs/Mastering.h"

namespace Zorvan::Studio::Band {

Stereo Decoded(const std::string& file) {
  const auto clip = DecodeAudio(file, "recording");
  std::vector<float> samples(static_cast<std::size_t>(clip->Frames()) * 2);
  clip->Read(samples);
  Stereo wave(clip->Frames());
  for (std::size_t i = 0; i < wave.Size(); ++i) {
    wave.Left[i] = samples[2 * i];
    wave.Right[i] = samples[2 * i + 1];
  }
  return wave;
}

std::string EncodeStereo(const Stereo& wave, float quality) {
  constexpr std::size_t block = 4096;
  std::string bytes;
  OggWriter writer(2, Rate, quality, {}, [&](std::string_view part) { bytes += part; });
  std::vector<float> samples;
  for (std::size_t first = 0; first < wave.Size(); first += block) {
    samples.clear();
    for (std::size_t i = first; i < std::min(first + block, wave.Size()); ++i) {
      samples.insert(samples.end(), {wave.Left[i], wave.Right[i]});
    }
    writer.Write(samples);
  }
  writer.Finish();
  return bytes;
}

void AddVoice(Stereo& mix, double loudnessOfBand, const std::vector<float>& voice,
              const VoicePlace& place) {
  Stereo sung(mix.Size());
  // A voice longer than the mix is cut at its end, a shorter one leaves silence.
  std::copy_n(voice.begin(), std::min(voice.size(), sung.Size()), sung.Left.begin());
  sung.Right = sung.Left;
  sung.Scale(FromDecibels(static_cast<float>(loudnessOfBand + place.AboveBand - Loudness(sung))));
  // The room gets the voice before it is moved aside, so its echo stays in the middle.
  Stereo room = sung;
  Room(room, place.RoomSeconds);
  if (place.Side != 0) {
    // Only the far side gets quieter: with Side at 0.5 the left is halved, while the right would
    // be 1.5 and is held at 1.
    for (float& sample : sung.Left) sample *= std::min(1 - place.Side, 1.f);
    for (float& sample : sung.Right) sample *= std::min(1 + place.Side, 1.f);
  }
  mix.Add(sung, 1);
  mix.Add(room, place.Echo);
}

}  // namespace Zorvan::Studio::Band
