// The street itself: what is put onto it by chance must be within everybody's reach.
#include "app/events/halloween/level/ItemSpawnPoint.h"
#include "app/events/halloween/zombie/ZombieSpawnPoint.h"
#include "app/world/creatures/ZombieRoute.h"
#include "engine/navigation/NavMesh.h"
#include "engine/physics/Physics.h"
#include "engine/platform/InProject.h"
#include "engine/scene/Thing.h"
#include "tests/support/CityAppTest.h"

namespace Zorvan {
namespace {

class PumpkinStreetTest : public CityAppTest {
 protected:
  // Both folders are made known before the scene is loaded, since it is looked up by a path
  // relative to them.
  PumpkinStreetTest() {
    for (const char* root : {"/assets/remote/Halloween", "/build/art/Halloween"})
      AssetLoader::Current().AddFolder(InProject(root));
  }
};

TEST_F(PumpkinStreetTest, OneGetsToEveryPieceAndZombiesRoundTheirWays) {
  const Ref<SceneObject> street =
      AssetLoader::Current().Load<Thing>("area/halloween.scene")->Instantiate();
  const Vector3 gate{0, 0, -28};
  const auto mesh = NavMesh::Near(gate);
  // A place passes if the mesh has a point within 0.4 metres and a complete way leads there from
  // the gate. The point is tested first because it may be empty. The trace names the place, as one
  // failing line serves them all.
  const auto expectWay = [&](Vector3 place, const std::string& what) {
    SCOPED_TRACE(what + " at " + std::to_string(place.X) + ", " + std::to_string(place.Z));
    const auto near = mesh->SamplePosition(place, .4f);
    EXPECT_TRUE(near && mesh->FindPath(gate, *near).IsComplete);
  };
  const auto rubbish = street->AllInChildren<ItemSpawnPoint>();
  EXPECT_GE(rubbish.size(), 30u);
  for (const auto* point : rubbish) {
    const Vector3 place = point->Owner()->Position();
    expectWay(place, "rubbish");
    // A piece is excused from the distance to itself. Exactly 4.5 metres is already too near.
    for (const auto* other : rubbish)
      EXPECT_TRUE(other == point || Vector3::Distance(place, other->Owner()->Position()) > 4.5f)
          << "one can stand at two pieces at once near " << place.X << ", " << place.Z;
  }
  // The spawn points must be reachable as well, and so must every point of a route, not just its
  // first.
  for (const auto* point : street->AllInChildren<ZombieSpawnPoint>())
    expectWay(point->Owner()->Position(), "zombie");
  for (const ZombieRoute* route : street->AllInChildren<ZombieRoute>()) {
    EXPECT_GE(route->positionList.size(), 4u);
    for (const auto& point : route->positionList) expectWay(point->Position(), route->Name());
  }
  Destroy(street.Get());
  App().Step();
}

}  // namespace
}  // namespace Zorvan
