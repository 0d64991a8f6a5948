/*
 * Picks a badge's texts and picture in the user's language and gives the term between its opening
 * and closing times; the controller itself adds nothing to the common lookups.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/ExchangeTables.h"

namespace Zorvan {

struct MasterBadgeExtensions {
  static const String& LocalizedName(const MasterBadge& badge) {
    return Localized(badge.Name, badge.NameEn);
  }
  static const String& LocalizedDetail(const MasterBadge& badge) {
    return Localized(badge.Detail, badge.DetailEn);
  }
  // The picture has a version for each language too, so its key must be chosen like a text.
  static const String& LocalizedAssetId(const MasterBadge& badge) {
    return Localized(badge.AssetId, badge.AssetIdEn);
  }
  static Term OpenTerm(const MasterBadge& badge) { return {badge.OpenAt, badge.CloseAt}; }
};

class MasterBadgeController : public MasterController<MasterBadge> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
