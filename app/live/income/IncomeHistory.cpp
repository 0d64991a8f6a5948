#include "app/live/income/IncomeHistory.h"

#include "app/core/PlayerDataManager.h"
#include "app/live/LiveTexts.h"
#include "app/live/income/IncomeClient.h"
#include "app/text/LocalizedTextList.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"

namespace Zorvan {

void IncomeHistory::OnCreate() {
  SetUpPage(Texts::IncomeHistoryTitleText);
  LocalizedText::Show(_noIncomeText, Texts::NoIncomeText);
  _superChat->SetActive(false);
  _incomeHistoryTab->OnClickPresent.AddListener([this](bool isOn) { _present->SetActive(isOn); });
  _incomeHistoryTab->OnClickSuperChat.AddListener(
      [this](bool isOn) { _superChat->SetActive(isOn); });
}

void IncomeHistory::OnEnabled() {
  if (playerData().User->CharacterData->IsLiver()) LoadAsync().Forget();
}

Task<> IncomeHistory::LoadAsync() {
  const List<LiverIncome> incomes = co_await IncomeClient::RequestIncomeListAsync(LifeToken());
  _noIncomeText->SetActive(incomes.empty());
  _present->SetItemData(incomes);
  _superChat->SetItemData(incomes);
}

}  // namespace Zorvan
