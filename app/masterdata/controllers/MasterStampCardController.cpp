/*
 * Collects what belongs to a stamp card from the tables of pages and rewards. The card holds only
 * group ids, and each lookup goes through the current master data. The asset keys join the card's
 * own with those of its pages.
 */
#include "app/masterdata/controllers/MasterStampCardController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterStampCardPageController.h"
#include "app/masterdata/controllers/MasterStampCardRewardController.h"

namespace Zorvan {

Rows<const MasterStampCardPage*> MasterStampCardExtensions::GetStampCardPages(
    const MasterStampCard& card) {
  return MasterDataManager::Current().StampCardPage->GetRecordsByGroupId(card.StampCardPageGroupId);
}

Rows<const MasterStampCardReward*> MasterStampCardExtensions::GetStampCardRewards(
    const MasterStampCard& card) {
  // The reward group is optional, so it must be checked before it is read; a card without one has
  // no rewards.
  if (!card.StampCardRewardGroupId) return {};
  return MasterDataManager::Current().StampCardReward->GetRecordsByGroupId(
      *card.StampCardRewardGroupId);
}

std::vector<String> MasterStampCardExtensions::GetAssetKeys(const MasterStampCard& card) {
  // The card's own keys come first, then two for each page: a card with three pages gives eight.
  std::vector<String> keys{card.BackgroundAssetId, card.SeAssetId};
  for (const MasterStampCardPage* page : GetStampCardPages(card)) {
    for (String& key : MasterStampCardPageExtensions::GetAssetKeys(*page)) {
      // The page's keys are a fresh vector, so moving them out leaves the table untouched.
      keys.push_back(std::move(key));
    }
  }
  return keys;
}

}  // namespace Zorvan
