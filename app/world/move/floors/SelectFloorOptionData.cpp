/*
 * Answers questions about one destination from its master record and, for the performer, from the
 * current navigation target. Nothing is stored, so a changed target shows at the next call.
 * AreaPortalSpawnPointGroup must be set first.
 */
#include "app/world/move/floors/SelectFloorOptionData.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterAreaPortalSpawnPointGroupController.h"
#include "app/world/livers/LiverNavigationTarget.h"
#include "app/world/maps/NavigationManager.h"

namespace Zorvan {

std::int32_t SelectFloorOptionData::SpawnPoint() const {
  return AreaPortalSpawnPointGroup->SpawnPoint;
}

std::int32_t SelectFloorOptionData::Priority() const {
  return AreaPortalSpawnPointGroup->Priority;
}

std::string SelectFloorOptionData::Name() const {
  return MasterAreaPortalSpawnPointGroupExtensions::LocalizedName(*AreaPortalSpawnPointGroup);
}

const LiverListRow* SelectFloorOptionData::SoughtLiver() const {
  const auto* target = dynamic_cast<const LiverNavigationTarget*>(
      NavigationManager::Current().navigationTarget.get());
  if (!target) return nullptr;
  const std::int32_t areaId = target->data.MasterAreaId;
  const MasterArea* own = MasterDataManager::Current().TryGetAreaRecordBySpawnPointId(SpawnPoint());
  // The outer commas make only whole ids match: "12,3" becomes ",12,3,", where ",3," is found but
  // ",2," is not.
  const std::string others = "," + AreaPortalSpawnPointGroup->FloorAreaId.Str() + ",";
  const bool isHere = (own && own->Id == areaId) ||
                      others.find("," + std::to_string(areaId) + ",") != std::string::npos;
  // Points into the navigation target, so it must not be kept longer than that target lives.
  return isHere ? &target->data : nullptr;
}

}  // namespace Zorvan
