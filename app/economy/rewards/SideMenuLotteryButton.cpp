/*
 * Puts a mark and a badge on the side menu's lottery button and decides what a press opens. Both
 * indicators read the lotteries that are open at that moment: the picture is set in OnInitialize,
 * while UpdateNoticeIcon can run again to compare them with the ids kept in Prefs. OpenAsync goes
 * to a present view when a single open lottery has a campaign, and to the general lottery view
 * otherwise.
 */
#include "app/economy/rewards/SideMenuLotteryButton.h"

#include <algorithm>

#include "app/economy/rewards/LotteryPresentView.h"
#include "app/economy/rewards/LotteryView.h"
#include "app/economy/rewards/RewardsPrefs.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterApplyCampaignController.h"
#include "app/masterdata/controllers/MasterShopLotteryController.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/pictures/LocalizedImage.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void SideMenuLotteryButton::OnInitialize() {
  const MasterShopLottery* marked =
      MasterDataManager::Current().ShopLottery->GetOpenRecords().FirstOrNone(
          [](const MasterShopLottery* lottery) { return !lottery->SideMenuMarkAssetId.empty(); });
  PictureSlot::Show(
      _photoContestActiveIcon,
      marked ? PictureSource::LocalizedAsset(marked->SideMenuMarkAssetId.Str()) : PictureSource());
  UpdateNoticeIcon();
}

void SideMenuLotteryButton::UpdateNoticeIcon() {
  const std::vector<std::int32_t> seen = Prefs::LotteryIsDisplayed.Get();
  // With lotteries 3 and 7 open and only 3 in seen, 7 is new, which is enough for the sign.
  const auto isNew = [&seen](const MasterShopLottery* lottery) {
    return std::ranges::find(seen, lottery->Id) == seen.end();
  };
  MasterDataManager::Current().ShopLottery->GetOpenRecords().Where(isNew).Any()
      ? _noticeBadge->SetSign("!")
      : _noticeBadge->SetMark(false);
}

Task<> SideMenuLotteryButton::OpenAsync() {
  // Held in a local so that it lasts until the opened view's call has finished.
  const UprightHold upright = co_await GlobalUIManager::Current().TurnUprightAsync();
  const MasterShopLottery* single =
      MasterDataManager::Current().ShopLottery->TryGetSingleOpenLottery();
  const MasterApplyCampaign* campaign =
      single && single->ApplyCampaignId
          ? MasterDataManager::Current().ApplyCampaign->GetRecordById(*single->ApplyCampaignId)
          : nullptr;
  if (campaign) {
    co_await OpenViewAsync<LotteryPresentView>({single, campaign, true});
  } else {
    co_await OpenViewAsync<LotteryView>();
  }
}

}  // namespace Zorvan
