/*
 * Averages the latest blocks of its readers each time its own source's filter runs, and passes the
 * result to the listeners of Mixed and Stream. The sound thread works on the Desk under its mutex.
 * Adds, removes and clears wait in the component until OnEachFrame applies them.
 */
#include "app/audio/filters/AudioFilterMixer.h"

#include "engine/audio/AudioEmitter.h"
#include "engine/core/Wait.h"

namespace Zorvan {

// Silent readers count in the mean too: 0.6 and 0.2 at gain 1 give 0.4. Shorter blocks are filled
// up with silence. Listeners run under the lock, so they must not call MixedData.
void AudioFilterMixer::Desk::Mix() {
  const std::lock_guard lock(Mutex);
  Data.clear();
  for (const auto& reader : Readers) {
    reader->WithCaptured([&](std::span<const float> block, int channels, float gain) {
      if (channels > 0) Channels = channels;
      Data.resize(std::max(Data.size(), block.size()));
      for (std::size_t i = 0; i < block.size(); ++i) Data[i] += gain * block[i] / Readers.size();
    });
  }
  Mixed.Run(Data);
  const AudioBlock published{Data};
  Stream.Run({&published, 1});
}

std::vector<float> AudioFilterMixer::MixedData() const {
  const std::lock_guard lock(_desk->Mutex);
  return _desk->Data;
}

Task<> AudioFilterMixer::WaitForClearAsync() {
  if (_isClearPending) co_await WaitUntil([this] { return !_isClearPending; }, LifeToken());
}

Task<> AudioFilterMixer::ClearAsync() {
  _isClearPending = true;
  const std::lock_guard lock(_desk->Mutex);
  std::ranges::fill(_desk->Data, 0.f);
  return WaitForClearAsync();
}

// Waiting for a clear asked for earlier keeps this reader from being dropped along with it.
Task<> AudioFilterMixer::AddAsync(Ref<AudioFilterReader> reader) {
  co_await WaitForClearAsync();
  _pendingAdds.push_back(reader->GetTap());
}

Task<> AudioFilterMixer::RemoveAsync(Ref<AudioFilterReader> reader) {
  co_await WaitForClearAsync();
  _pendingRemoves.push_back(reader->GetTap());
}

void AudioFilterMixer::OnCreate() {
  // The filter holds the desk rather than the component, so a late call still finds it alive.
  _filter = Owner()->GetOrAdd<AudioEmitter>()->Source().AddFilter(
      [desk = _desk](std::span<float>) { desk->Mix(); });
}

void AudioFilterMixer::OnEachFrame() {
  const Taps adds = std::exchange(_pendingAdds, {}), removes = std::exchange(_pendingRemoves, {});
  const std::lock_guard lock(_desk->Mutex);
  Taps& readers = _desk->Readers;
  if (std::exchange(_isClearPending, false)) return readers.clear();
  // Adds go first, so a reader added and then removed within one frame is gone. One added twice
  // needs two removes.
  readers.insert(readers.end(), adds.begin(), adds.end());
  for (const auto& reader : removes) {
    if (const auto at = std::ranges::find(readers, reader); at != readers.end()) readers.erase(at);
  }
}

void AudioFilterMixer::OnDestroyed() {
  auto* emitter = Get<AudioEmitter>();
  if (emitter && !emitter->IsDestroyed()) emitter->Source().RemoveFilter(_filter);
}

}  // namespace Zorvan
