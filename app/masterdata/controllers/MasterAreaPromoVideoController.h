/*
 * Lists the addresses of promotion films and works out their proportions. The fit enum is shared
 * with the posters, hence the include of their controller.
 */
#pragma once

#include "app/masterdata/controllers/MasterAreaPromoBillboardController.h"

namespace Zorvan {

class MasterAreaPromoVideoController : public MasterController<MasterAreaPromoVideo> {
 public:
  using MasterController::MasterController;

  Rows<String> GetAllAssetKeys() const override {
    return Data().Select(&MasterAreaPromoVideo::AssetAddress);
  }
};

struct MasterAreaPromoVideoExtensions {
  static float ResolutionAspectRatio(const MasterAreaPromoVideo& video) {
    // Taken as floats first, so that the division keeps its fraction: 1280 by 720 gives about
    // 1.78, not 1.
    const float width = video.HorizontalResolution, height = video.VerticalResolution;
    return width == 0 || height == 0 ? 1 : width / height;
  }
  static EPromotionAspectRatio AspectRatio(const MasterAreaPromoVideo& video) {
    return static_cast<EPromotionAspectRatio>(video.AspectRatio);
  }
};

}  // namespace Zorvan
