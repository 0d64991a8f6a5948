#pragma once

#include "app/ui/settings/SettingPage.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// The page with the master switch of notifications, which is stored as it moves. Those below it are
// only shown.
class NotificationController : public SettingPage {
 public:
  // The page has nothing to store when it is left.
  void SetAllowNotification() {}
  void NotificationSwitcherAction(bool isOn);
  void SetSubItemsInteractable(bool isOn);

 protected:
  void OnCreate() override;

 private:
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
