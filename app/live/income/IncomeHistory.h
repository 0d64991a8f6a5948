#pragma once

#include "app/live/income/IncomeHistoryPresent.h"
#include "app/live/income/IncomeHistorySuperChat.h"
#include "app/live/income/IncomeHistoryTab.h"
#include "app/ui/settings/SettingPage.h"

namespace Zorvan {

// The page of what a performer has been given.
class IncomeHistory : public SettingPage {
 protected:
  void OnCreate() override;
  void OnEnabled() override;

 private:
  Task<> LoadAsync();

  ELEMENT(IncomeHistoryTab, _incomeHistoryTab);
  ELEMENT(IncomeHistoryPresent, _present);
  ELEMENT(IncomeHistorySuperChat, _superChat);
};

}  // namespace Zorvan
