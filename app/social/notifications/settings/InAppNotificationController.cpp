/*
 * Runs the settings page with the single switch for stream banners. The stored kinds flow into
 * _isOn and the switch; a tap changes _isOn alone, and SetAllowNotification writes it back when
 * the page is left.
 */
#include "app/social/notifications/settings/InAppNotificationController.h"

#include "app/social/SocialTexts.h"
#include "app/social/records/InAppNotificationKindExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

namespace Kinds = InAppNotificationKindExtensions;

void InAppNotificationController::OnCreate() {
  SetUpPage(Texts::InAppNotificationText);
  LocalizedText::Show(_notifySettingText, Texts::NotifySettingTitleText);
  LocalizedText::Show(_hintText, Texts::LiveNotificationHintText);
  UserSettings::Current().InAppNotificationAllowable.Subscribe(
      this, [this](InAppNotificationKind kinds) {
        _isOn = Kinds::Contains(kinds, InAppNotificationKind::LiveStart);
        // Set without notice, so that a change coming from the settings does not run the listener
        // below.
        _notificationSwitcher->SetIsOnWithoutNotify(_isOn);
      });
  _notificationSwitcher->OnValueChanged.AddListener([this](bool isOn) { _isOn = isOn; });
  _notificationSwitcher->AddClickSeEventForNonGroup(Se::Checkbox);
}

void InAppNotificationController::OnBackButtonClick() {
  SetAllowNotification();
  SettingPage::OnBackButtonClick();
}

void InAppNotificationController::SetAllowNotification() {
  auto& allowed = UserSettings::Current().InAppNotificationAllowable;
  const auto change = _isOn ? Kinds::Add : Kinds::Remove;
  // Starts from the value stored now rather than from an empty one, so that the choices for other
  // kinds are carried into the result.
  allowed.Set(change(allowed.Value(), InAppNotificationKind::LiveStart));
}

}  // namespace Zorvan
