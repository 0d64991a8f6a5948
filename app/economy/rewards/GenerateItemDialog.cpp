/*
 * Shows the costs of one offer and carries out the trade. The create button starts a chain: trade
 * request, result for the opener, new inventory, then either the costs again after a failure or
 * the success dialogs. The end of that chain runs after this dialog has closed, so it works on a
 * copy of the offer.
 */
#include "app/economy/rewards/GenerateItemDialog.h"

#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientNpc.h"
#include "app/avatar/data/AvatarDataUtils.h"
#include "app/core/SceneTransitionManager.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/WaitUntilFree.h"
#include "app/economy/rewards/ExchangeCosts.h"
#include "app/economy/rewards/GenerateItemOkDialog.h"
#include "app/economy/shop/preview/ShopItemPreview.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterExchangeCostController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

void GenerateItemDialog::Initialize(const Argument& argument) {
  _argument = argument;
  const ExchangeScrollData& data = _argument.Data;
  const std::int32_t itemId = data.MasterData->ItemId;
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(itemId);

  LocalizedText::Show(_titleText, Texts::ExchangeExplanation2Text);
  LocalizedText::Show(_scrollTitleText, Texts::ExchangeExplanation3Text);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_createButton->Label(), Texts::GenerateText);
  LocalizedText::Show(_detailButton->Label(), Texts::ViewDetailsText);
  _detailButton->AddClickWithAnimation([itemId] { ShopItemPreview::Open({.ItemId = itemId}); },
                                       Se::Ok);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  _createButton->AddClickWithAnimation([this] { OnCreateBtnClickAsync().Forget(); }, Se::Ok);

  // An item missing from the master data gets no details button.
  _detailButton->SetActive(item && MasterItemExtensions::IsShowDetail(*item));
  _generatedItem->SetItem(data);
  ShowCosts();
  PlaySe(Se::Popup);
}

// Counts the inventory anew instead of using the flag in the list data, so it can run again after
// a refusal. Mark, title, colour and button all follow from that one answer.
void GenerateItemDialog::ShowCosts() {
  const MasterExchangeLineup& lineup = *_argument.Data.MasterData;
  const bool isSufficient = ExchangeCosts::IsSufficient(lineup);
  _insufficientMark->SetActive(!isSufficient);
  LocalizedText::Show(_actionTitleText, isSufficient ? Texts::ExchangeExplanation4Text
                                                     : Texts::ExchangeExplanation5Text);
  _actionTitleText->SetColor(isSufficient ? *_sufficientColor : *_insufficientColor);
  _createButton->SetInteractable(isSufficient);
  _costList->Refill(GetExchangeCostDetail(lineup));
}

// Gives one line per cost row, by priority, with what is owned beside what is asked: 5 owned
// against a cost of 3 gives PossessNum 5 and CostNum 3.
std::vector<ExchangeCostScrollData> GenerateItemDialog::GetExchangeCostDetail(
    const MasterExchangeLineup& lineup) {
  std::vector<ExchangeCostScrollData> lines;
  const auto costs =
      MasterDataManager::Current().ExchangeCost->GetRecordsByGroup(lineup.ExchangeCostGroupId);
  for (const MasterExchangeCost* cost : costs.OrderBy(&MasterExchangeCost::Priority)) {
    lines.push_back({.ItemId = cost->ItemId,
                     .PossessNum = ExchangeCosts::CountOwned(cost->ItemId),
                     .CostNum = cost->Count});
  }
  return lines;
}

// The ids to give up are picked from the inventory at the moment of the call. A request that fails
// ends as false, just like a refusal.
Task<bool> GenerateItemDialog::TradeAsync(std::int32_t exchangeId,
                                          const MasterExchangeLineup& lineup) {
  return OrNone(NetworkClientNpc::Current().RequestExchangeTrade(exchangeId, lineup.Id,
                                                     ExchangeCosts::GetCostItems(lineup)),
                {});
}

Task<> GenerateItemDialog::OnCreateBtnClickAsync() {
  const CancelToken token = LifeToken();
  // Copied, because it is still read after Close and between the dialogs that follow.
  const ExchangeScrollData data = _argument.Data;
  const bool isDone = co_await TradeAsync(_argument.ExchangeId, *data.MasterData);
  // Comes before Close, so the opener finds it. Either outcome makes the list ask the server
  // again; leaving without a trade does not.
  SetResult({.ItemGenerated = isDone, .WasRefused = !isDone});
  // Also where the user has been led meanwhile. After a refusal too: another phone may have spent
  // what it costs.
  co_await OrNone(NetworkClientItem::Current().RequestItemInventory(), {});
  // The inventory request has to come first, as ShowCosts counts from it and may then turn the
  // button off. With the dialog gone there is nothing to redraw, so the coroutine stops here.
  if (!isDone) {
    token.ThrowIfCanceled();
    co_return ShowCosts();
  }
  // A dialog that is already gone is not closed again; the success message still follows after the
  // wait.
  token.IsCanceled() ? co_await WaitUntilFreeAsync() : Close();
  co_await GenerateItemOkDialog::OpenAsync(
      {.ItemName = data.ItemName, .MasterItemId = data.MasterData->ItemId});
  // That may have gone because the user is led elsewhere.
  if (sceneTransition().IsChangingScene()) co_await WaitUntilFreeAsync();
  // Some things come with music.
  co_await AvatarDataUtils::ShowGetAvatarPartWithSoundAsync(data.MasterData->ItemId);
}

}  // namespace Zorvan
