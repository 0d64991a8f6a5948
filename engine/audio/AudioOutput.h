#pragma once

#include <cstdint>
#include <span>

#include "engine/audio/SoundDevice.h"
#include "engine/audio/SoundHoles.h"

namespace Zorvan {

class AudioMixer;

// Plays a mixer on the sound device. While there is none, or when none is wanted, time moves the
// mixer instead, so that sounds end when they should.
class AudioOutput {
 public:
  enum class Use { Device, Silence };
  // The device's buffer: short, because speech waits in it. A machine that is too busy for it
  // leaves many holes in the sound, and gets a longer one.
  static constexpr int DeviceFrames = 1024, MostDeviceFrames = 4096;

  explicit AudioOutput(AudioMixer& mixer, Use use = Use::Device);
  AudioOutput(const AudioOutput&) = delete;
  AudioOutput& operator=(const AudioOutput&) = delete;

  bool HasDevice() const { return _device.IsOpen(); }

  // Once per frame, with the time that has passed. With a device, whose own clock moves the mixer,
  // it only looks after that and its buffer.
  void Advance(double seconds);

  // While the app is in the background.
  void SetPaused(bool isPaused);

 private:
  void OpenDevice();
  // On the device's thread.
  void Play(std::span<float> samples);

  void Skip(double seconds);

  AudioMixer& _mixer;
  const Use _use;
  int _deviceFrames = DeviceFrames;
  SoundHoles _holes;
  bool _isPaused = false;
  double _seconds = 0;
  std::int64_t _frames = 0;
  // Closed before all that its thread uses.
  SoundDevice _device{SoundDevice::Kind::Loudspeaker};
};

}  // namespace Zorvan
