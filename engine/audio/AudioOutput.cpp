/*
 * Drives the mixer by one of two clocks. With an open device, SDL's thread calls Play, which mixes
 * straight into the device's buffer. Without one, Advance hands the frame's time to Skip, and also
 * tries to open a device when one is wanted. The hole record is shared by both threads, so the
 * main thread touches it only while the callback can't run.
 */
#include "engine/audio/AudioOutput.h"

#include <SDL.h>

#include <chrono>

#include "engine/audio/AudioMixer.h"
#include "engine/text/Terminal.h"

namespace Zorvan {

AudioOutput::AudioOutput(AudioMixer& mixer, Use use) : _mixer(mixer), _use(use) {
  if (use == Use::Silence) return;
  OpenDevice();
  if (!HasDevice()) Terminal::Tell("No sound device was found; going on without sound.");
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
  // Closed first, so that the old callback is not using the hole record while it begins anew.
  _device.Close();
  _holes.BeginAnew();
  // SDL opens a device paused; passing false here is what starts the callbacks.
  if (_device.Open(wanted)) SDL_PauseAudioDevice(_device.Id(), _isPaused);
}

void AudioOutput::Play(std::span<float> samples) {
  const std::chrono::duration<double> now = std::chrono::steady_clock::now().time_since_epoch();
  _holes.OnBlock(now.count(), samples.size() / 2.0 / AudioMixer::Rate);
  _mixer.Mix(samples);
}

void AudioOutput::Advance(double seconds) {
  if (_use == Use::Device) {
    // The buffer goes from 1024 to 2048 to 4096 frames and then stays.
    const bool isTooShort = _holes.AreMany() && _deviceFrames < MostDeviceFrames;
    if (isTooShort) _deviceFrames *= 2;
    if (_device.IsDue(seconds) || isTooShort) OpenDevice();
  }
  if (!HasDevice() && !_isPaused) Skip(seconds);
}

// Counted from the start, so that odd frame times lose nothing. Only whole blocks, as a device takes
// them: sources that listen to each other work on equal lengths.
void AudioOutput::Skip(double seconds) {
  _seconds += seconds;
  // After 0.01 s, 480 frames are due, which is one block of 256; after 0.02 s, 960 are due, three
  // blocks or 768, so the mixer moves by 512. The small addition keeps a product just below a
  // whole frame from losing it.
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
  _holes.SkipPause();
  SDL_UnlockAudioDevice(_device.Id());
}

}  // namespace Zorvan
