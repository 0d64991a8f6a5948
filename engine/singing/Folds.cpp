#include "engine/singing/Folds.h"

#include <cmath>
#include <numbers>

namespace Zorvan {

float Folds::Next(float step) {
  const float before = _phase;
  _phase += step * _cycle;
  // They open slowly and snap shut.
  if (before < _open && _phase >= _open) Jump((_phase - _open) / (step * _cycle), _strength);
  if (_phase >= 1) {
    _phase -= 1;
    _open = _nextOpen;
    _cycle = 1 + _voice.Jitter * 1.7f * _dice();
    _strength = 1 + _voice.Shimmer * 1.7f * _dice();
  }
  const float x = _phase / _open;
  const float now = x < 1 ? (2 * x - 3 * x * x) * _strength : 0;
  const float late = _past[_at] + _mend[_at];
  _past[_at] = now;
  _mend[_at] = 0;
  _at = (_at + 1) % Taps;
  return late;
}

// Adds what a jump lacks to be band-limited; it was `since` samples ago.
void Folds::Jump(float since, float height) {
  static const Mends mends = MakeMends();
  const auto& mend = mends[static_cast<int>(since * Places)];
  // `_past` is a delay; the newest half of it lies round the jump.
  for (int tap = 0; tap < Taps; ++tap) {
    _mend[(_at + tap + Taps / 2 + 1) % Taps] += mend[tap] * height;
  }
}

// For each place between two samples.
Folds::Mends Folds::MakeMends() {
  constexpr int fine = 64;
  constexpr double pi = std::numbers::pi;
  const auto kernel = [](double x) {
    if (std::abs(x) >= Taps / 2) return 0.;
    const double window = 0.5 + 0.5 * std::cos(pi * x / (Taps / 2));
    const double angle = pi * x * 0.9;
    return window * (std::abs(x) < 1e-9 ? 1 : std::sin(angle) / angle);
  };
  double total = 0;
  for (int i = -Taps / 2 * fine; i < Taps / 2 * fine; ++i) total += kernel((i + 0.5) / fine);
  Mends mends{};
  for (int place = 0; place <= Places; ++place) {
    double sum = 0;
    int done = -Taps / 2 * fine;
    for (int tap = 0; tap < Taps; ++tap) {
      const double x = tap - Taps / 2 + double(place) / Places;
      for (; done < x * fine; ++done) sum += kernel((done + 0.5) / fine);
      mends[place][tap] = static_cast<float>(sum / total - (x >= 0 ? 1 : 0));
    }
  }
  return mends;
}

}  // namespace Zorvan
