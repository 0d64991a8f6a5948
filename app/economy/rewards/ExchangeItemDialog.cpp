/*
 * Lists the offers of one exchange counter and opens the trade dialog for the one selected. The
 * server's lineup states are joined with master rows and the inventory into list data, first from
 * the argument and again from a new request after a trade was made or refused. A flag keeps a
 * second trade dialog from opening while one is up.
 */
#include "app/economy/rewards/ExchangeItemDialog.h"

#include <algorithm>

#include "app/api/facade/NetworkClientNpc.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/rewards/ExchangeCosts.h"
#include "app/economy/rewards/GenerateItemDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterExchangeController.h"
#include "app/masterdata/controllers/MasterExchangeLineupController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

void ExchangeItemDialog::Initialize(const Argument& argument) {
  _exchangeId = argument.ExchangeId;
  const MasterExchange* exchange =
      MasterDataManager::Current().Exchange->GetRecordById(_exchangeId);
  _nameText->SetText(exchange ? MasterExchangeExtensions::LocalizedName(*exchange) : "");
  LocalizedText::Show(_title, Texts::ExchangeExplanationText);
  LocalizedText::Show(_closeBtn->Label(), Texts::CloseText);
  _closeBtn->AddClickWithAnimation([this] { Close(); }, Se::Close);
  _exchangeList->Refill(GetExchangeScrollDataList(argument.ExchangeLineUpList));
  _exchangeList->ItemSelectObservable().Subscribe(
      this, [this](const ExchangeScrollData& data) { OpenGenerateItemDialog(data).Forget(); });
  PlaySe(Se::Popup);
}

// Builds two groups, offers still to be had and those gone or used up, and sorts each by priority
// on its own. With priorities 3 and 1 on offer and 2 used up, the result is 1, 3, 2. An offer the
// user cannot pay for stays in the first group.
std::vector<ExchangeScrollData> ExchangeItemDialog::GetExchangeScrollDataList(
    const List<NpcExchangeLineup>& lineups) {
  std::vector<ExchangeScrollData> offers, exhausted;
  for (const NpcExchangeLineup& state : lineups) {
    const MasterExchangeLineup* lineup =
        MasterDataManager::Current().ExchangeLineup->GetRecordById(state.MasterExchangeLineupId);
    if (!lineup || !MasterExchangeLineupExtensions::OpenTerm(*lineup).IsOpen()) continue;
    const MasterItem* item = MasterDataManager::Current().Item->GetRecord(lineup->ItemId);
    if (!item) continue;
    const bool isThere = CheckExchangeable(state.RestStocks, state.RestUserLimit, *lineup);
    const bool isSufficient = ExchangeCosts::IsSufficient(*lineup);
    (isThere ? offers : exhausted)
        .push_back({.ItemName = MasterItemExtensions::LocalizedName(*item),
                    .RestStock = state.RestStocks,
                    .RestUserLimit = state.RestUserLimit,
                    .UserPossession = ExchangeCosts::CountOwned(item->Id),
                    .Exchangeble = isThere && isSufficient,
                    .Sufficient = isSufficient,
                    .MasterData = lineup});
  }
  const auto priority = [](const ExchangeScrollData& data) { return data.MasterData->Priority; };
  // Stable, so offers of equal priority keep the order of the server's list.
  std::ranges::stable_sort(offers, {}, priority);
  std::ranges::stable_sort(exhausted, {}, priority);
  std::ranges::move(exhausted, std::back_inserter(offers));
  return offers;
}

// A total of 0 means unlimited, and the rest is then ignored: a rest of 0 passes with a total of 0
// but fails with a total of 10. Both the stock and the user's own limit must pass.
bool ExchangeItemDialog::CheckExchangeable(std::int32_t restStock, std::int32_t restUserLimit,
                                           const MasterExchangeLineup& lineup) {
  return (restStock >= 1 || lineup.Stocks == 0) && (restUserLimit >= 1 || lineup.UserLimit == 0);
}

// Takes the data by value, as the coroutine goes on after the list's callback has returned.
Task<> ExchangeItemDialog::OpenGenerateItemDialog(ExchangeScrollData data) {
  if (std::exchange(_isOpenDialog, true)) co_return;
  // Runs however the coroutine ends, also by an exception, so that offers can be opened again; the
  // dialog itself may be gone by then.
  const AtEnd closed([dialog = Ref(this)] {
    if (dialog) dialog->_isOpenDialog = false;
  });
  const CancelToken token = LifeToken();
  const auto result =
      co_await GenerateItemDialog::OpenAsync({.ExchangeId = _exchangeId, .Data = data});
  const bool hasChanged = result.ItemGenerated || result.WasRefused;
  if (hasChanged && !token.IsCanceled()) RefreshAsync().Forget();
}

Task<> ExchangeItemDialog::RefreshAsync() {
  const CancelToken token = LifeToken();
  const auto lineups = co_await NetworkClientNpc::Current().RequestExchangeList(_exchangeId);
  // The dialog may have closed during the request, and its list must not be touched then.
  token.ThrowIfCanceled();
  _exchangeList->Refresh(GetExchangeScrollDataList(lineups));
}

}  // namespace Zorvan
