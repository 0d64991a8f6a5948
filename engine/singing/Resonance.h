#pragma once

#include <cmath>
#include <numbers>

namespace Zorvan {

// One resonance of the mouth, for sound of 48 kHz.
class Resonance {
 public:
  void Tune(float hertz, float width) {
    constexpr float pi = std::numbers::pi_v<float>, rate = 48'000;
    const float damping = std::exp(-pi * width / rate);
    _b = 2 * damping * std::cos(2 * pi * hertz / rate);
    _c = -damping * damping;
    _a = 1 - _b - _c;
  }
  float Next(float in) {
    const float out = _a * in + _b * _last + _c * _beforeLast;
    _beforeLast = _last;
    return _last = out;
  }
  // The opposite: what resonates there is swallowed.
  float Swallow(float in) {
    const float out = (in - _b * _last - _c * _beforeLast) / _a;
    _beforeLast = _last;
    _last = in;
    return out;
  }

 protected:
  float _a = 1, _b = 0, _c = 0, _last = 0, _beforeLast = 0;
};

// Colours noise, equally loud for every width.
class NoiseBand : private Resonance {
 public:
  void Tune(float hertz, float width) {
    Resonance::Tune(hertz, width);
    _a = (1 + _c) * 0.5f * std::sqrt(24'000 / width);
  }
  float Next(float in) {
    const float out = _a * (in - _inBeforeLast) + _b * _last + _c * _beforeLast;
    _inBeforeLast = _inLast;
    _inLast = in;
    _beforeLast = _last;
    return _last = out;
  }

 private:
  float _inLast = 0, _inBeforeLast = 0;
};

}  // namespace Zorvan
