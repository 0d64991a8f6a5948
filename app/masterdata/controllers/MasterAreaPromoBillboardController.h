/*
 * Lists the addresses of poster assets and turns a poster's resolution and fit columns into values
 * for display.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PromotionTables.h"

namespace Zorvan {

// The order matches the table's numbers, as the casts rely on it: 0 is Stretch, 1 FitHorizontal, 2
// FitVertical.
enum class EPromotionAspectRatio { Stretch, FitHorizontal, FitVertical };

class MasterAreaPromoBillboardController : public MasterController<MasterAreaPromoBillboard> {
 public:
  using MasterController::MasterController;

  Rows<String> GetAllAssetKeys() const override {
    return Data().Select(&MasterAreaPromoBillboard::AssetAddress);
  }
};

struct MasterAreaPromoBillboardExtensions {
  static float ResolutionAspectRatio(const MasterAreaPromoBillboard& billboard) {
    const float width = billboard.HorizontalResolution.value_or(0);
    const float height = billboard.VerticalResolution.value_or(0);
    // A missing or zero side gives 1, so nothing divides by zero; 1920 by 1080 gives about 1.78.
    return width == 0 || height == 0 ? 1 : width / height;
  }
  static EPromotionAspectRatio AspectRatio(const MasterAreaPromoBillboard& billboard) {
    return static_cast<EPromotionAspectRatio>(billboard.AspectRatio);
  }
};

}  // namespace Zorvan
