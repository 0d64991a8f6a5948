/*
 * Holds the rows for item campaigns, for campaigns that users apply to, and for sharing. An apply
 * campaign finds its form fields, and a share card its rewards, through a group id that several
 * rows may carry. Columns ending in En are not marked Required even where the base column is, so
 * readers must be ready for a missing English text or asset.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumApplyCampaignType, (ONE_TIME, 1), (MULTI_TIMES, 2));

// Rewards are five numbered pairs, ItemId1 with ItemAmount1 and so on. All ten columns are
// Required here, unlike the optional pairs of MasterApplyCampaign.
struct MasterIdCampaign {
  RECORD(MasterIdCampaign,
         (int32_t, Id, Required), (String, NoticeAssetId, Required),
         (String, CheckAssetId, Required), (String, NoticeAssetIdEn), (String, CheckAssetIdEn),
         (int32_t, ItemId1, Required), (int32_t, ItemAmount1, Required),
         (int32_t, ItemId2, Required), (int32_t, ItemAmount2, Required),
         (int32_t, ItemId3, Required), (int32_t, ItemAmount3, Required),
         (int32_t, ItemId4, Required), (int32_t, ItemAmount4, Required),
         (int32_t, ItemId5, Required), (int32_t, ItemAmount5, Required),
         (String, PresentTitle, Required), (String, PresentText, Required),
         (String, PresentTitleEn), (String, PresentTextEn), (DateTime, OpenAt, Required),
         (DateTime, CloseAt, Required));
};

// Each reward's item and amount are two separate optionals, so one can be set without the other;
// check both before using a pair.
struct MasterApplyCampaign {
  RECORD(MasterApplyCampaign,
         (int32_t, Id, Required), (String, Name, Required), (String, NameEn),
         (EnumApplyCampaignType, Type, Required), (String, DetailUrl), (String, DetailUrlEn),
         (int32_t, InputFieldGroupId, Required), (std::optional<int32_t>, RewardItemId1),
         (std::optional<int32_t>, RewardAmount1), (std::optional<int32_t>, RewardItemId2),
         (std::optional<int32_t>, RewardAmount2), (std::optional<int32_t>, RewardItemId3),
         (std::optional<int32_t>, RewardAmount3), (std::optional<int32_t>, RewardItemId4),
         (std::optional<int32_t>, RewardAmount4), (std::optional<int32_t>, RewardItemId5),
         (std::optional<int32_t>, RewardAmount5), (String, CautionText),
         (String, RewardDialogTitle), (String, RewardDialogText), (String, ButtonBeforeName),
         (String, ButtonAfterName), (String, CautionTextEn), (String, RewardDialogTitleEn),
         (String, RewardDialogTextEn), (String, ButtonBeforeNameEn), (String, ButtonAfterNameEn));
};

// Rows with the same GroupId form one set of fields, matched by the campaign's InputFieldGroupId.
struct MasterApplyCampaignInputField {
  RECORD(MasterApplyCampaignInputField,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (String, Name, Required),
         (String, NameEn), (int32_t, Priority, Required));
};

// "KeyWord" in ShareWord gives way to the word that the dialog has just shown.
struct MasterShareSetting {
  RECORD(MasterShareSetting,
         (int32_t, Id, Required), (String, ShareWord, Required), (String, ShareAsset, Required),
         (String, ShareWordEn), (String, ShareAssetEn), (String, ConfirmWord, Required));
};

struct MasterShareCard {
  RECORD(MasterShareCard,
         (int32_t, Id, Required), (String, BackgroundAssetId, Required), (String, DefaultText),
         (String, DefaultTextEn), (std::optional<int32_t>, ShareCardRewardGroupId));
};

// There is no amount column, so a row names only which item belongs to the group.
struct MasterShareCardReward {
  RECORD(MasterShareCardReward,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (int32_t, ItemId, Required));
};

}  // namespace Zorvan
