/*
 * Passes each mixed block straight to the one callback that is set. It shares the mixer's stream,
 * which therefore stays alive even if the mixer goes first.
 */
#pragma once

#include "app/audio/filters/AudioFilterMixer.h"
#include "engine/audio/AudioMixer.h"
#include "engine/voice/AudioPushSource.h"

namespace Zorvan {

// Lets the voice chat hear a mixer in place of the microphone.
class AudioSourceInputPusher : public AudioPushSource<float> {
 public:
  explicit AudioSourceInputPusher(const AudioFilterMixer& audioFilterMixer)
      : _mixed(audioFilterMixer.OnMixedAudioData()) {}
  // The stream may live on, and would go on calling the callback.
  ~AudioSourceInputPusher() override { Dispose(); }

  int SamplingRate() const override { return _samplingRate; }
  // Changes only the rate that is reported; the samples are not converted.
  void SetSamplingRate(int rate) { _samplingRate = rate; }
  int Channels() const override { return AudioMixer::Channels; }
  static_assert(AudioMixer::Channels <= 2, "a voice is mono or stereo");

  void SetCallback(BlockCallback callback) override {
    // Removing the old callback first leaves at most one; an empty callback just ends the
    // listening.
    Dispose();
    if (callback) _tap = _mixed->Add(std::move(callback));
  }
  void Dispose() { _mixed->Remove(std::exchange(_tap, 0)); }

 private:
  const std::shared_ptr<AudioTaps<const float>> _mixed;
  int _samplingRate = AudioMixer::Rate;
  int _tap = 0;
};

}  // namespace Zorvan
