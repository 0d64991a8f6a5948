/*
 * Checks in the demo masterdata that the spawn point behind every portal keeps clear of the doors
 * in its own group.
 */
#include <gtest/gtest.h>

#include <map>

#include "app/core/Constants.h"
#include "app/masterdata/Placement.h"
#include "tests/support/TestCityOptions.h"

namespace Zorvan {

namespace {

// They would be sent on at once.
TEST(DoorsTest, NobodyArrivesInADoor) {
  const AllMasterdata& master = DemoContent()->Master();
  std::map<std::int32_t, const MasterSpawnPoint*> points;
  for (const MasterSpawnPoint& point : master.MasterSpawnPoints) points[point.Id] = &point;
  for (const MasterAreaPortal& portal : master.MasterAreaPortals) {
    // The lookup gives null for an id without a spawn point; such a portal leads nowhere and is
    // skipped.
    const MasterSpawnPoint* arrival = points[portal.SpawnPointId];
    if (!arrival) continue;
    for (const MasterAreaPortal& door : master.MasterAreaPortals) {
      // Group 0 has the doors of several rooms.
      if (door.GroupId != arrival->GroupId || door.GroupId == 0) continue;
      const Vector3 way = Placement::Position(*arrival) - Placement::Position(door);
      // Counted in masterdata units: a radius of 1000 and a spread of 500 demand more than 1500
      // between the two.
      const int reach = door.Radius + std::max(arrival->RangeX, arrival->RangeZ);
      EXPECT_GT(way.Length() * Constants::MasterDataUnit, reach)
          << arrival->Id << " is in " << door.Id;
    }
  }
}

}  // namespace

}  // namespace Zorvan
