#include "engine/audio/MicrophoneDevice.h"

#include <SDL.h>

namespace Zorvan {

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
    if (!IsListenedTo() || _device.IsDue(seconds)) OpenOrClose();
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
  const bool isWanted = _use == Use::Device && !_isPaused && IsListenedTo();
  if (isWanted == _device.IsOpen()) return;
  if (!isWanted) return _device.Close();
  SDL_AudioSpec wanted{};
  wanted.freq = Rate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 1;
  wanted.samples = BlockFrames;
  wanted.userdata = &_listeners;
  wanted.callback = [](void* listeners, Uint8* bytes, int count) {
    // SDL calls from C, where an exception would end the app.
    try {
      static_cast<AudioTaps<const float>*>(listeners)->Run(
          {reinterpret_cast<const float*>(bytes), static_cast<std::size_t>(count) / sizeof(float)});
    } catch (const std::exception&) {
      // These samples are lost.
    }
  };
  if (_device.Open(wanted)) SDL_PauseAudioDevice(_device.Id(), 0);
}

}  // namespace Zorvan
