/*
 * Finds event tips by type or area and picks their texts and pictures by language. The extensions
 * supply the asset keys of a tip to MasterAssetController, and the controller adds the loading by
 * area.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/TipTables.h"

namespace Zorvan {

struct MasterEventTipExtensions {
  // The pictures of the chosen language.
  static std::vector<String> GetAssetKeys(const MasterEventTip& tip) {
    // The keys are worked out at the call, so keys gathered under one language don't cover the
    // pictures of the other.
    return {LocalizedIconAddress(tip), LocalizedThumbnailAddress(tip)};
  }
  static const String& LocalizedTipsTitle(const MasterEventTip& tip) {
    return Localized(tip.TipsTitle, tip.TipsTitleEn);
  }
  static const String& LocalizedTipsText(const MasterEventTip& tip) {
    return Localized(tip.TipsText, tip.TipsTextEn);
  }
  static const String& LocalizedThumbnailAddress(const MasterEventTip& tip) {
    return Localized(tip.ThumbnailAddress, tip.ThumbnailAddressEn);
  }
  static const String& LocalizedIconAddress(const MasterEventTip& tip) {
    return Localized(tip.IconAddress, tip.IconAddressEn);
  }
};

// Passes no closing check to the base, unlike the asset controllers that have an IsClosed.
class MasterEventTipController
    : public MasterAssetController<MasterEventTip, MasterEventTipExtensions::GetAssetKeys> {
 public:
  using MasterAssetController::MasterAssetController;

  // These don't look at the terms.
  Rows<const MasterEventTip*> GetRecordByTipsType(int32_t type) const {
    // Gives all tips of the type, though the name speaks of one record.
    return Data().Where(&MasterEventTip::TipsType, type);
  }
  Rows<const MasterEventTip*> GetRecordsByAreaId(int32_t areaId) const {
    return Data().Where(&MasterEventTip::AreaId, areaId);
  }
  // Gives the whole table, with no filter by language or area.
  Rows<const MasterEventTip*> GetAllLocalTips() const { return Data(); }

  Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const override;
};

}  // namespace Zorvan
