/*
 * Resolves a performer's place against the current master data on each call, so no looked-up
 * record is kept here. GetArea and GetBuilding do the two basic lookups, and the other methods
 * build on them with the area tried first. The pointer results can be null, while the name and the
 * position fall back to a text and a default vector.
 */
#include "app/api/ops/liver/LiverPlace.h"

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterBuildingController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

const MasterArea* LiverPlace::GetArea() const {
  return MasterDataManager::Current().Area->GetRecordById(_masterAreaId);
}

const MasterBuilding* LiverPlace::GetBuilding() const {
  // Only the box is tested, not its Id as in IsBuilding, so a box with Id 0 still gets a lookup
  // here.
  if (!_buildingArea) return nullptr;
  return MasterDataManager::Current().Building->GetRecordById(_buildingArea->MasterBuildingId);
}

const MasterLiveRoom* LiverPlace::GetLiveRoom() const {
  const MasterArea* area = GetArea();
  return area ? MasterAreaExtensions::GetLiveRoom(*area) : nullptr;
}

const MasterArea* LiverPlace::GetAreaOrEntranceArea() const {
  // An area id that the master data doesn't know falls through to the building's entrance.
  if (const MasterArea* area = GetArea()) return area;
  const MasterBuilding* building = GetBuilding();
  if (!building) return nullptr;
  return MasterDataManager::Current().Area->GetRecordById(building->EntranceAreaId);
}

const MasterWorld* LiverPlace::GetWorld() const {
  // Stops a box with Id 0, which GetAreaOrEntranceArea would still follow to an entrance.
  if (!IsInUse()) return nullptr;
  const MasterArea* area = GetAreaOrEntranceArea();
  return area ? MasterAreaExtensions::GetWorld(*area) : nullptr;
}

std::string LiverPlace::GetAreaName() const {
  if (const MasterArea* area = GetArea()) {
    // An open live room lends its own name in place of the area's.
    const MasterLiveRoom* room = GetLiveRoom();
    return room ? Localized(room->Name, room->NameEn) : Localized(area->Name, area->NameEn);
  }
  // IsBuilding also ensures that the box exists before GetRoomNumber dereferences it below.
  const MasterBuilding* building = IsBuilding() ? GetBuilding() : nullptr;
  if (!building) return Texts::LiverPlaceNotSetText();
  return MasterBuildingExtensions::LocalizedName(*building).Str() + " " + GetRoomNumber();
}

Vector3 LiverPlace::GetWorldPosition() const {
  if (const MasterArea* area = GetArea())
    return MasterAreaExtensions::GetEntranceWorldPosition(*area);
  const MasterBuilding* building = IsBuilding() ? GetBuilding() : nullptr;
  return building ? MasterBuildingExtensions::PortalWorldPosition(*building) : Vector3();
}

}  // namespace Zorvan
