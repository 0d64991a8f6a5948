/*
 * Turns the spectrum of a playing source into a small picture, anew each frame. OnEachFrame blends
 * the tap's bins into _samples, UpdateFreqBands128 gathers those into bands, and Draw paints the
 * bands into the texture of the image element. _samples carries over between frames, so the
 * blending has to come before the bands.
 */
#include "app/audio/world/AudioVisualizer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/App.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

namespace {

// The picture has a column for each band, and shows them as bars of lamps with gaps between.
constexpr int Height = 64, BandsOfBar = 4, RowsOfLamp = 4;
constexpr std::uint8_t UnlitAlpha = 28;

// In decibels, as the ear has it: music is far weaker in its high bands.
float ShareOfHeight(float strength) {
  // A strength of 0 is held at 1e-6, or -120 decibels, since its logarithm is not finite. A
  // strength of 0.001 is -60 decibels and fills 28 / 60, or 0.47, of the height.
  constexpr float Faintest = -88, Strongest = -28;
  const float decibels = 20 * std::log10(std::max(strength, 1e-6f));
  return std::clamp((decibels - Faintest) / (Strongest - Faintest), 0.f, 1.f);
}

Color ColorAt(float across) {
  constexpr Color Stops[] = {Color::Rgb(0xff6f9f), Color::Rgb(0xffd23c), Color::Rgb(0x5cf0a0),
                             Color::Rgb(0x48c8ff), Color::Rgb(0xb89cff)};
  // across must stay below 1, or stop + 1 lies past the last colour. Draw's largest is 124 / 128,
  // which gives 3.875: stop 3, and 0.875 of the way to stop 4.
  const float at = across * (std::size(Stops) - 1);
  const int stop = static_cast<int>(at);
  return Color::Lerp(Stops[stop], Stops[stop + 1], at - stop);
}

}  // namespace

float AudioVisualizer::EaseInOutCirc(float start, float end, float value) {
  const float v = 2 * value, half = (end - start) / 2;
  return v < 1 ? start - half * (std::sqrt(1 - v * v) - 1)
               : start + half * (std::sqrt(1 - (v - 2) * (v - 2)) + 1);
}

void AudioVisualizer::OnEachFrame() {
  if (!_tap) _tap.emplace(_audioSource->Source(), BinCount);
  _currentDuration += static_cast<float>(App::Current().Time().Delta());
  if (_currentDuration >= 1) _currentDuration = 0;
  // The share of the new spectrum climbs from 0 to 1 with the duration, then starts over: the bars
  // barely move at first and follow closely at the end.
  const float part = std::clamp(EaseInOutCirc(0, 1, _currentDuration), 0.f, 1.f);
  const std::vector<float> now = _tap->Spectrum();
  for (int i = 0; i < BinCount; ++i) _samples[i] = std::lerp(_samples[i], now[i], part);
  UpdateFreqBands128();
}

void AudioVisualizer::UpdateFreqBands128() {
  // Each entry serves 32 bands, and 32 * (1 + 2 + 4 + 9) = 512 has to equal BinCount.
  constexpr int binsOfBand[] = {1, 2, 4, 9};
  for (int band = 0, bin = 0; band < BandCount; ++band) {
    float sum = 0;
    for (const int end = bin + binsOfBand[band / 32]; bin < end; ++bin) {
      sum += _samples[bin] * (bin + 1);
    }
    // bin is now the weight of the band's last bin, so this is nearer to the sum of the bins than
    // to their mean. Band 32 is (33 * s[32] + 34 * s[33]) / 34.
    _freqBands128[band] = sum / bin;
  }
  Draw();
}

void AudioVisualizer::Draw() {
  auto picture = _image->GetTexture();
  if (!picture || picture->Width() != BandCount) {
    picture = std::make_shared<Texture>(BandCount, Height);
  }
  std::vector<Color32> pixels(BandCount * Height, Color32{0, 0, 0, 0});
  for (int first = 0; first < BandCount; first += BandsOfBar) {
    const float strength = std::ranges::max(std::span(_freqBands128).subspan(first, BandsOfBar));
    // One lamp is lit even in silence. A share of 0.47 lights 7 + 1 = 8 of the 16 lamps; a full
    // one gives 17, which no row reaches, so none is dimmed.
    const int lit = static_cast<int>(ShareOfHeight(strength) * Height / RowsOfLamp) + 1;
    Color32 color = ColorAt(static_cast<float>(first) / BandCount).To32();
    for (int row = 0; row < Height; ++row) {
      if (row / RowsOfLamp == lit) color.A = UnlitAlpha;
      if (row % RowsOfLamp == RowsOfLamp - 1) continue;
      std::fill_n(&pixels[row * BandCount + first], BandsOfBar - 1, color);
    }
  }
  picture->SetPixels(0, 0, BandCount, Height, pixels);
  _image->SetTexture(picture);
}

}  // namespace Zorvan
