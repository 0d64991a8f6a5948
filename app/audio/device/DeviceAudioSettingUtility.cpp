/*
 * Checks whether the device's media sound is off and, if so, shows a notice and waits for it.
 */
#include "app/audio/device/DeviceAudioSettingUtility.h"

#include "app/audio/device/AndroidAudioSettings.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"

namespace Zorvan::DeviceAudioSettingUtility {

Task<bool> MuteStateAsync(CancelToken token) {
  co_return AndroidAudioSettings::MuteState();
}

Task<> CheckAndShowMuteNoticeAsync(CancelToken token) {
  // A device that can be heard gets no dialog, and the caller goes on at once.
  if (!co_await MuteStateAsync(token)) co_return;
  co_await OkCancelDialog::OpenAsync({.Message = Texts::ReviewDeviceAudioSettingsText()}, token);
}

}  // namespace Zorvan::DeviceAudioSettingUtility
