#pragma once

#include <optional>

#include "app/core/SingletonComponent.h"
#include "engine/core/Task.h"

namespace Zorvan {

// The silent switch of phones that have one. Others never report it.
class IphoneAudioSettings : public SingletonComponent<IphoneAudioSettings> {
 public:
  static bool HeadsetConnected() { return false; }
  static Task<bool> CheckMuteStateAsync(CancelToken token);
  // Reports every two seconds, until it is cancelled or asked anew.
  static Task<> ScheduleCheckSilentAsync(std::function<void(bool)> onChecked);

  void CancelScheduleCheck();
  // The phone's answer: "True" or "False".
  void OnCheckCompleted(std::string_view message);

 protected:
  void OnDestroyed() override { CancelScheduleCheck(); }

 private:
  Task<bool> CheckMuteOrSilentStateInternalAsync(CancelToken token);
  Task<> ScheduleCheckSilentInternalAsync(std::function<void(bool)> onChecked);
  Task<bool> CheckSilentStatusAsync(CancelToken token);

  std::optional<CancelSource> _scheduleCheckSilentCts;
  bool _lastSilentCheckedState = false;
};

}  // namespace Zorvan
