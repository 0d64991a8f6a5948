#include "engine/audio/AudioOutput.h"

#include <SDL.h>

#include <cstdio>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/SoundSystem.h"

namespace Zorvan {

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
  wanted.samples = DeviceFrames;
  wanted.userdata = &_mixer;
  wanted.callback = [](void* mixer, Uint8* bytes, int count) {
    static_cast<AudioMixer*>(mixer)->Mix(
        {reinterpret_cast<float*>(bytes), static_cast<std::size_t>(count) / sizeof(float)});
  };
  _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (_device == 0) {
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return;
  }
  SDL_PauseAudioDevice(_device, 0);
}

AudioOutput::~AudioOutput() {
  if (_device == 0) return;
  SDL_CloseAudioDevice(_device);
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void AudioOutput::Advance(double seconds) {
  if (_device != 0 || _isPaused) return;
  // Counted from the start, so that odd frame times lose nothing.
  _seconds += seconds;
  const auto frames = static_cast<std::int64_t>(_seconds * AudioMixer::Rate + 1e-3);
  _mixer.Skip(frames - _frames);
  _frames = frames;
}

void AudioOutput::SetPaused(bool isPaused) {
  _isPaused = isPaused;
  if (_device != 0) SDL_PauseAudioDevice(_device, isPaused);
}

}  // namespace Zorvan
