#pragma once

#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/ui/settings/SettingPage.h"

namespace Zorvan {

// The page for taking one's data to another device. No server offers that, so no row leads here.
class DataTakeoverUI : public SettingPage {
 protected:
  void OnCreate() override {
    SetUpPage(Texts::DataTakeoverText);
    LocalizedText::Show(_takeoverSettingButton->Label(), Texts::DataTakeoverSettingText);
    LocalizedText::Show(_settingConfiguredButton->Label(), Texts::RegisteredText);
    _takeoverSettingButton->AddClickSeEvent(Se::Ok);
    _settingConfiguredButton->AddClickSeEvent(Se::Ok);
  }

 private:
  ELEMENT(Button, _takeoverSettingButton);
  ELEMENT(Button, _settingConfiguredButton);
};

}  // namespace Zorvan
