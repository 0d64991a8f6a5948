#pragma once

#include "app/core/Preference.h"
#include "app/ui/settings/SettingPage.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// The page of what the app may tell of. Its switches are stored as they move.
class NotificationController : public SettingPage {
 public:
  // The page has nothing to store when it is left.
  void SetAllowNotification() {}
  void NotificationSwitcherAction(bool isOn);
  void SetSubItemsInteractable(bool isOn);

 protected:
  void OnCreate() override;

 private:
  static void Follow(Toggle* toggle, const Prefs::Flag& allowed);
  void FollowStreams();

  ELEMENT(Text, _allowText);
  ELEMENT(Toggle, _notificationSwitcher);
  ELEMENT(CanvasGroup, _subItemsCanvasGroup);
  ELEMENT(Text, _newsText);
  ELEMENT(Toggle, _toggleNews);
  ELEMENT(Text, _livesText);
  ELEMENT(Toggle, _toggleLives);
  ELEMENT(Text, _presentsText);
  ELEMENT(Toggle, _togglePresents);
};

}  // namespace Zorvan
