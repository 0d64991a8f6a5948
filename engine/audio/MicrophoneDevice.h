#pragma once

#include <cstdint>
#include <functional>
#include <span>

#include "engine/audio/AudioTaps.h"
#include "engine/audio/SoundDevice.h"

namespace Zorvan {

// The default microphone, 48 kHz mono. It is open only while somebody listens and the app is in
// front. Where no real one is wanted, time makes the blocks, of silence or of a given signal.
class MicrophoneDevice {
 public:
  enum class Use { Device, Signal };
  static constexpr int Rate = 48'000;
  static constexpr int BlockFrames = Rate / 100;

  explicit MicrophoneDevice(Use use) : _use(use) {}
  MicrophoneDevice(const MicrophoneDevice&) = delete;

  // Looks again each time: one may have been plugged in.
  bool IsPresent() { return _use == Use::Signal ? IsPluggedIn : _device.IsPresent(); }
  bool IsListenedTo() const { return !_listeners.IsEmpty(); }
  // Listeners get whole blocks, on the capture thread. The number takes one back.
  int AddListener(AudioTaps<const float>::Tap listener);
  void RemoveListener(int id);

  // One that is no real one can be missing too.
  bool IsPluggedIn = true;
  // What is said into it: the sample for each second from now on.
  void SetSignal(std::function<float(double seconds)> signal);
  // Once a frame, with the time that has passed.
  void Advance(double seconds);
  void SetPaused(bool isPaused);

 private:
  void OpenOrClose();

  const Use _use;
  AudioTaps<const float> _listeners;
  std::function<float(double)> _signal;
  double _signalSeconds = 0;
  std::int64_t _signalFrames = 0;
  bool _isPaused = false;
  // Closed before the listeners go.
  SoundDevice _device{SoundDevice::Kind::Microphone};
};

}  // namespace Zorvan
