/*
 * Finds stamp cards by item and gives their pages, rewards, texts and assets. The extensions work
 * on one card, and their key function is a template argument of the controller, which thereby
 * collects the assets of each card with its pages.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/RewardTables.h"

namespace Zorvan {

struct MasterStampCardExtensions {
  // In the order of the table.
  static Rows<const MasterStampCardPage*> GetStampCardPages(const MasterStampCard& card);
  // Empty both for a card without a reward group and for a group without rows.
  static Rows<const MasterStampCardReward*> GetStampCardRewards(const MasterStampCard& card);
  // Its background, its sound and the pictures of its pages.
  static std::vector<String> GetAssetKeys(const MasterStampCard& card);

  // This and the texts below hand a plain and an En column to Localized; the two must belong to
  // the same text.
  static const String& LocalizedName(const MasterStampCard& card) {
    return Localized(card.Name, card.NameEn);
  }
  static const String& LocalizedDetailText(const MasterStampCard& card) {
    return Localized(card.DetailText, card.DetailTextEn);
  }
  static const String& LocalizedRewardText(const MasterStampCard& card) {
    return Localized(card.RewardText, card.RewardTextEn);
  }
  static const String& LocalizedRewardCountText(const MasterStampCard& card) {
    return Localized(card.RewardCountText, card.RewardCountTextEn);
  }
  static const String& LocalizedRewardGetText(const MasterStampCard& card) {
    return Localized(card.RewardGetText, card.RewardGetTextEn);
  }
};

// Stands after the extensions, since GetAssetKeys must be declared before it can be a template
// argument.
class MasterStampCardController
    : public MasterAssetController<MasterStampCard, MasterStampCardExtensions::GetAssetKeys> {
 public:
  using MasterAssetController::MasterAssetController;

  // The first card that the item stands for; none without one.
  const MasterStampCard* TryGetRecordByItemId(int32_t itemId) const {
    // If several cards name the same item, the later ones cannot be reached this way.
    return Data().Where(&MasterStampCard::ItemId, itemId).FirstOrNone();
  }
  // Covers the pictures of the pages too, as the key function follows each card to them.
  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
};

}  // namespace Zorvan
