#include "engine/audio/AudioOutput.h"

#include <SDL.h>

#include <cstdio>

#include "engine/audio/AudioMixer.h"

namespace Zorvan {

namespace {
constexpr int ManyHoles = 4;
}

AudioOutput::AudioOutput(AudioMixer& mixer, Use use) : _mixer(mixer), _use(use) {
  if (use == Use::Silence) return;
  OpenDevice();
  if (!HasDevice()) std::fputs("No sound device was found; going on without sound.\n", stderr);
}

void AudioOutput::OpenDevice() {
  SDL_AudioSpec wanted{};
  wanted.freq = AudioMixer::Rate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = AudioMixer::Channels;
  wanted.samples = static_cast<Uint16>(_deviceFrames);
  wanted.userdata = this;
  wanted.callback = [](void* output, Uint8* bytes, int count) {
    const std::span<float> samples(reinterpret_cast<float*>(bytes),
                                   static_cast<std::size_t>(count) / sizeof(float));
    // SDL calls from C, where an exception would end the app.
    try {
      static_cast<AudioOutput*>(output)->Play(samples);
    } catch (const std::exception&) {
      std::ranges::fill(samples, 0.0f);
    }
  };
  _device.Close();
  _holes = 0;
  _lastPlayed = {};
  if (_device.Open(wanted)) SDL_PauseAudioDevice(_device.Id(), _isPaused);
}

// The device has one more buffer to play while it waits for the next.
void AudioOutput::Play(std::span<float> samples) {
  const auto length = std::chrono::duration<double>(samples.size() / 2.0 / AudioMixer::Rate);
  const auto now = Clock::now();
  if (_lastPlayed != Clock::time_point() && now - _lastPlayed > 2 * length) ++_holes;
  _lastPlayed = now;
  _mixer.Mix(samples);
}

void AudioOutput::Advance(double seconds) {
  if (_use == Use::Device) {
    const bool isTooShort = _holes >= ManyHoles && _deviceFrames < MostDeviceFrames;
    if (isTooShort) _deviceFrames *= 2;
    if (_device.IsDue(seconds) || isTooShort) OpenDevice();
  }
  if (!HasDevice() && !_isPaused) Skip(seconds);
}

// Counted from the start, so that odd frame times lose nothing. Only whole blocks, as a device takes
// them: sources that listen to each other work on equal lengths.
void AudioOutput::Skip(double seconds) {
  _seconds += seconds;
  const auto blocks =
      static_cast<std::int64_t>(_seconds * AudioMixer::Rate + 1e-3) / AudioMixer::BlockFrames;
  const std::int64_t frames = blocks * AudioMixer::BlockFrames;
  _mixer.Skip(frames - _frames);
  _frames = frames;
}

void AudioOutput::SetPaused(bool isPaused) {
  _isPaused = isPaused;
  if (!HasDevice()) return;
  SDL_PauseAudioDevice(_device.Id(), isPaused);
  SDL_LockAudioDevice(_device.Id());
  _lastPlayed = {};
  SDL_UnlockAudioDevice(_device.Id());
}

}  // namespace Zorvan
