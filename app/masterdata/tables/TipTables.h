#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumRangeTipsPageLinkType, (OPEN_WEBVIEW_BUTTON, 1), (OPEN_BROWSER_BUTTON, 2),
            (NOTHING, 3));
NUMBER_ENUM(EnumAbdlTipsSceneType, (FIRST_DL, 0), (ADD_DL, 1));

// TipsId offers another page behind a button. ForcedDisplayItemType is the kind of item whose first
// purchase brings up the pages.
struct MasterTutorialTip {
  RECORD(MasterTutorialTip,
         (int32_t, Id, Required), (int32_t, TutorialType, Required), (String, TutorialTitle),
         (String, TutorialText, Required), (String, ThumbnailAddress, Required),
         (String, TutorialTitleEn), (String, TutorialTextEn), (String, ThumbnailAddressEn),
         (String, IconAddress), (int32_t, TipsId, Required), (int32_t, DialogType, Required),
         (std::optional<int32_t>, ForcedDisplayItemType), (DateTime, OpenAt, Required),
         (DateTime, CloseAt, Required));
};

struct MasterEventTip {
  RECORD(MasterEventTip,
         (int32_t, Id, Required), (int32_t, TipsType, Required), (String, TipsTitle),
         (String, TipsText, Required), (String, ThumbnailAddress, Required), (String, IconAddress),
         (String, TipsTitleEn), (String, TipsTextEn), (String, ThumbnailAddressEn),
         (String, IconAddressEn), (int32_t, TipsId, Required), (int32_t, DialogType, Required),
         (int32_t, AreaId, Required), (DateTime, OpenAt, Required), (DateTime, CloseAt, Required),
         (bool, DialogShowState, Required));
};

// The boxes that trigger a tip are the range groups of its Id, not of RangeGroupId.
struct MasterRangeTip {
  RECORD(MasterRangeTip,
         (int32_t, Id), (int32_t, AreaId), (int32_t, PageGroupId), (int32_t, RangeGroupId),
         (DateTime, OpenAt), (DateTime, CloseAt), (int32_t, Priority));
};

// A box on the ground, in thousandths of a unit; RangeY runs along the z axis.
struct MasterRangeGroup {
  RECORD(MasterRangeGroup,
         (int32_t, Id), (int32_t, GroupId), (int32_t, RangeX), (int32_t, RangeY),
         (int32_t, PositionX), (int32_t, PositionY), (int32_t, PositionZ));
};

struct MasterRangeTipsPage {
  RECORD(MasterRangeTipsPage,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (int32_t, Priority, Required),
         (EnumRangeTipsPageLinkType, LinkType, Required), (String, LinkButtonText), (String, Url),
         (String, TitleText, Required), (String, Text, Required), (String, AssetId, Required),
         (String, TitleTextEn), (String, TextEn), (String, AssetIdEn));
};

struct MasterAbdlTip {
  RECORD(MasterAbdlTip,
         (int32_t, Id, Required), (EnumAbdlTipsSceneType, SceneType, Required),
         (int32_t, Priority, Required), (int32_t, TextId, Required),
         (String, ImageAddress, Required), (String, ImageAddressEn), (DateTime, OpenAt, Required),
         (DateTime, CloseAt, Required));
};

struct MasterSocialTip {
  RECORD(MasterSocialTip,
         (int32_t, Id), (int32_t, ItemId), (int32_t, EffectId), (int32_t, Cost),
         (String, ThumbnailAddress));
};

}  // namespace Zorvan
