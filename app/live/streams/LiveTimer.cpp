/*
 * Shows how long the performer has streamed today, counting on from the seconds given to IsOn.
 * RunAsync works out the total from a starting moment in each turn, so small delays don't add up.
 * Display only hides or shows the clock; the run goes on beneath it.
 */
#include "app/live/streams/LiveTimer.h"

#include <cmath>
#include <cstdio>

#include "app/live/LiveTexts.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// The hours begin anew after a day.
std::string ToClock(std::int64_t seconds) {
  char text[16];
  // 90061 seconds are 25 hours, 1 minute and 1 second, and show as 01:01:01.
  std::snprintf(text, sizeof text, "%02d:%02d:%02d", static_cast<int>(seconds / 3600 % 24),
                static_cast<int>(seconds / 60 % 60), static_cast<int>(seconds % 60));
  return text;
}

}  // namespace

void LiveTimer::OnCreate() {
  if (CheckInstance()) _timerParent->SetActive(false);
}

void LiveTimer::IsOn(bool isOn, std::int32_t todayStreamSeconds) {
  Restart(_running, {LifeToken()});
  _isOnTimer = isOn;
  _timerParent->SetActive(isOn);
  if (isOn) RunAsync(todayStreamSeconds, _running.Token()).Forget();
}

void LiveTimer::Display(bool isShown) {
  if (_isOnTimer) _timerParent->SetActive(isShown);
}

Task<> LiveTimer::RunAsync(double totalTime, CancelToken token) {
  // She is on the air also while the app is in the background.
  const Clock& clock = App::Current().Time();
  // Set back by what was streamed before: given 3600, the clock begins at 01:00:00.
  for (double start = clock.RealTime() - totalTime;;) {
    const double total = clock.RealTime() - start;
    _timerText->SetText(ToClock(static_cast<std::int64_t>(total)));
    if (std::floor(total) > DAY_SECONDS) {
      start = clock.RealTime();
      ShowDialog();
    }
    // Waits for the next full second: at 12.3 that is 0.7.
    co_await Delay(1 - (total - std::floor(total)), token, TimeKind::Real);
  }
}

void LiveTimer::ShowDialog() {
  OkCancelDialog::Open({.Message = Texts::DateHasChangedText()},
                       {.DialogType = EDialogType::Leave});
}

}  // namespace Zorvan
