/*
 * Fixes the end of the round by the server's clock and measures the rest anew each time, so delays
 * do not add up.
 */
#include "app/events/halloween/game/TimeManager.h"

#include "app/events/halloween/game/IngameParameters.h"
#include "app/masterdata/ServerDateTime.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void TimeManager::Initialize() {
  _gameLimitTime = ServerDateTime::Now().ToUtc().AddSeconds(IngameParameters::Get("time_limit"));
  ProceedRemainingTimer(LifeToken()).Forget();
}

Task<> TimeManager::ProceedRemainingTimer(CancelToken token) {
  TellRemainingTime();
  do {
    co_await Delay(1, token);
    // Checked after telling, so observers get one negative value before the loop ends.
    TellRemainingTime();
  } while (RemainingTime.Value() >= 0);
}

void TimeManager::TellRemainingTime() {
  const std::int64_t ticks = (_gameLimitTime - ServerDateTime::Now().ToUtc()).Ticks;
  const bool isSame = ticks == RemainingTime.Value();
  RemainingTime.Set(ticks);
  // Observers are told even when the value repeats.
  if (isSame) RemainingTime.ForceNotify();
}

}  // namespace Zorvan
