#include "engine/audio/MicrophoneDevice.h"

#include <SDL.h>

namespace Zorvan {

MicrophoneDevice::MicrophoneDevice(Use use) : _use(use) {
  if (use == Use::Signal) return;
  _hasSystem = OpenSoundSystem();
  // Below 0 the system can't list them, but has a default.
  _isPresent = _hasSystem && SDL_GetNumAudioDevices(1) != 0;
}

MicrophoneDevice::~MicrophoneDevice() {
  if (_device != 0) SDL_CloseAudioDevice(_device);
  if (_hasSystem) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

int MicrophoneDevice::AddListener(AudioTaps<const float>::Tap listener) {
  const int id = _listeners.Add(std::move(listener));
  OpenOrClose();
  return id;
}

// The device closes with the next frame, so that a recording which restarts keeps it.
void MicrophoneDevice::RemoveListener(int id) {
  _listeners.Remove(id);
}

void MicrophoneDevice::SetSignal(std::function<float(double)> signal) {
  _signal = std::move(signal);
  _signalSeconds = 0;
  _signalFrames = 0;
}

void MicrophoneDevice::Advance(double seconds) {
  if (_use == Use::Device) {
    const bool isLost = _watch.IsLost(_device, seconds);
    if (isLost) SDL_CloseAudioDevice(std::exchange(_device, 0));
    if (isLost || !IsListenedTo()) OpenOrClose();
    return;
  }
  _signalSeconds += seconds;
  const auto due = static_cast<std::int64_t>(_signalSeconds * Rate + 1e-3);
  if (_isPaused || !IsListenedTo()) _signalFrames = due;
  std::array<float, BlockFrames> block;
  while (_signalFrames + BlockFrames <= due) {
    for (float& sample : block) {
      sample = _signal ? _signal(static_cast<double>(_signalFrames) / Rate) : 0;
      ++_signalFrames;
    }
    _listeners.Run(block);
  }
}

void MicrophoneDevice::SetPaused(bool isPaused) {
  _isPaused = isPaused;
  OpenOrClose();
}

void MicrophoneDevice::OpenOrClose() {
  const bool isWanted = _hasSystem && !_isPaused && IsListenedTo();
  if (isWanted == (_device != 0)) return;
  if (!isWanted) return SDL_CloseAudioDevice(std::exchange(_device, 0));
  SDL_AudioSpec wanted{};
  wanted.freq = Rate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 1;
  wanted.samples = BlockFrames;
  wanted.userdata = &_listeners;
  wanted.callback = [](void* listeners, Uint8* bytes, int count) {
    static_cast<AudioTaps<const float>*>(listeners)->Run(
        {reinterpret_cast<const float*>(bytes), static_cast<std::size_t>(count) / sizeof(float)});
  };
  _device = SDL_OpenAudioDevice(nullptr, 1, &wanted, nullptr, 0);
  _isPresent = _device != 0;
  if (_device != 0) SDL_PauseAudioDevice(_device, 0);
}

}  // namespace Zorvan
