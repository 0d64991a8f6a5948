#pragma once

#include <array>
#include <vector>

#include "engine/singing/Singer.h"

namespace Zorvan {

// How mouth, nose, folds and breath stand at one moment of a song.
struct SungMoment {
  enum Track {
    F1,
    F2,
    F3,
    Ring,
    Nose,
    Voice,
    Breath,
    HissLevel,
    HissHertz,
    HissWidth,
    HissHertz2,
    HissWidth2,
    HissShare2,
    Pitch,
    Loud,
    Effort,
    TrackCount
  };
  float& operator[](Track track) { return Tracks[track]; }
  float operator[](Track track) const { return Tracks[track]; }

  std::array<float, TrackCount> Tracks{};
};

// The song as curves, with a moment for each millisecond.
constexpr int MomentsPerSecond = 1000;
std::vector<SungMoment> CurvesOf(const std::vector<SungNote>& notes, const SingingVoice& voice);

// The resonances from the fourth on; `ring` is how far a vowel gathers them.
float HigherFormant(int index, float ring, const SingingVoice& voice);

// At this frequency the nose's zero cancels its pole.
constexpr float ClosedNose = 270;
// The second resonance stays this far above a lifted first one.
constexpr float FormantsApart = 1.3f;
constexpr float FormantWidths[] = {75, 95, 130, 190, 240, 400, 600, 800};

}  // namespace Zorvan
