/*
 * Answers whether the user has allowed the microphone, camera, notifications or storage, and asks
 * for what is lacking. Each question first checks whether the platform needs asking at all; where
 * it doesn't, the permission counts as granted and no request is made.
 */
#include "app/ui/RuntimePermissionUtil.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/device/Device.h"
#include "engine/device/DevicePermissions.h"
#include "engine/platform/Platform.h"

namespace Zorvan::RuntimePermissionUtil {

namespace {

// An iPhone asks for the microphone and the camera only.
enum class Asks { OnPhones, OnAndroid };

constexpr const char* Microphone = "android.permission.RECORD_AUDIO";
constexpr const char* Camera = "android.permission.CAMERA";
constexpr const char* Notifications = "android.permission.POST_NOTIFICATIONS";

Device& Phone() { return Platform::Current().Device(); }

std::string StoragePermission() {
  // From SDK 33 on, Android has a separate permission for reading images, so 32 is the last
  // version with the older one.
  return Phone().Info.SdkVersion > 32 ? "android.permission.READ_MEDIA_IMAGES"
                                      : "android.permission.WRITE_EXTERNAL_STORAGE";
}

// Android needs every permission here, an iPhone just those marked OnPhones, and other platforms
// none.
bool IsNeeded(Asks asks) {
  const PlatformKind platform = Phone().Info.Platform;
  return platform == PlatformKind::Android ||
         (platform == PlatformKind::IPhone && asks == Asks::OnPhones);
}

bool IsGranted(const std::string& permission, Asks asks) {
  return !IsNeeded(asks) || Phone().Permissions->IsGranted(permission);
}

// The text is taken by value, because a coroutine may outlive its caller's string.
Task<bool> RequestAsync(std::string permission, Asks asks) {
  if (IsGranted(permission, asks)) co_return true;
  // The callback holds a copy of the source, and its answer ends the wait below. Any answer but
  // Granted gives false.
  const CompletionSource<bool> answer;
  Phone().Permissions->Request(permission, [answer](PermissionAnswer given) {
    answer.TrySetResult(given == PermissionAnswer::Granted);
  });
  co_return co_await answer.GetTask();
}

}  // namespace

// A device without a microphone gives false, even where no permission is needed.
bool HasUserAuthorizedMicrophone() {
  return Platform::Current().Microphone().IsPresent() && IsGranted(Microphone, Asks::OnPhones);
}

void OpenMicrophoneAdviceDialog() {
  OkCancelDialog::Open({.Message = Platform::Current().Microphone().IsPresent()
                                       ? Texts::MicrophoneONSettingText()
                                       : Texts::MicrophoneNotFoundText()});
}

// True on an iPhone, where storage isn't asked for.
bool HasUserAuthorizedStorageAndroid() { return IsGranted(StoragePermission(), Asks::OnAndroid); }

Task<bool> RequestMicrophonePermissionAsync() { return RequestAsync(Microphone, Asks::OnPhones); }
Task<bool> RequestCameraPermissionAsync() { return RequestAsync(Camera, Asks::OnPhones); }
Task<bool> RequestNotificationPermissionAsync() {
  return RequestAsync(Notifications, Asks::OnAndroid);
}
Task<bool> RequestStorageImagePermissionAsync() {
  return RequestAsync(StoragePermission(), Asks::OnAndroid);
}

// Ends when the dialog's own task does, so a caller can wait for the user before going on.
Task<> OpenPermissionDeniedDialogAsync() {
  co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK,
                                      .Message = Texts::OpenPermissionDeniedText(),
                                      .OKButtonText = Texts::CloseText()});
}

}  // namespace Zorvan::RuntimePermissionUtil
