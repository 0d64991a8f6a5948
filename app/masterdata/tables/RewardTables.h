/*
 * Holds the row types for login bonuses and stamp cards. Both are split the same way: the main row
 * names a page group and the pages carry what is shown. Login rewards hang on the page, through
 * its LoginBonusRewardGroupId, whereas stamp rewards hang on the card itself. All of these links
 * are group ids, so one link can yield several rows.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumLoginBonusType, (NORMAL, 1), (LIMITED_TIME, 2));
// Shares its numbers with EnumLoginBonusType, but 2 means FEATURED here and LIMITED_TIME there, so
// the two must not be interchanged.
NUMBER_ENUM(EnumLoginBonusRewardType, (NORMAL, 1), (FEATURED, 2));

// TotalCount, LoginBonusRewardGroupId and AssetId moved to the pages.
struct MasterLoginBonus {
  // The columns that moved stay here without Required, while the page marks its own as Required,
  // so take these values from the page.
  RECORD(MasterLoginBonus,
         (int32_t, Id, Required), (String, Name, Required), (String, NameEn),
         (std::optional<int32_t>, TotalCount), (std::optional<int32_t>, LoginBonusRewardGroupId),
         (String, PresentHead, Required), (String, PresentBody, Required), (String, PresentHeadEn),
         (String, PresentBodyEn), (DateTime, OpenAt, Required), (DateTime, CloseAt, Required),
         (String, AssetId), (int32_t, LoginBonusPageGroupId, Required),
         (EnumLoginBonusType, Type, Required), (int32_t, Priority, Required));
};

struct MasterLoginBonusPage {
  // Each page has its own period besides that of the bonus, so pages of one group can be open at
  // different times.
  RECORD(MasterLoginBonusPage,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (int32_t, PageCount, Required),
         (int32_t, LoginBonusRewardGroupId, Required), (int32_t, TotalCount, Required),
         (DateTime, OpenAt, Required), (DateTime, CloseAt, Required), (String, AssetId, Required),
         (String, AssetIdEn), (String, BackgroundAssetId));
};

// Count is the day of the page.
struct MasterLoginBonusReward {
  // Count 3 in group 5 is the reward for day 3 of a page that uses group 5, not three pieces of
  // the item. The row has no column for an amount.
  RECORD(MasterLoginBonusReward,
         (int32_t, Id), (int32_t, GroupId), (int32_t, ItemId), (int32_t, Count),
         (std::optional<EnumLoginBonusRewardType>, RewardType));
};

struct MasterStampCard {
  // StampCardRewardGroupId is optional, so a card can exist without rewards, but
  // StampCardPageGroupId is Required.
  RECORD(MasterStampCard,
         (int32_t, Id, Required), (String, Name, Required), (String, NameEn),
         (int32_t, ItemId, Required), (DateTime, OpenAt, Required), (DateTime, CloseAt, Required),
         (String, DetailText), (String, DetailTextEn), (String, RewardText), (String, RewardTextEn),
         (std::optional<int32_t>, StampCardRewardGroupId),
         (int32_t, StampCardPageGroupId, Required), (String, BackgroundAssetId, Required),
         (String, SeAssetId, Required), (String, RewardCountText), (String, RewardCountTextEn),
         (String, RewardGetText), (String, RewardGetTextEn), (String, StampReceiveText),
         (String, StampReceiveTextEn), (String, StampAlreadyReceivedText),
         (String, StampAlreadyReceivedTextEn), (String, StampCompleteText),
         (String, StampCompleteTextEn));
};

struct MasterStampCardPage {
  RECORD(MasterStampCardPage,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (int32_t, PageNumber, Required),
         (String, Title, Required), (String, TitleEn), (String, Description, Required),
         (String, DescriptionEn), (String, CompleteAfterDescription),
         (String, CompleteAfterDescriptionEn), (String, UnreceivedAssetId, Required),
         (String, ReceivedAssetId, Required));
};

struct MasterStampCardReward {
  // RequiredCount is the threshold and ItemAmount the quantity: 5 and 2 mean two pieces of ItemId
  // at five stamps. Rows of one group can share a threshold, and Priority can then tell them
  // apart.
  RECORD(MasterStampCardReward,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (int32_t, RequiredCount, Required),
         (int32_t, Priority, Required), (int32_t, ItemId, Required),
         (int32_t, ItemAmount, Required));
};

}  // namespace Zorvan
