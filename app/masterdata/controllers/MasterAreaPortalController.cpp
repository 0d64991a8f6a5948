/*
 * Follows a portal to both of its ends: GroupId gives the area in which it stands, SpawnPointId
 * the point to which it leads. The search for a way in from the city relies on both links, going
 * from spawn points to portals and from portals to areas.
 */
#include "app/masterdata/controllers/MasterAreaPortalController.h"

#include "app/core/util/StringExtensions.h"
#include "app/core/util/TransformPoint.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"

namespace Zorvan {

Rows<const MasterAreaPortal*> MasterAreaPortalController::GetRecordsBySpawnPointIds(
    std::set<int32_t> spawnPointIds) const {
  // The set moves into the filter, so the rows own it and can be walked after this call. An empty
  // set matches no portal.
  return Data().Where([ids = std::move(spawnPointIds)](const MasterAreaPortal* portal) {
    return ids.contains(portal->SpawnPointId);
  });
}

TransformPoint MasterAreaPortalExtensions::TransformPoint(const MasterAreaPortal& portal) {
  return {WorldPosition(portal), WorldRotation(portal)};
}

const MasterArea* MasterAreaPortalExtensions::GetArea(const MasterAreaPortal& portal) {
  // The link is the gate group that area and portal share. The first area with it is taken, and
  // there is none when no area has it.
  return MasterDataManager::Current().Area->Data().FirstOrNone(&MasterArea::AreaWarpGateGroupId,
                                                               portal.GroupId);
}

const MasterSpawnPoint* MasterAreaPortalExtensions::GetSpawnPoint(const MasterAreaPortal& portal) {
  return MasterDataManager::Current().SpawnPoint->GetRecordById(portal.SpawnPointId);
}

bool MasterAreaPortalExtensions::IsOpenArea(const MasterAreaPortal& portal) {
  const MasterSpawnPoint* point = GetSpawnPoint(portal);
  // A portal whose spawn point is not found counts as leading somewhere open.
  return !point || MasterSpawnPointExtensions::IsOpenArea(*point);
}

std::string MasterAreaPortalExtensions::ToShortText(const MasterAreaPortal* portal) {
  // Debug texts may be asked for without a portal; the result is then empty.
  if (!portal) return {};
  const String& name = LocalizedName(*portal);
  // An absent name is shown as "-", so the line keeps its shape.
  return StringExtensions::Format("AreaPortal id:{0} name:{1} {2} position:{3}",
                                  {portal->Id, name.IsAbsent() ? "-" : name.Str(),
                                   MasterAreaExtensions::ToPlaceText(GetArea(*portal)),
                                   Placement::ToText(WorldPosition(*portal))});
}

}  // namespace Zorvan
