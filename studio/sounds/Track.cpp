/*
 * Mixes Sounds into a stereo buffer, adds the echo of a room and brings the result to a given peak
 * for a file or a film. Samples lie interleaved, left before right. Echo works on what the track
 * holds when it is called, so whatever is added afterwards stays dry. Finished works on a copy, so
 * a track can be written more than once.
 */
#include "studio/sounds/Track.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/audio/Resampler.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio {

namespace {

// A delay in a ring: what is read at _at was kept one full length ago, so reading has to come
// before Keep.
class Line {
 public:
  explicit Line(int length) : _past(length) {}

  // An echo that repeats, duller each time.
  float Comb(float in, float feedback) {
    const float out = _past[_at];
    _dulled += (out - _dulled) * 0.55f;
    Keep(in + _dulled * feedback);
    return out;
  }
  // Smears without colouring.
  float Diffuse(float in) {
    const float out = _past[_at];
    Keep(in + out * 0.5f);
    // 0.75 is 1 - 0.5 * 0.5, which lets all pitches pass equally loud; the two factors must change
    // together.
    return out * 0.75f - in * 0.5f;
  }

 private:
  void Keep(float value) {
    _past[_at] = value;
    _at = (_at + 1) % _past.size();
  }

  std::vector<float> _past;
  std::size_t _at = 0;
  float _dulled = 0;
};

}  // namespace

Track::Track(float seconds, bool isLoop)
    : _samples(2 * static_cast<std::size_t>(seconds * Rate)), _isLoop(isLoop) {}

Track& Track::Add(float at, const Sound& sound, float level, float side) {
  constexpr float fade = 0.01f;
  const std::size_t frames = _samples.size() / 2, first = std::max(at, 0.f) * Rate;
  // The roots keep the power equal wherever the sound stands: side 0 gives each ear 0.71, and -1
  // the left one alone.
  const float left = level * std::sqrt((1 - side) / 2), right = level * std::sqrt((1 + side) / 2);
  for (std::size_t i = 0; i < sound.Seconds * Rate && (_isLoop || first + i < frames); ++i) {
    const float time = static_cast<float>(i) / Rate;
    const float sample = sound.At(time) * std::min(1.f, (sound.Seconds - time) / fade);
    _samples[(first + i) % frames * 2] += sample * left;
    _samples[(first + i) % frames * 2 + 1] += sample * right;
  }
  return *this;
}

Track& Track::Lay(float at, const Track& other, float level) {
  // Cut to a whole frame before doubling, so that left stays on left.
  const std::size_t first = static_cast<std::size_t>(at * Rate) * 2;
  for (std::size_t i = 0; i < other._samples.size() && first + i < _samples.size(); ++i) {
    _samples[first + i] += other._samples[i] * level;
  }
  return *this;
}

Track& Track::Echo(float wet, float size) {
  const std::vector<float> dry = _samples;
  for (int channel = 0; channel < 2; ++channel) {
    std::vector<Line> combs, diffusers;
    for (const int length : {811, 863, 929, 983, 1031, 1087})
      combs.emplace_back(length + 19 * channel);
    for (const int length : {401, 317, 163}) diffusers.emplace_back(length + 7 * channel);
    // A loop goes round twice: the first time only fills the room.
    for (int round = _isLoop ? 2 : 1; round > 0; --round) {
      for (std::size_t i = channel; i < dry.size(); i += 2) {
        float echo = 0;
        // A size of 0.5 feeds back 0.8. The factor must stay below 1, or the echo would grow.
        for (Line& comb : combs) echo += comb.Comb(dry[i] / combs.size(), 0.68f + 0.24f * size);
        for (Line& diffuser : diffusers) echo = diffuser.Diffuse(echo);
        _samples[i] = dry[i] + wet * echo;
      }
    }
  }
  return *this;
}

std::vector<float> Track::Finished(float peak) const {
  constexpr float fade = 2 * 0.04f * Rate;
  std::vector<float> samples = _samples;
  float loudest = 0;
  for (const float sample : samples) loudest = std::max(loudest, std::abs(sample));
  for (std::size_t i = 0; i < samples.size(); ++i) {
    // The fade covers the last 0.04 seconds; a loop gets none, since its end runs on into its
    // start.
    samples[i] *= peak / loudest * (_isLoop ? 1 : std::min(1.f, (samples.size() - i) / fade));
  }
  return samples;
}

std::vector<float> Track::ForFilm(float peak) const {
  Resampler resampler(Rate, 48'000, 2);
  const std::span<const float> samples = resampler.Convert(Finished(peak));
  return {samples.begin(), samples.end()};
}

void Track::Write(Work& work, const std::string& path, float peak) const {
  const AudioClip clip(path, Finished(peak), 2, Rate);
  work.Write(path, path.ends_with(".ogg") ? EncodeOgg(clip, 0.3f) : EncodeWav(clip));
}

}  // namespace Zorvan::Studio
