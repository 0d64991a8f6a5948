/*
 * Keeps the time of the last tap that counted, shared by all callers, and compares new taps with
 * it.
 */
#include "app/ui/buttons/RepeatButtonTapGuard.h"

#include "engine/core/App.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

RepeatButtonTapGuard& RepeatButtonTapGuard::Current() {
  static const AppStatic<RepeatButtonTapGuard> guard;
  return *guard;
}

bool RepeatButtonTapGuard::CanTapNowAndUpdateLastTapAt() {
  RepeatButtonTapGuard& guard = Current();
  // A refused tap does not restart the interval: after one at 5.00, 5.05 is refused and 5.12
  // counts.
  if (!guard.CanTapNow()) return false;
  guard.UpdateLastTapAt();
  return true;
}

bool RepeatButtonTapGuard::CanTapNow() const {
  return LastButtonTapAt + GuardInterval < App::Current().Time().RealTime();
}

void RepeatButtonTapGuard::UpdateLastTapAt() { LastButtonTapAt = App::Current().Time().RealTime(); }

}  // namespace Zorvan
