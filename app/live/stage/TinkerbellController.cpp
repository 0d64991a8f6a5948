#include "app/live/stage/TinkerbellController.h"

#include "engine/render/RenderSettings.h"

namespace Zorvan {

void TinkerbellController::OnPhysicsStep() {
  const std::vector<float>& spectrum = _fft->SpectrumBuffer();
  RenderSettings::Current().Globals.SetFloat(
      "_BendRatio", spectrum.empty() ? 0 : spectrum.front() * _applyAudioSpectrum);
}

// The programme is over, and its look with it.
void TinkerbellController::OnDisabled() {
  RenderSettings::Current().Globals.SetFloat("_BendRatio", 0);
}

}  // namespace Zorvan
