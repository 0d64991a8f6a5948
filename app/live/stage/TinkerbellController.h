#pragma once

#include "app/live/effects/FFTHelper.h"

namespace Zorvan {

// Lets the bass bend every laser: "_BendRatio" counts for all materials.
class TinkerbellController : public Component {
 protected:
  void OnPhysicsStep() override;
  void OnDisabled() override;

 private:
  ELEMENT(FFTHelper, _fft);
  TUNED(float, _applyAudioSpectrum, 0);
};

}  // namespace Zorvan
