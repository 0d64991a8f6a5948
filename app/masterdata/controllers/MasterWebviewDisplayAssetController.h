/*
 * Offers the lookup of the asset that a display group shows now, and picks its thumbnail, prompt
 * and page address by language.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/DisplayTables.h"

namespace Zorvan {

class MasterWebviewDisplayAssetController : public MasterController<MasterWebviewDisplayAsset> {
 public:
  using MasterController::MasterController;

  // The result depends on the time of the call and may be null, so check it before passing it to
  // the functions below, which take references.
  const MasterWebviewDisplayAsset* GetRecordByGroupIdWhereOpen(int32_t groupId) const;
};

struct MasterWebviewDisplayAssetExtensions {
  static const String& LocalizedThumbnailAssetId(const MasterWebviewDisplayAsset& asset) {
    return Localized(asset.ThumbnailAssetId, asset.ThumbnailAssetIdEn);
  }
  static const String& LocalizedInteractText(const MasterWebviewDisplayAsset& asset) {
    return Localized(asset.InteractText, asset.InteractTextEn);
  }
  static const String& LocalizedWebviewUrl(const MasterWebviewDisplayAsset& asset) {
    return Localized(asset.WebviewUrl, asset.WebviewUrlEn);
  }
};

}  // namespace Zorvan
