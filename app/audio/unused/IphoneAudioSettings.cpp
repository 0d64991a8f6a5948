/*
 * Tells whether the device is muted or silent, once on request or again and again on a schedule.
 * Both ways go through one shared instance, which holds the running schedule and the last state
 * reported to it.
 */
#include "app/audio/unused/IphoneAudioSettings.h"

#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"
#include "engine/text/Ascii.h"

namespace Zorvan {

// Counted from the end of one check and its callback to the start of the next.
constexpr double SecondsBetweenChecks = 2;

Task<bool> IphoneAudioSettings::CheckMuteStateAsync(CancelToken token) {
  return Instance()->CheckMuteOrSilentStateInternalAsync(token);
}

Task<> IphoneAudioSettings::ScheduleCheckSilentAsync(std::function<void(bool)> onChecked) {
  return Instance()->ScheduleCheckSilentInternalAsync(std::move(onChecked));
}

Task<bool> IphoneAudioSettings::CheckMuteOrSilentStateInternalAsync(CancelToken token) {
  if (Platform::Current().Device().Volume.IsOutputMuted) co_return true;
  // While a schedule runs, its presence alone makes the stored state the answer, and no second
  // check is started beside it.
  if (_scheduleCheckSilentCts) co_return _lastSilentCheckedState;
  co_return co_await CheckSilentStatusAsync(token);
}

// No frames run while the app is paused, so neither do the checks.
Task<> IphoneAudioSettings::ScheduleCheckSilentInternalAsync(std::function<void(bool)> onChecked) {
  // Ends the earlier schedule first, so that two loops do not report side by side.
  CancelScheduleCheck();
  const CancelToken token = _scheduleCheckSilentCts.emplace().Token();
  // The loop has no exit of its own; it goes on until its token is cancelled or something in it
  // throws.
  while (true) {
    const bool isSilent = co_await CheckSilentStatusAsync(token);
    if (onChecked) onChecked(isSilent);
    co_await Delay(SecondsBetweenChecks, token);
  }
}

// None of the devices that the app runs on has the switch.
Task<bool> IphoneAudioSettings::CheckSilentStatusAsync(CancelToken token) {
  co_return false;
}

void IphoneAudioSettings::CancelScheduleCheck() {
  // The member is emptied before the cancellation, so whatever runs because of it already finds no
  // schedule, and a second call does nothing.
  if (auto running = std::exchange(_scheduleCheckSilentCts, std::nullopt)) running->Cancel();
}

void IphoneAudioSettings::OnCheckCompleted(std::string_view message) {
  // "True" and "TRUE" count as well; any other message means not silent.
  _lastSilentCheckedState = Ascii::Lower(message) == "true";
}

}  // namespace Zorvan
