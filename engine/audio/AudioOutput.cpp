#include "engine/audio/AudioOutput.h"

#include <SDL.h>

#include <cstdio>

#include "engine/audio/AudioMixer.h"

namespace Zorvan {

namespace {
constexpr int ManyHoles = 4;
}

AudioOutput::AudioOutput(AudioMixer& mixer, Use use) : _mixer(mixer) {
  if (use == Use::Silence) return;
  if (OpenSoundSystem()) OpenDevice();
  if (_device == 0) std::fputs("No sound device was found; going on without sound.\n", stderr);
}

void AudioOutput::OpenDevice() {
  SDL_AudioSpec wanted{};
  wanted.freq = AudioMixer::Rate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = AudioMixer::Channels;
  wanted.samples = static_cast<Uint16>(_deviceFrames);
  wanted.userdata = this;
  wanted.callback = [](void* output, Uint8* bytes, int count) {
    static_cast<AudioOutput*>(output)->Play(
        {reinterpret_cast<float*>(bytes), static_cast<std::size_t>(count) / sizeof(float)});
  };
  _holes = 0;
  _lastPlayed = {};
  _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (_device == 0) return SDL_QuitSubSystem(SDL_INIT_AUDIO);
  SDL_PauseAudioDevice(_device, _isPaused);
}

// The device has one more buffer to play while it waits for the next.
void AudioOutput::Play(std::span<float> samples) {
  const auto length = std::chrono::duration<double>(samples.size() / 2.0 / AudioMixer::Rate);
  const auto now = Clock::now();
  if (_lastPlayed != Clock::time_point() && now - _lastPlayed > 2 * length) ++_holes;
  _lastPlayed = now;
  _mixer.Mix(samples);
}

AudioOutput::~AudioOutput() {
  if (_device == 0) return;
  SDL_CloseAudioDevice(_device);
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void AudioOutput::Advance(double seconds) {
  if (_device != 0) {
    const bool isTooShort = _holes >= ManyHoles && _deviceFrames < MostDeviceFrames;
    if (!_watch.IsLost(_device, seconds) && !isTooShort) return;
    SDL_CloseAudioDevice(_device);
    if (isTooShort) _deviceFrames *= 2;
    OpenDevice();
    return;
  }
  if (_isPaused) return;
  // Counted from the start, so that odd frame times lose nothing. Only whole blocks, as a device
  // takes them: sources that listen to each other work on equal lengths.
  _seconds += seconds;
  const auto blocks =
      static_cast<std::int64_t>(_seconds * AudioMixer::Rate + 1e-3) / AudioMixer::BlockFrames;
  const std::int64_t frames = blocks * AudioMixer::BlockFrames;
  _mixer.Skip(frames - _frames);
  _frames = frames;
}

void AudioOutput::SetPaused(bool isPaused) {
  _isPaused = isPaused;
  if (_device == 0) return;
  SDL_PauseAudioDevice(_device, isPaused);
  SDL_LockAudioDevice(_device);
  _lastPlayed = {};
  SDL_UnlockAudioDevice(_device);
}

}  // namespace Zorvan
