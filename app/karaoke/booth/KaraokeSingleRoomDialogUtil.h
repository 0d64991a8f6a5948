#pragma once

#include "app/karaoke/booth/KaraokeArchiveSettingDialog.h"
#include "app/ui/dialogs/OkCancelDialog.h"

namespace Zorvan {

// What the room for one asks and tells.
class KaraokeSingleRoomDialogUtil {
 public:
  // None when the dialog was closed by the back key.
  enum class ResingConfirmResult { None = 0, Cancel = 1, Retry = 2, Terminate = 3 };
  enum class StopEditConfirmResult { None = 0, Cancel = 1, Retry = 2, Terminate = 3 };

  static Task<ResingConfirmResult> ShowKaraokeResingConfirmAsync();
  static Task<StopEditConfirmResult> ShowKaraokeStopEditConfirmAsync();
  static Task<OkCancelDialog::Result> ShowKaraokeRecordingStopConfirmAsync();
  static Task<KaraokeArchiveSettingDialog::Result> ShowKaraokeArchiveSettingAsync(bool hasScore);
  static Task<> ShowKaraokeArchiveSettingSavedAsync();
  // True when the user wants to try again.
  static Task<bool> ShowKaraokeArchiveSaveFailedAsync();
};

}  // namespace Zorvan
