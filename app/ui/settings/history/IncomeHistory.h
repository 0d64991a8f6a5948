#pragma once

#include "app/text/LocalizedTextList.h"
#include "app/ui/settings/SettingPage.h"
#include "app/ui/settings/history/IncomeHistoryTab.h"

namespace Zorvan {

// The page of what a performer has been given.
class IncomeHistory : public SettingPage {
 protected:
  void OnCreate() override {
    SetUpPage(Texts::IncomeHistoryTitleText);
    // LATER(live): the list of presents (IncomeHistoryPresent) is shown below the tabs.
  }

 private:
  ELEMENT(IncomeHistoryTab, _incomeHistoryTab);
};

}  // namespace Zorvan
