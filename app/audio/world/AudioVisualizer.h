/*
 * Declares the component and what it keeps from frame to frame: the blended bins, the bands made
 * of them and the clock of the blending.
 */
#pragma once

#include <array>
#include <optional>

#include "engine/assets/Element.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/audio/SpectrumTap.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

// Shows what a source plays as bars, from low tones to high ones.
class AudioVisualizer : public Component {
 public:
  static constexpr int BinCount = 512, BandCount = 128;

  // For a value from 0 to 1. The two arcs meet at 0.5, halfway between start and end.
  static float EaseInOutCirc(float start, float end, float value);
  void UpdateFreqBands128();
  const std::array<float, BandCount>& Bands() const { return _freqBands128; }

 protected:
  void OnEachFrame() override;

 private:
  void Draw();

  std::optional<SpectrumTap> _tap;
  std::array<float, BinCount> _samples{};
  std::array<float, BandCount> _freqBands128{};
  float _currentDuration = 0;

  ELEMENT(AudioEmitter, _audioSource);
  ELEMENT(RawImage, _image);
};

}  // namespace Zorvan
