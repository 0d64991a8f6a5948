#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/realtime/Replicated.h"
#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

// A networked value that changes with every tick, such as a pose. While it changes it travels
// unreliably, so it may overtake calls; the value at which it comes to rest arrives for certain.
template <class T>
class Interpolated : public Replicated<T> {
 public:
  struct Span {
    T From, To;
    // From 0 to 1.
    float Fraction;
  };

  using Replicated<T>::Replicated;
  using Replicated<T>::operator=;

  // The two values around the moment that is shown, which lies a little in the past. None on the
  // writer, and until two values have come.
  std::optional<Span> Interpolate() const {
    this->RequireSpawned();
    if (_samples.size() < 2) return std::nullopt;
    const double time = this->ShownTime();
    const auto to = std::find_if(_samples.begin() + 1, _samples.end() - 1,
                                 [time](const Sample& sample) { return sample.Time >= time; });
    const Sample& from = *(to - 1);
    const double fraction = (time - from.Time) / (to->Time - from.Time);
    return Span{from.Value, to->Value, static_cast<float>(std::clamp(fraction, 0.0, 1.0))};
  }

 private:
  struct Sample {
    double Time;
    T Value;
  };
  static constexpr std::size_t MostSamples = 24;
  // A longer gap is no loss: the value has rested, up to a tick before its change.
  static constexpr double LongestGap = 6 * RelayLimits::TickSeconds;

  bool IsInterpolated() const override { return true; }
  void AddSample(double time) override {
    if (!_samples.empty() && time <= _samples.back().Time) {
      _samples.back().Value = this->_value;
      return;
    }
    if (!_samples.empty() && time - _samples.back().Time > LongestGap) {
      Keep({time - RelayLimits::TickSeconds, _samples.back().Value});
    }
    Keep({time, this->_value});
  }
  void ForgetSamples() override { _samples.clear(); }
  void Keep(Sample sample) {
    if (_samples.size() == MostSamples) _samples.erase(_samples.begin());
    _samples.push_back(std::move(sample));
  }

  std::vector<Sample> _samples;
};

}  // namespace Zorvan

#define INTERPOLATED(type, name)      \
  ::Zorvan::Interpolated<type> name { \
    this, #name                       \
  }
