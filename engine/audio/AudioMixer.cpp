/*
 * Adds up the sources and the fading remains of cut voices, block by block, then passes the sum
 * through the limiter and on to the output's taps. Sources are listed by plain pointer, so each
 * must leave the list, under the shared mutex, before its state goes.
 */
#include "engine/audio/AudioMixer.h"

#include "engine/audio/AudioVoice.h"

namespace Zorvan {

AudioMixer::AudioMixer() : _shared(std::make_shared<Shared>()) {}

AudioMixer::~AudioMixer() = default;

std::shared_ptr<AudioSource> AudioMixer::CreateSource() {
  auto state = std::make_shared<AudioSource::State>(_shared);
  state->Group = _shared->Others;
  std::lock_guard lock(_shared->Mutex);
  _shared->Sources.push_back(state.get());
  return std::shared_ptr<AudioSource>(new AudioSource(std::move(state)));
}

AudioGroup& AudioMixer::Others() {
  return _shared->Others;
}

void AudioMixer::SetEars(std::optional<Ears> ears) {
  std::lock_guard lock(_shared->Mutex);
  _shared->Ears = ears;
}

void AudioMixer::Mix(std::span<float> samples) {
  std::fill(samples.begin(), samples.end(), 0.0f);
  while (!samples.empty()) {
    const auto block = samples.first(std::min<std::size_t>(samples.size(), BlockFrames * Channels));
    {
      // Held for one block at a time, so that the main thread never waits long.
      std::lock_guard lock(_shared->Mutex);
      for (AudioSource::State* source : _shared->Sources) source->Mix(block);
      for (CutVoice& voice : _shared->CutVoices) voice.Mix(block);
      std::erase_if(_shared->CutVoices, &CutVoice::IsOver);
    }
    _limiter.Run(block);
    _output.Run(block);
    samples = samples.subspan(block.size());
  }
}

void AudioMixer::Skip(std::int64_t frames) {
  std::int64_t mixed = 0;
  {
    std::lock_guard lock(_shared->Mutex);
    // Of ten seconds, 480,000 frames, the sources jump over 432,000 and the last 48,000 are mixed
    // if something needs the samples; otherwise they jump the whole way.
    if (!_output.IsEmpty() || std::ranges::any_of(_shared->Sources, &AudioSource::State::IsLive)) {
      mixed = std::clamp<std::int64_t>(frames, 0, Rate);
    } else {
      // Cut voices fade only by being mixed, and here nothing will be.
      _shared->CutVoices.clear();
    }
    for (AudioSource::State* source : _shared->Sources) {
      source->Move(static_cast<double>(frames - mixed));
    }
  }
  std::vector<float> unheard(mixed * Channels);
  Mix(unheard);
}

}  // namespace Zorvan
