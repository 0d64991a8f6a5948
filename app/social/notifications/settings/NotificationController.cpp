#include "app/social/notifications/settings/NotificationController.h"

#include "app/social/SocialTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/user/UserSettings.h"

namespace Zorvan {

void NotificationController::OnCreate() {
  SetUpPage(Texts::NotificationCacheText);
  LocalizedText::Show(_allowText, Texts::AllowNotificationsText);
  LocalizedText::Show(_newsText, Texts::NewsText);
  LocalizedText::Show(_livesText, Texts::LiveText);
  LocalizedText::Show(_presentsText, Texts::IncomePresentText);
  for (Toggle* toggle : {_toggleNews.Get(), _toggleLives.Get(), _togglePresents.Get()}) {
    toggle->SetIsOnWithoutNotify(true);
    toggle->AddClickSeEventForNonGroup(Se::Checkbox);
  }

  _notificationSwitcher->SetIsOnWithoutNotify(UserSettings::Current().IsAllNotification.Value());
  _notificationSwitcher->AddClickSeEventForNonGroup(Se::Checkbox);
  _notificationSwitcher->OnValueChanged.AddListener(
      [this](bool isOn) { NotificationSwitcherAction(isOn); });
  SetSubItemsInteractable(_notificationSwitcher->IsOn());
}

void NotificationController::SetSubItemsInteractable(bool isOn) {
  _subItemsCanvasGroup->Alpha = isOn ? 1 : 0.6f;
  _subItemsCanvasGroup->Interactable = isOn;
}

void NotificationController::NotificationSwitcherAction(bool isOn) {
  UserSettings::Current().IsAllNotification.Set(isOn);
  SetSubItemsInteractable(isOn);
}

}  // namespace Zorvan
