#pragma once

#include <string>

#include "engine/core/Task.h"

// The permissions that the app needs at run time. A request ends true when the permission is, or
// was already, granted; outside Android and iPhone everything is.
namespace Zorvan::RuntimePermissionUtil {

// Not while there is no microphone, either: one may be plugged in at any time, so ask at each press.
bool HasUserAuthorizedMicrophone();
// What the user can do about that.
void OpenMicrophoneAdviceDialog();
bool HasUserAuthorizedStorageAndroid();

Task<bool> RequestMicrophonePermissionAsync();
Task<bool> RequestCameraPermissionAsync();
Task<bool> RequestNotificationPermissionAsync();
Task<bool> RequestStorageImagePermissionAsync();

// Tells the user that a permission is missing.
Task<> OpenPermissionDeniedDialogAsync();

}  // namespace Zorvan::RuntimePermissionUtil
