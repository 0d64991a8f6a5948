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
// By how much the shown time may run fast or slow, and how much faster it gets for each second that
// it is behind.
constexpr double Slew = 0.1;
constexpr double Haste = 2;
constexpr double LongestSlew = 0.5;
// What is written after more than this has rested until then.
constexpr double LongestGap = 6 * RelayLimits::TickSeconds;

}  // namespace

void InterpolationClock::OnArrival(double writtenAt, double now) {
  _lateness[_arrivals++ % _lateness.size()] = now - writtenAt;
  _wantedLag = WantedLag();
  // Nobody sees a jump while the value rests.
  const bool hasRested = _arrivals == 1 || writtenAt - _newest > LongestGap;
  if (hasRested || std::abs(_wantedLag - _lag) > LongestSlew) _lag = _wantedLag;
  _newest = std::max(_newest, writtenAt);
}

void InterpolationClock::Advance(double now) {
  CatchUp(std::max(now - _now, 0.0));
  _now = now;
  WaitForNext();
}

void InterpolationClock::CatchUp(double seconds) {
  const double behind = _lag - _wantedLag;
  _lag -= std::clamp(behind, -Slew * seconds, std::max(Slew, Haste * behind) * seconds);
}

void InterpolationClock::WaitForNext() {
  const double lagOfNewest = _now - _newest;
  // If it is longer, the value rests.
  if (lagOfNewest < _wantedLag + LongestSlew) _lag = std::max(_lag, lagOfNewest);
}

double InterpolationClock::WantedLag() const {
  const auto [least, most] = std::minmax_element(
      _lateness.begin(), _lateness.begin() + std::min(_arrivals, _lateness.size()));
  return std::min(*most, *least + MostJitter) + Reserve;
}

}  // namespace Zorvan
