#include "app/api/ops/liver/LiverPlace.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterBuildingController.h"
#include "app/masterdata/controllers/MasterWorldController.h"

namespace Zorvan {

const MasterArea* LiverPlace::GetArea() const {
  return MasterDataManager::Current().Area->GetRecordById(_masterAreaId);
}

const MasterBuilding* LiverPlace::GetBuilding() const {
  if (!_buildingArea) return nullptr;
  return MasterDataManager::Current().Building->GetRecordById(_buildingArea->MasterBuildingId);
}

const MasterArea* LiverPlace::GetAreaOrEntranceArea() const {
  if (const MasterArea* area = GetArea()) return area;
  const MasterBuilding* building = GetBuilding();
  if (!building) return nullptr;
  return MasterDataManager::Current().Area->GetRecordById(building->EntranceAreaId);
}

const MasterWorld* LiverPlace::GetWorld() const {
  if (!IsInUse()) return nullptr;
  const MasterArea* area = GetAreaOrEntranceArea();
  if (!area) return nullptr;
  return MasterDataManager::Current().World->GetRecordById(area->WorldId.ToInt32());
}

}  // namespace Zorvan
