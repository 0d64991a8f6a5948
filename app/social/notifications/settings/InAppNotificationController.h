#pragma once

#include "app/ui/settings/SettingPage.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// The page that switches the banners of performers' streams on and off. Its switch counts from when
// the page is left.
class InAppNotificationController : public SettingPage {
 public:
  void OnClickBackButtonEnter() { EnterBackKey(); }
  void SetAllowNotification();

 protected:
  void OnCreate() override;
  void OnBackButtonClick() override;
  void OnAppQuitting() override { SetAllowNotification(); }
  // A notice or a journey may close the settings without the button.
  void OnDisabled() override { SetAllowNotification(); }

 private:
  // The switch goes with the page.
  bool _isOn = false;

  ELEMENT(Text, _notifySettingText);
  ELEMENT(Toggle, _notificationSwitcher);
  ELEMENT(Text, _hintText);
};

}  // namespace Zorvan
