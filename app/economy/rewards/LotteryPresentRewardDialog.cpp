/*
 * Fills a popup from one campaign record. The title and text come straight from the campaign,
 * while its five numbered reward slots are gathered into rows that the list draws as reward items.
 */
#include "app/economy/rewards/LotteryPresentRewardDialog.h"

#include "app/masterdata/controllers/MasterApplyCampaignController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void LotteryPresentRewardDialog::Initialize(const Argument& argument) {
  // Data starts out null and is dereferenced at once, so whoever opens the dialog has to set it.
  const MasterApplyCampaign& campaign = *argument.Data;
  _titleText->SetText(MasterApplyCampaignExtensions::LocalizedRewardDialogTitle(campaign));
  _rewardText->SetText(MasterApplyCampaignExtensions::LocalizedRewardDialogText(campaign));
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);

  std::vector<RewardItemRow> rows;
  // An empty slot adds no row and a missing amount counts as 1: items in slots 1 and 3 alone give
  // two adjacent rows.
  const auto add = [&rows](std::optional<std::int32_t> item, std::optional<std::int32_t> amount) {
    if (item) rows.push_back({*item, amount.value_or(1)});
  };
  add(campaign.RewardItemId1, campaign.RewardAmount1);
  add(campaign.RewardItemId2, campaign.RewardAmount2);
  add(campaign.RewardItemId3, campaign.RewardAmount3);
  add(campaign.RewardItemId4, campaign.RewardAmount4);
  add(campaign.RewardItemId5, campaign.RewardAmount5);
  _content->SetRows(std::move(rows));
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
