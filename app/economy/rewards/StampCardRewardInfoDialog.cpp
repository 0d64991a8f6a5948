/*
 * Groups a card's rewards by the number of stamps they need and lists each group under its
 * heading. The size of the content then decides whether the list can scroll.
 */
#include "app/economy/rewards/StampCardRewardInfoDialog.h"

#include <map>

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/controllers/MasterStampCardController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void StampCardRewardInfoDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  // Subscribed before the rows are set, so that the size they bring is noticed.
  _scrollRect->Content()->OnSizeChanged().Subscribe(this, [this] { DisableScrollIfNeed(); });

  const MasterStampCard& card = *argument.StampCard;
  _titleText->SetText(MasterStampCardExtensions::LocalizedRewardText(card));
  // The map sorts the steps by RequiredCount, while each step keeps the Priority order of its
  // items. Rewards for 10, 5 and 10 stamps, in that order, become step 5 with one item and step 10
  // with two.
  std::map<std::int32_t, std::vector<RewardItemRow>> steps;
  const auto rewards = MasterStampCardExtensions::GetStampCardRewards(card);
  for (const MasterStampCardReward* reward : rewards.OrderBy(&MasterStampCardReward::Priority)) {
    steps[reward->RequiredCount].push_back({reward->ItemId, reward->ItemAmount});
  }
  std::vector<StampCardRewardGroupRow> rows;
  const std::string heading = MasterStampCardExtensions::LocalizedRewardCountText(card);
  for (auto& [count, items] : steps) {
    rows.push_back({StringExtensions::Format(heading, {count}), std::move(items)});
  }
  _groupContentRoot->SetRows(std::move(rows));
  PlaySe(Se::Popup);
}

void StampCardRewardInfoDialog::DisableScrollIfNeed() {
  // Content exactly as high as the view doesn't scroll.
  _scrollRect->Vertical =
      _scrollRect->Content()->Height() > RectTransform::Of(_scrollRect->Owner())->Height();
}

}  // namespace Zorvan
