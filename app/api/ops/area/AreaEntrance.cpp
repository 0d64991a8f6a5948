/*
 * Finds where people enter an area, using the master data alone. An open live room comes first and
 * brings its own entrance coordinates. Otherwise the search runs backwards, from the area through
 * the portals that lead into it, until it meets one that stands in the city.
 */
#include "app/api/ops/area/AreaEntrance.h"

#include <set>

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/masterdata/controllers/MasterLiveRoomOpenSpanController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"

namespace Zorvan {

namespace {

// The most portals that a way may have. FindWay counts down from it and gives up below 1.
constexpr int LongestWay = 10;

bool IsOpen(const MasterLiveRoom& room) {
  // One open span of the room's group is enough; a group without spans is closed.
  return MasterDataManager::Current()
      .LiveRoomOpenSpan->Data()
      .Where(&MasterLiveRoomOpenSpan::GroupId, room.LiveRoomOpenSpanGroupId)
      .Where(OpenTermExtension::WhenOpen)
      .Any();
}

// A portal names the spawn point it leads to, and an area names its group of spawn points, so the
// portals into an area are those whose target is in that group.
std::vector<const MasterAreaPortal*> PortalsInto(const MasterArea& area) {
  const MasterDataManager& master = MasterDataManager::Current();
  std::set<std::int32_t> spawnPoints;
  for (const MasterSpawnPoint* point : master.SpawnPoint->GetRecordsByGroup(area.SpawnPointGroupId))
    spawnPoints.insert(point->Id);
  return master.AreaPortal->Data()
      .Where([&](const MasterAreaPortal* portal) {
        return spawnPoints.contains(portal->SpawnPointId);
      })
      .ToList();
}

// The area that the portal stands in, or null when no area has its gate group.
const MasterArea* AreaOf(const MasterAreaPortal& portal) {
  return MasterDataManager::Current().Area->Data().FirstOrNone(&MasterArea::AreaWarpGateGroupId,
                                                               portal.GroupId);
}

// Depth first; what one branch has visited stays closed to the others.
const MasterAreaPortal* FindWay(const MasterArea& area, int length,
                                std::set<std::int32_t>& visited) {
  if (length < 1 || area.Type == EnumAreaType::CITY) return nullptr;
  // Marked before the portals are filtered, so a portal from the area into itself drops out and
  // circles of areas come to an end.
  visited.insert(area.AreaWarpGateGroupId);
  std::vector<const MasterAreaPortal*> portals = PortalsInto(area);
  std::erase_if(portals, [&](const auto* portal) { return visited.contains(portal->GroupId); });
  // Portals that stand in the city are looked for before going deeper, so a direct one wins over a
  // longer chain.
  for (const MasterAreaPortal* portal : portals) {
    const MasterArea* from = AreaOf(*portal);
    if (from && from->Type == EnumAreaType::CITY) return portal;
  }
  for (const MasterAreaPortal* portal : portals) {
    const MasterArea* from = AreaOf(*portal);
    const MasterAreaPortal* first = from ? FindWay(*from, length - 1, visited) : nullptr;
    // Hands up the portal at the city's end of the chain, not the one into this area: with city to
    // A to B, a search for B returns the portal from the city to A.
    if (first) return first;
  }
  return nullptr;
}

}  // namespace

const MasterLiveRoom* AreaEntrance::GetLiveRoom(const MasterArea& area) {
  return MasterDataManager::Current()
      .LiveRoom->Data()
      .Where(&MasterLiveRoom::LiveRoomAreaId, area.Id)
      .FirstOrNone([](const MasterLiveRoom* room) { return IsOpen(*room); });
}

const MasterAreaPortal* AreaEntrance::GetPortalInCity(const MasterArea& area) {
  std::set<std::int32_t> visited;
  return FindWay(area, LongestWay, visited);
}

Vector3 AreaEntrance::GetWorldPosition(const MasterArea& area) {
  if (const MasterLiveRoom* room = GetLiveRoom(area)) {
    // The coordinates are kept in thousandths, so 1500 stands for 1.5.
    return Placement::FromThousandths(room->EntrancePortalX, room->EntrancePortalY,
                                      room->EntrancePortalZ);
  }
  const MasterAreaPortal* portal = GetPortalInCity(area);
  return portal ? Placement::Position(*portal) : Vector3();
}

}  // namespace Zorvan
