#include "app/live/stage/TinkerbellController.h"

#include "engine/render/RenderSettings.h"

namespace Zorvan {

namespace {
void Bend(float ratio) {
  RenderSettings::Current().Globals.SetFloat("_BendRatio", ratio);
}
}  // namespace

void TinkerbellController::SetApplyAudioSpectrum(float value) {
  _applyAudioSpectrum.Set(value);
  Bend(value);
}

void TinkerbellController::OnPhysicsStep() {
  const std::vector<float>& spectrum = _fft->SpectrumBuffer();
  Bend(spectrum.empty() ? 0 : spectrum.front() * _applyAudioSpectrum);
}

// The programme is over, and its look with it.
void TinkerbellController::OnDisabled() {
  Bend(0);
}

}  // namespace Zorvan
