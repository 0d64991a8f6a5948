/*
 * Holds a sound in one of two ways: as plain samples in memory, or as a compressed source that is
 * read through SoundPieces. Read serves both and fills up with silence whatever part of the
 * request lies outside the clip. Write works on plain samples only and drops what lies outside.
 * Both take the mutex, which guards the plain samples.
 */
#include "engine/audio/AudioClip.h"

#include <stdexcept>

#include "engine/audio/SoundPieces.h"

namespace Zorvan {

AudioClip::AudioClip(std::string name, int frames, int channels, int rate)
    : AudioClip(std::move(name),
                std::vector<float>(static_cast<std::size_t>(std::max(frames, 0)) *
                                   static_cast<std::size_t>(std::max(channels, 0))),
                channels, rate) {}

AudioClip::AudioClip(std::string name, std::vector<float> samples, int channels, int rate)
    : _name(std::move(name)),
      _channels(channels),
      _rate(rate),
      _frames(channels > 0 ? static_cast<int>(samples.size() / channels) : 0),
      _samples(std::move(samples)) {
  // The members are set before this check, which is why the frame count above avoids dividing by
  // zero channels itself.
  if (channels <= 0 || rate <= 0) throw std::invalid_argument("Not an audio format.");
  // Drops an unfinished last frame: 7 samples in stereo make 3 frames and leave 6.
  _samples.resize(static_cast<std::size_t>(_frames) * channels);
}

AudioClip::AudioClip(std::string name, std::unique_ptr<ISoundReader> compressed)
    : _name(std::move(name)),
      _channels(compressed->Format().Channels),
      _rate(compressed->Format().Rate),
      _frames(compressed->Format().Frames),
      _pieces(std::make_shared<SoundPieces>(std::move(compressed))) {}

void AudioClip::Read(std::span<float> samples, int frame) const {
  std::unique_lock lock(_mutex);
  const std::int64_t size = static_cast<std::int64_t>(_frames) * _channels;
  const std::int64_t start = static_cast<std::int64_t>(frame) * _channels;
  // In a stereo clip of 10 frames, 8 samples from frame -2 on give start -4, first 0 and last 4:
  // four zeros, then four samples.
  const std::int64_t first = std::clamp<std::int64_t>(start, 0, size);
  const std::int64_t last =
      std::clamp<std::int64_t>(start + static_cast<std::int64_t>(samples.size()), first, size);

  auto target = samples.begin();
  if (start < 0) {
    const auto before = std::min<std::int64_t>(-start, static_cast<std::int64_t>(samples.size()));
    target = std::fill_n(target, before, 0.0f);
  }
  if (_pieces) {
    // Decoding needn't keep a writer waiting, and `_pieces` itself doesn't change after
    // construction.
    lock.unlock();
    _pieces->Read({target, target + (last - first)}, first / _channels);
    target += last - first;
  } else {
    target = std::copy(_samples.begin() + first, _samples.begin() + last, target);
  }
  std::fill(target, samples.end(), 0.0f);
}

void AudioClip::Write(std::span<const float> samples, int frame) {
  if (_pieces) throw std::logic_error("A compressed sound can't be written: " + _name);
  std::lock_guard lock(_mutex);
  const auto size = static_cast<std::int64_t>(_samples.size());
  const std::int64_t start = static_cast<std::int64_t>(frame) * _channels;
  // The part of the input that would lie before the clip: at frame -2 in stereo, its first 4
  // samples.
  const std::int64_t skipped =
      std::clamp<std::int64_t>(-start, 0, static_cast<std::int64_t>(samples.size()));
  const std::int64_t first = std::clamp<std::int64_t>(start, 0, size);
  const auto count =
      std::min<std::int64_t>(static_cast<std::int64_t>(samples.size()) - skipped, size - first);
  std::copy_n(samples.begin() + skipped, count, _samples.begin() + first);
}

}  // namespace Zorvan
