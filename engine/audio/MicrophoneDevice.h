#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <string_view>

#include "engine/audio/AudioTaps.h"
#include "engine/audio/SoundSystem.h"

namespace Zorvan {

// The default microphone, 48 kHz mono. It is open only while somebody listens and the app is in
// front. Where no real one is wanted, time makes the blocks, of silence or of a given signal.
class MicrophoneDevice {
 public:
  enum class Use { Device, Signal };
  static constexpr int Rate = 48'000;
  static constexpr int BlockFrames = Rate / 100;
  static constexpr std::string_view Permission = "android.permission.RECORD_AUDIO";

  explicit MicrophoneDevice(Use use);
  ~MicrophoneDevice();
  MicrophoneDevice(const MicrophoneDevice&) = delete;

  bool IsPresent() const { return _isPresent; }
  bool IsListenedTo() const { return !_listeners.IsEmpty(); }
  // Listeners get whole blocks, on the capture thread. The number takes one back.
  int AddListener(AudioTaps<const float>::Tap listener);
  void RemoveListener(int id);

  // What is said into a microphone that is no real one: the sample for each second from now on.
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
  std::uint32_t _device = 0;
  DeviceWatch _watch;
  bool _hasSystem = false;
  bool _isPresent = true;
  bool _isPaused = false;
};

}  // namespace Zorvan
