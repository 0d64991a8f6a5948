#pragma once

#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/PromotionTables.h"

namespace Zorvan {

struct MasterAreaPromoExtensions {
  static const MasterAreaPromoVideo* GetAreaPromoVideo(const MasterAreaPromo& promo);
  static const MasterAreaPromoBillboard* GetAreaPromoBillboard(const MasterAreaPromo& promo);
  // Absent without such a row.
  static String GetVideoAssetAddress(const MasterAreaPromo& promo);
  static String GetBillboardAssetAddress(const MasterAreaPromo& promo);
  static std::vector<String> GetAssetKeys(const MasterAreaPromo& promo) {
    return {GetVideoAssetAddress(promo), GetBillboardAssetAddress(promo)};
  }
};

class MasterAreaPromoController
    : public MasterAssetController<MasterAreaPromo, MasterAreaPromoExtensions::GetAssetKeys> {
 public:
  using MasterAssetController::MasterAssetController;

  // What the point shows now: a limited promotion takes it over from the constant one.
  const MasterAreaPromo* GetRecordByPromotionPointId(int32_t id) const;
  Rows<const MasterAreaPromo*> GetCurrentRecordsByAreaId(int32_t areaId) const {
    return Data().Where(&MasterAreaPromo::AreaId, areaId).Where(OpenTermExtension::WhenOpen);
  }

  // The posters. A film is large, and comes when somebody looks at its screen.
  Rows<String> GetAssetKeysOnInitialize() const override;
};

}  // namespace Zorvan
