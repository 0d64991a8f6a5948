/*
 * Loads a performer's incomes when the page is enabled and hands the one list to the contents of
 * both tabs. The tab events just switch which of the two is visible, so changing tabs loads
 * nothing.
 */
#include "app/live/income/IncomeHistory.h"

#include "app/live/income/IncomeClient.h"
#include "app/text/LocalizedTextList.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

void IncomeHistory::OnCreate() {
  SetUpPage(Texts::IncomeHistoryTitleText);
  // The present list starts as the visible one, matching the toggle that IncomeHistoryTab turns on
  // without an event.
  _superChat->SetActive(false);
  _incomeHistoryTab->OnClickPresent.AddListener([this](bool isOn) { _present->SetActive(isOn); });
  _incomeHistoryTab->OnClickSuperChat.AddListener(
      [this](bool isOn) { _superChat->SetActive(isOn); });
}

void IncomeHistory::OnEnabled() { LoadAsync().Forget(); }

Task<> IncomeHistory::LoadAsync() {
  List<LiverIncome> incomes;
  // Nobody else is given anything.
  if (SignedIn::Character().IsLiver())
    incomes = co_await IncomeClient::RequestIncomeListAsync(LifeToken());
  // For anyone but a performer the list is empty; both contents still get it, so that they show
  // their notices.
  _present->SetItemData(incomes);
  _superChat->SetItemData(incomes);
}

}  // namespace Zorvan
