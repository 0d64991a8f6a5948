/*
 * Runs the page with the general notification switch and the switches for news, streams and
 * presents beneath it. A tap is written to its preference or setting at once. The general switch
 * also dims and blocks the others without changing what they hold, so their choices are still
 * there when it is turned on again.
 */
#include "app/social/notifications/settings/NotificationController.h"

#include "app/social/SocialTexts.h"
#include "app/social/notifications/NotificationPrefs.h"
#include "app/social/records/InAppNotificationKindExtensions.h"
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
  Follow(_toggleNews.Get(), Prefs::NewsNotification);
  Follow(_togglePresents.Get(), Prefs::PresentNotification);
  FollowStreams();

  _notificationSwitcher->SetIsOnWithoutNotify(UserSettings::Current().IsAllNotification.Value());
  _notificationSwitcher->AddClickSeEventForNonGroup(Se::Checkbox);
  _notificationSwitcher->OnValueChanged.AddListener(
      [this](bool isOn) { NotificationSwitcherAction(isOn); });
  // The silent set above does not run the listener, so the first state of the sub-items is applied
  // by hand.
  SetSubItemsInteractable(_notificationSwitcher->IsOn());
}

void NotificationController::Follow(Toggle* toggle, const Prefs::Flag& allowed) {
  toggle->SetIsOnWithoutNotify(allowed.Get());
  toggle->AddClickSeEventForNonGroup(Se::Checkbox);
  // The listener keeps a reference to the flag, which therefore has to outlive the toggle.
  toggle->OnValueChanged.AddListener([&allowed](bool isOn) { allowed.Set(isOn); });
}

// The page of in-app notifications has the same switch.
void NotificationController::FollowStreams() {
  namespace Kinds = InAppNotificationKindExtensions;
  constexpr auto Streams = InAppNotificationKind::LiveStart;
  auto& allowed = UserSettings::Current().InAppNotificationAllowable;
  // The stored kinds can change from elsewhere, so the toggle follows them instead of being set
  // once. The silent set keeps such a change from being written back.
  allowed.Subscribe(this, [this](InAppNotificationKind kinds) {
    _toggleLives->SetIsOnWithoutNotify(Kinds::Contains(kinds, Streams));
  });
  _toggleLives->AddClickSeEventForNonGroup(Se::Checkbox);
  _toggleLives->OnValueChanged.AddListener([&allowed](bool isOn) {
    // The stored value is read at the tap, so a change made to it since the page was set up is not
    // overwritten with an old one.
    allowed.Set(isOn ? Kinds::Add(allowed.Value(), Streams)
                     : Kinds::Remove(allowed.Value(), Streams));
  });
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
