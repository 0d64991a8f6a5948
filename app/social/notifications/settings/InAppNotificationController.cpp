#include "app/social/notifications/settings/InAppNotificationController.h"

#include "app/social/records/InAppNotificationKindExtensions.h"
#include "app/text/LocalizeUtil.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

namespace Kinds = InAppNotificationKindExtensions;

void InAppNotificationController::OnCreate() {
  SetUpPage(Texts::InAppNotificationText);
  LocalizedText::Show(_notifySettingText, Texts::NotifySettingTitleText);
  _hintText->Owner()->Add<LocalizedText>([] {
    return LocalizeUtil::GetLocalizeText(
        "通知をオンにしたライバーが配信を始めると、画面の上のバナーでお知らせします。",
        "A banner at the top of the screen tells you when a performer whose notifications you "
        "have turned on begins to stream.");
  });
  _notificationSwitcher->SetIsOnWithoutNotify(
      Kinds::Contains(UserSettings::Current().InAppNotificationAllowable.Value(),
                      InAppNotificationKind::LiveStart));
  _notificationSwitcher->AddClickSeEventForNonGroup(Se::Checkbox);
}

void InAppNotificationController::OnBackButtonClick() {
  SetAllowNotification();
  SettingPage::OnBackButtonClick();
}

void InAppNotificationController::SetAllowNotification() {
  auto& allowed = UserSettings::Current().InAppNotificationAllowable;
  const auto change = _notificationSwitcher->IsOn() ? Kinds::Add : Kinds::Remove;
  allowed.Set(change(allowed.Value(), InAppNotificationKind::LiveStart));
}

}  // namespace Zorvan
