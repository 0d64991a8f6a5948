/*
 * Shows what was just bought and then leads through what follows from it. ShowAsync runs the steps
 * in turn: the list until it is closed, then avatar parts with sound, then at most one tutorial
 * tip. Initialize only fills the list, so the later steps depend on callers coming through
 * ShowAsync.
 */
#include "app/economy/shop/buying/ShopPurchaseItemController.h"

#include "app/avatar/data/AvatarDataUtils.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/economy/WaitUntilFree.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterTutorialTipController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/sound/Se.h"
#include "app/ui/tips/TutorialTipsManager.h"

namespace Zorvan {

Task<> ShopPurchaseItemController::ShowAsync(Argument argument) {
  // Copied before the argument is moved into the dialog, since the steps after it need the ids
  // too.
  const std::vector<std::int32_t> itemIds = argument.ItemIds;
  co_await OpenAsync(std::move(argument));
  // It may have gone because the user is led elsewhere.
  if (sceneTransition().IsChangingScene()) co_await WaitUntilFreeAsync();
  co_await AvatarDataUtils::ShowGetAvatarPartWithSoundAsync(itemIds);
  ShowTutorialIfNeed(itemIds);
}

void ShopPurchaseItemController::Initialize(const Argument& argument) {
  LocalizedText::Show(_setNameText, Texts::GetItemText);
  LocalizedText::Show(_confirmButton->Label(), Texts::OKText);
  std::vector<ShopDetailsData> rows = ShopDetailsData::RowsOf(argument.ItemIds);
  // RowsOf counts what one package holds. A package with two of an item, bought three times, shows
  // 2 * 3 = 6.
  for (ShopDetailsData& row : rows) row.Count *= argument.PurchaseAmount;
  _itemList->SetRows(std::move(rows));
  _confirmButton->AddClickWithAnimation([this] { Close(); }, Se::Ok);
  PlaySe(Se::Popup);
}

// One at most.
void ShopPurchaseItemController::ShowTutorialIfNeed(const std::vector<std::int32_t>& itemIds) {
  for (const std::int32_t itemId : itemIds) {
    const MasterItem* item = MasterDataManager::Current().Item->GetRecord(itemId);
    if (!item) continue;
    const auto tips = MasterDataManager::Current().TutorialTip->GetAllItemType(item->ItemType);
    // Picks the first tip for this item type whose show state is not stored yet; an item without
    // one passes the turn to the next id.
    const auto* unseen = tips.FirstOrNone([](const MasterTutorialTip* tip) {
      return !TutorialTipsManager::Current().LoadTutorialTipsShowState(tip->TutorialType);
    });
    if (!unseen) continue;
    MainSystem::Instance()
        ->UIManager->Dialoger->TryCreateTutorialTipsAsync(unseen->TutorialType)
        .Forget();
    // Without this return, each further item with an unseen tip would start another one.
    return;
  }
}

}  // namespace Zorvan
