/*
 * Keeps one byte budget for the whole app: both ways of taking first credit the time since the
 * last refill, then charge the message plus BytesOfDatagram.
 */
#include "engine/realtime/SendingPace.h"

#include "engine/core/App.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

SendingPace& SendingPace::Current() {
  static const AppStatic<SendingPace> pace;
  return *pace;
}

// _clock is declared before _refilledAt and so is ready when the latter reads it.
SendingPace::SendingPace() : _clock(App::Current().Time()), _refilledAt(_clock.RealTime()) {}

bool SendingPace::TryTake(std::size_t bytes) {
  Refill();
  return _bytes.TryTake(bytes + RelayLimits::BytesOfDatagram);
}

void SendingPace::Take(std::size_t bytes) {
  Refill();
  _bytes.Take(bytes + RelayLimits::BytesOfDatagram);
}

void SendingPace::Refill() {
  const double now = _clock.RealTime();
  _bytes.Refill(now - _refilledAt);
  _refilledAt = now;
}

}  // namespace Zorvan
