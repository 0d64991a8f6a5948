/*
 * Copies each block that its source plays, holds it back by the chosen delay and publishes it. The
 * work is done by the Tap, which mixers share, so it can outlive the component.
 */
#include "app/audio/filters/AudioFilterReader.h"

#include "engine/audio/AudioEmitter.h"
#include "engine/audio/AudioMixer.h"

namespace Zorvan {

void AudioFilterReader::Tap::Read(std::span<const float> block, int channels) {
  if (block.empty()) return;
  const std::lock_guard lock(_mutex);
  // Blocks differ in length here, so the delay is counted in the longest and kept sample by sample.
  constexpr std::size_t whole = AudioMixer::BlockFrames * AudioMixer::Channels;
  // Rounds down to whole blocks: were a block 1000 samples, 2500 would give 2000, and 900 no
  // delay.
  const std::size_t delay = BufferSize / whole * whole;
  // A shorter delay drops the oldest samples and a longer one puts silence in front. Exactly
  // `delay` samples wait before the new block is added, and again after the oldest are taken out.
  if (_delayed.size() > delay) _delayed.erase(_delayed.begin(), _delayed.end() - delay);
  _delayed.insert(_delayed.begin(), delay - _delayed.size(), 0.f);
  _delayed.insert(_delayed.end(), block.begin(), block.end());
  _captured.assign(_delayed.begin(), _delayed.begin() + block.size());
  _delayed.erase(_delayed.begin(), _delayed.begin() + block.size());
  Channels = channels;
  // The gain travels beside the samples, so that a listener can still get them unamplified.
  const AudioBlock published{_captured, Amplifier * Volume};
  Stream.Run({&published, 1});
}

void AudioFilterReader::Tap::Clear() {
  const std::lock_guard lock(_mutex);
  _captured.clear();
  _delayed.clear();
}

std::vector<float> AudioFilterReader::CapturedData() const {
  std::vector<float> copy;
  _tap->WithCaptured([&](auto block, int, float) { copy.assign(block.begin(), block.end()); });
  return copy;
}

void AudioFilterReader::OnCreate() {
  _filter = Owner()->GetOrAdd<AudioEmitter>()->Source().AddFilter(
      [tap = _tap](std::span<float> block) { tap->Read(block, AudioMixer::Channels); });
}

void AudioFilterReader::OnDestroyed() {
  auto* emitter = Get<AudioEmitter>();
  if (emitter && !emitter->IsDestroyed()) emitter->Source().RemoveFilter(_filter);
  // A mixer that still holds the tap would otherwise repeat its last block.
  _tap->Clear();
}

}  // namespace Zorvan
