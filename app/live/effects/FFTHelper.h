#pragma once

#include <optional>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/audio/SpectrumTap.h"

namespace Zorvan {

// The spectrum of a sound, smoothed over the physics steps, for whatever moves with the music.
class FFTHelper : public Component {
 public:
  static constexpr int FFT_BOUNDS = 64;

  // The lowest bands, as many as the sample ratio leaves.
  int SampleCount() const;
  const std::vector<float>& SpectrumBuffer() const { return _spectrumBuffer; }
  float SpectrumAvr() const;
  float SpectrumMax() const;
  float SpectrumAvrRange() const { return AvarageRange(_spectrumSelectPoint, _selectRange); }
  // The mean around a point; both are shares of the sampled bands.
  float AvarageRange(float point, float range) const;

  ELEMENT(AudioEmitter, _audioSource);
  TUNED(float, _power, 1);
  TUNED(float, _reduceScale, 0.85f);
  TUNED(float, _sampleRatio, 1);
  TUNED(float, _spectrumSelectPoint, 0);
  TUNED(float, _selectRange, 0);

 protected:
  void OnCreate() override;
  void OnPhysicsStep() override;

 private:
  std::optional<SpectrumTap> _tap;
  std::vector<float> _spectrumBuffer;
};

}  // namespace Zorvan
