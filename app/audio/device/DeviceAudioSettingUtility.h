#pragma once

#include "engine/core/Task.h"

namespace Zorvan::DeviceAudioSettingUtility {

Task<bool> MuteStateAsync(CancelToken token);
// Tells a user who would hear nothing of a show to look at the device's volume.
Task<> CheckAndShowMuteNoticeAsync(CancelToken token);

}  // namespace Zorvan::DeviceAudioSettingUtility
