/*
 * Turns phoneme ratios into blend shape weights: a result only sets the targets, and the late
 * frame moves the weights towards them.
 */
#include "app/audio/lipsync/LipSyncBlendShape.h"

#include <cmath>

#include "app/audio/lipsync/PhonemeLipSync.h"
#include "engine/core/App.h"

namespace Zorvan {

// Lips take this many seconds for most of their way.
constexpr float Inertia = 0.04f;

void LipSyncBlendShape::OnLipSyncUpdate(const LipSyncResult& result) {
  for (int i = 0; i < MouthShapes::Count; ++i) {
    const auto ratio = result.phonemeRatios.find(MouthShapes::Phonemes[i]);
    // A ratio of 0.6 at volume 0.5 gives a weight of 30.
    _targets[i] = ratio == result.phonemeRatios.end() ? 0 : 100 * ratio->second * result.volume;
  }
}

void LipSyncBlendShape::OnLateFrame() {
  // The share follows the time passed and not the number of frames: 0.04 s covers 63 % of the way,
  // 1/60 s about 34 %.
  const float part = 1 - std::exp(-static_cast<float>(App::Current().Time().Delta()) / Inertia);
  for (int i = 0; i < MouthShapes::Count; ++i) {
    _weights[i] = std::lerp(_weights[i], _targets[i], part);
    MouthShapes::Set(_mouth, i, _weights[i]);
  }
}

void LipSyncBlendShape::OnDisabled() {
  _targets = _weights = {};
  MouthShapes::Close(_mouth);
}

}  // namespace Zorvan
