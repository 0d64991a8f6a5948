/*
 * Chooses the promotion to show at a point and follows a promotion to its poster or film. The
 * selection reads this controller's own rows, while the extension methods look AssetId up in the
 * poster and video tables through the current MasterDataManager. Those tables must therefore be
 * loaded before any asset address is asked for.
 */
#include "app/masterdata/controllers/MasterAreaPromoController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaPromoBillboardController.h"
#include "app/masterdata/controllers/MasterAreaPromoVideoController.h"

namespace Zorvan {

const MasterAreaPromo* MasterAreaPromoController::GetRecordByPromotionPointId(int32_t id) const {
  return Data()
      .Where(&MasterAreaPromo::PromotionPointId, id)
      .Where(OpenTermExtension::WhenOpen)
      .OrderBy([](const MasterAreaPromo* promo) {
        // Negated so that the highest ScheduleType sorts first: types 2, 1 and none become -2, -1
        // and 0, and 2 wins.
        return promo->ScheduleType ? -static_cast<int>(*promo->ScheduleType) : 0;
      })
      .FirstOrNone();
}

Rows<String> MasterAreaPromoController::GetAssetKeysOnInitialize() const {
  // Promotions without a poster row still yield an entry, an absent String.
  return Data().Select([](const MasterAreaPromo* promo) {
    return MasterAreaPromoExtensions::GetBillboardAssetAddress(*promo);
  });
}

const MasterAreaPromoVideo* MasterAreaPromoExtensions::GetAreaPromoVideo(
    const MasterAreaPromo& promo) {
  // A promotion without an AssetId is looked up under 0.
  return MasterDataManager::Current().AreaPromoVideo->GetRecordById(promo.AssetId.value_or(0));
}

const MasterAreaPromoBillboard* MasterAreaPromoExtensions::GetAreaPromoBillboard(
    const MasterAreaPromo& promo) {
  return MasterDataManager::Current().AreaPromoBillboard->GetRecordById(promo.AssetId.value_or(0));
}

String MasterAreaPromoExtensions::GetVideoAssetAddress(const MasterAreaPromo& promo) {
  const MasterAreaPromoVideo* video = GetAreaPromoVideo(promo);
  return video ? video->AssetAddress : String();
}

String MasterAreaPromoExtensions::GetBillboardAssetAddress(const MasterAreaPromo& promo) {
  const MasterAreaPromoBillboard* billboard = GetAreaPromoBillboard(promo);
  return billboard ? billboard->AssetAddress : String();
}

}  // namespace Zorvan
