/*
 * Shows the open lotteries and leads from a chosen one to its way of taking part. Creating the
 * view records the open ids as seen, and opening it fills the list. A selection goes either to the
 * entry dialog, after which the list is refreshed, or to the campaign form. When the master data
 * reports new terms, both the record and the list are renewed.
 */
#include "app/economy/rewards/LotteryView.h"

#include "app/economy/EconomyTexts.h"
#include "app/economy/rewards/LotteryApplicationDialog.h"
#include "app/economy/rewards/LotteryPresentView.h"
#include "app/economy/rewards/RewardsPrefs.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterApplyCampaignController.h"
#include "app/masterdata/controllers/MasterShopLotteryController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

void LotteryView::OnCreate() {
  SideMenuViewBase::OnCreate();
  SaveAllItemIdAsKey();
  LocalizedText::Show(_applicationLotteryReceptionText, Texts::ApplicationLotteryReceptionText);
  _jenreScrollController->OnSelectShopScrollItem.AddListener(
      [this](std::int32_t id) { OnSelectShopScrollItem(id).Forget(); });
  MasterDataManager::Current().OnTermsTaken().Subscribe(this, [this] {
    // The open lotteries may differ now, and those appearing while the user looks at the list
    // count as seen too.
    SaveAllItemIdAsKey();
    _jenreScrollController->UpdateScrollData(LifeToken()).Forget();
  });
}

Task<> LotteryView::InitAsync(CancelToken token) {
  return _jenreScrollController->UpdateScrollData(token);
}

void LotteryView::SaveAllItemIdAsKey() {
  std::vector<std::int32_t> ids;
  for (const MasterShopLottery* lottery :
       MasterDataManager::Current().ShopLottery->GetOpenRecords()) {
    ids.push_back(lottery->Id);
  }
  // Replaces the stored list instead of adding to it, so ids of lotteries no longer open drop out:
  // 3, 5 followed by 5, 8 leaves 5, 8.
  Prefs::LotteryIsDisplayed.Set(ids);
}

Task<> LotteryView::OnSelectShopScrollItem(std::int32_t lotteryId) {
  const MasterShopLottery* lottery =
      MasterDataManager::Current().ShopLottery->GetRecordById(lotteryId);
  // The selection carries just an id, so an id without a record ends here quietly.
  if (!lottery) co_return;
  // Only campaigns with a present have a form of their own; every other category is entered
  // through the dialog. A campaign lottery with no campaign id, or with an id that has no record,
  // opens nothing.
  if (lottery->Category != EnumShopLotteryCategory::APPLY_WITH_PRESENT) {
    co_await EnterAsync(*lottery);
  } else if (lottery->ApplyCampaignId) {
    if (const auto* campaign =
            MasterDataManager::Current().ApplyCampaign->GetRecordById(*lottery->ApplyCampaignId))
      co_await viewManager().ChangeViewAsync<LotteryPresentView>({lottery, campaign});
  }
}

Task<> LotteryView::EnterAsync(const MasterShopLottery& lottery) {
  const CancelToken token = LifeToken();
  const auto answer =
      co_await LotteryApplicationDialog::OpenAsync({.ShopLottery = &lottery}, token);
  // Closing the dialog without entering leaves the list as it is and skips the completion message.
  if (!answer.IsEntered) co_return;
  // Not awaited, so the completion message opens without waiting for the refreshed list.
  _jenreScrollController->UpdateScrollData(token).Forget();
  // The message names month and day only, so they have to be local: 20:00 UTC on the 4th is
  // already the 5th at UTC+9.
  const DateTime day = lottery.LotteryAnnouncementDate.ToLocal();
  co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK,
       .Title = Texts::LotteryEntryCompletedText(),
       .Message = Texts::LotteryEntryCompletedWinnerAnnouncementScheduleText(
           {MasterLotteryControllerExtensions::LocalizedCompleteTextItemName(lottery).Str(),
            day.Month(), day.Day()}),
       .OKButtonText = Texts::CloseText()});
}

}  // namespace Zorvan
