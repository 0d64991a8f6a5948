#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/TipTables.h"

namespace Zorvan {

struct MasterTutorialTipExtensions {
  // The pictures of both languages.
  static std::vector<String> GetAssetKeys(const MasterTutorialTip& tip) {
    return {tip.IconAddress, tip.ThumbnailAddress, tip.ThumbnailAddressEn};
  }
  static const String& LocalizedTutorialTitle(const MasterTutorialTip& tip) {
    return Localized(tip.TutorialTitle, tip.TutorialTitleEn);
  }
  static const String& LocalizedTutorialText(const MasterTutorialTip& tip) {
    return Localized(tip.TutorialText, tip.TutorialTextEn);
  }
  static const String& LocalizedThumbnailAddress(const MasterTutorialTip& tip) {
    return Localized(tip.ThumbnailAddress, tip.ThumbnailAddressEn);
  }
};

class MasterTutorialTipController
    : public MasterAssetController<MasterTutorialTip, MasterTutorialTipExtensions::GetAssetKeys> {
 public:
  using MasterAssetController::MasterAssetController;

  // The pages of a tutorial that are open now.
  Rows<const MasterTutorialTip*> GetOpeningRecordsByTutorialType(int32_t type) const;
  bool CheckOpeningRecordsExistByTutorialType(int32_t type) const {
    return GetOpeningRecordsByTutorialType(type).Any();
  }
  // The pages that buying an item of a type brings up, whatever their terms.
  Rows<const MasterTutorialTip*> GetAllItemType(int32_t itemType) const {
    return Data().Where(&MasterTutorialTip::ForcedDisplayItemType, itemType);
  }

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
};

}  // namespace Zorvan
