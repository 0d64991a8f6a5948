#pragma once

#include <array>

#include "engine/singing/SingerDice.h"
#include "engine/singing/SingingVoice.h"

namespace Zorvan {

// The vocal folds: sample by sample the change of the air that flows through them.
class Folds {
 public:
  Folds(const SingingVoice& voice, SingerDice& dice)
      : _voice(voice), _dice(dice), _open(voice.Open), _nextOpen(voice.Open) {}

  // `step` is the part of a cycle that passes in a sample.
  float Next(float step);
  float Openness() const { return _phase < _open ? 1 : 0.3f; }
  // The part of each cycle that they are open, from the next one on.
  void Open(float part) { _nextOpen = part; }

 private:
  static constexpr int Taps = 16, Places = 32;
  using Mends = std::array<std::array<float, Taps>, Places + 1>;
  static Mends MakeMends();

  void Jump(float since, float height);

  const SingingVoice& _voice;
  SingerDice& _dice;
  float _open, _nextOpen;
  float _phase = 0, _cycle = 1, _strength = 1;
  std::array<float, Taps> _past{}, _mend{};
  int _at = 0;
};

}  // namespace Zorvan
