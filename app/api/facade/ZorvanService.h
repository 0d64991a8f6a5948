#pragma once

#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

enum class ZorvanServiceRunningStatus { Error = -1, Running = 1 };

// What the app must know of the service when the game server itself can't tell: whether it can be
// reached, whether the app is too old, and what the current maintenance is about.
class ZorvanService {
 public:
  // Reads the service's status anew. A failure shows its dialog and ends as cancelled.
  static Task<> UpdateServiceStatusAsync(CancelToken token = {});
  // Running while a status is held.
  static ZorvanServiceRunningStatus RunningStatus();
  // Whether the user must update the app.
  static bool GetNewVersionStatus();

  static Task<std::string> GetTermOfServiceVersionAsync(CancelToken token = {});
  // The notice in the app's language, empty when there is none.
  static Task<std::string> GetMaintenanceInfoAsync(CancelToken token = {});
  // Whether the user wants to connect again.
  static Task<bool> MaintenanceDialogOpenAsync();

  static Task<> ShowFaqAsync();
  static Task<> ShowContactAsync();
};

}  // namespace Zorvan
