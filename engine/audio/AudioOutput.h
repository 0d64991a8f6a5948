#pragma once

#include <cstdint>

namespace Zorvan {

class AudioMixer;

// Plays a mixer on the sound device. Without a device, or when none is wanted, time moves the
// mixer instead, so that sounds end when they should.
class AudioOutput {
 public:
  enum class Use { Device, Silence };
  // The device's buffer: short, because speech waits in it.
  static constexpr int DeviceFrames = 512;

  explicit AudioOutput(AudioMixer& mixer, Use use = Use::Device);
  ~AudioOutput();
  AudioOutput(const AudioOutput&) = delete;
  AudioOutput& operator=(const AudioOutput&) = delete;

  bool HasDevice() const { return _device != 0; }

  // Once per frame, with the time that has passed. Does nothing with a device, whose own clock
  // moves the mixer.
  void Advance(double seconds);

  // While the app is in the background.
  void SetPaused(bool isPaused);

 private:
  void OpenDevice();

  AudioMixer& _mixer;
  std::uint32_t _device = 0;
  bool _isPaused = false;
  double _seconds = 0;
  std::int64_t _frames = 0;
};

}  // namespace Zorvan
