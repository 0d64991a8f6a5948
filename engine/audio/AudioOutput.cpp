#include "engine/audio/AudioOutput.h"

#include <SDL.h>

#include "engine/audio/AudioMixer.h"

namespace Zorvan {

AudioOutput::AudioOutput(AudioMixer& mixer, Use use) : _mixer(mixer) {
  if (use == Use::Silence || SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
  SDL_AudioSpec wanted{};
  wanted.freq = AudioMixer::Rate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = AudioMixer::Channels;
  wanted.samples = DeviceFrames;
  wanted.userdata = &mixer;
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
