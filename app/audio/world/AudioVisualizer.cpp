#include "app/audio/world/AudioVisualizer.h"

#include "engine/core/App.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

float AudioVisualizer::EaseInOutCirc(float start, float end, float value) {
  const float v = 2 * value, half = (end - start) / 2;
  return v < 1 ? start - half * (std::sqrt(1 - v * v) - 1)
               : start + half * (std::sqrt(1 - (v - 2) * (v - 2)) + 1);
}

void AudioVisualizer::OnEachFrame() {
  if (!_tap) _tap.emplace(_audioSource->Source(), BinCount);
  _currentDuration += static_cast<float>(App::Current().Time().Delta());
  if (_currentDuration >= 1) _currentDuration = 0;
  const float part = std::clamp(EaseInOutCirc(0, 1, _currentDuration), 0.f, 1.f);
  const std::vector<float> now = _tap->Spectrum();
  for (int i = 0; i < BinCount; ++i) _samples[i] = std::lerp(_samples[i], now[i], part);
  UpdateFreqBands128();
}

void AudioVisualizer::UpdateFreqBands128() {
  constexpr int binsOfBand[] = {1, 2, 4, 9};
  for (int band = 0, bin = 0; band < BandCount; ++band) {
    float sum = 0;
    for (const int end = bin + binsOfBand[band / 32]; bin < end; ++bin) {
      sum += _samples[bin] * (bin + 1);
    }
    _freqBands128[band] = sum / bin;
  }
  Draw();
}

void AudioVisualizer::Draw() {
  constexpr int height = 64;
  auto bars = _image->GetTexture();
  if (!bars || bars->Width() != BandCount) bars = std::make_shared<Texture>(BandCount, height);
  int at = 0;
  bars->ChangePixels([&](Color32) {
    const int band = at % BandCount, row = at++ / BandCount;
    const bool isLit = row < 2 * height * std::sqrt(_freqBands128[band]) - 1;
    return Color32{255, 255, 255, static_cast<std::uint8_t>(isLit ? 255 : 0)};
  });
  _image->SetTexture(bars);
}

}  // namespace Zorvan
