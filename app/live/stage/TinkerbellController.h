#pragma once

#include "app/live/effects/FFTHelper.h"

namespace Zorvan {

// Lets the bass bend every laser: "_BendRatio" counts for all materials.
class TinkerbellController : public Component {
 public:
  // For those who author a programme: the lasers take the bend at once, as if the bass were at its
  // loudest, also while nothing plays.
  void SetApplyAudioSpectrum(float value);

 protected:
  void OnPhysicsStep() override;
  void OnDisabled() override;

 private:
  ELEMENT(FFTHelper, _fft);
  TUNED(float, _applyAudioSpectrum, 0);
};

}  // namespace Zorvan
