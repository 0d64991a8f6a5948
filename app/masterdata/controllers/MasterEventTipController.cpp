/*
 * Gathers the asset keys of the tips that belong to an area, matched by the area's Id.
 */
#include "app/masterdata/controllers/MasterEventTipController.h"

#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

Rows<String> MasterEventTipController::GetAssetKeysOnAreaTransition(const MasterArea& area) const {
  return AssetKeys(GetRecordsByAreaId(area.Id));
}

}  // namespace Zorvan
