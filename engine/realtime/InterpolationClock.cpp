#include "engine/realtime/InterpolationClock.h"

#include <algorithm>
#include <cmath>

#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

namespace {

// One tick to have a next value, and two for lost ones.
constexpr double Reserve = 3 * RelayLimits::TickSeconds;
// What is later than this was held up by a resend or a long frame, and says nothing of the next.
constexpr double MostJitter = 0.2;
// By how much the shown time may run fast or slow.
constexpr double Slew = 0.1;
constexpr double LongestSlew = 0.5;

}  // namespace

void InterpolationClock::OnArrival(double writtenAt, double now) {
  _lateness[_arrivals++ % _lateness.size()] = now - writtenAt;
  _wantedLag = WantedLag();
  if (_arrivals == 1 || std::abs(_wantedLag - _lag) > LongestSlew) _lag = _wantedLag;
}

void InterpolationClock::Advance(double now) {
  const double step = Slew * std::max(now - _now, 0.0);
  _lag += std::clamp(_wantedLag - _lag, -step, step);
  _now = now;
}

double InterpolationClock::WantedLag() const {
  const auto [least, most] = std::minmax_element(
      _lateness.begin(), _lateness.begin() + std::min(_arrivals, _lateness.size()));
  return std::min(*most, *least + MostJitter) + Reserve;
}

}  // namespace Zorvan
