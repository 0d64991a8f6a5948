/*
 * Walks an agent over small grounds and checks which way it takes and where it stops. The fixture
 * makes the agent and offers a yard of blocks under a NavMeshSurface and a baked file with two
 * bridges. Most tests set a destination and step the app until little of the way is left; one
 * pushes the agent by hand, and the last reads damaged copies of the file.
 */
#include <limits>

#include "engine/assets/AssetError.h"
#include "engine/model/ModelData.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/navigation/NavMeshObstacle.h"
#include "engine/navigation/NavMeshSurface.h"
#include "tests/engine/physics/BlocksTest.h"

namespace Zorvan {
namespace {

class NavigationTest : public BlocksTest {
 protected:
  // A wall across the way, with its end at x = 3.
  void BuildYard() {
    Floor(12);
    // The wall reaches from x = -1.5 - 4.5 = -6, the edge of the floor, to 3, so the only gap is
    // from 3 to 6.
    Block({-1.5f, 1, 2}, {9, 2, 0.2f});
    World->Add<NavMeshSurface>();
  }
  // Two squares and two bridges between them, the nearer one for staff.
  static std::string Bridges() {
    ModelData model;
    const auto slab = [&](const char* name, Vector3 at, Vector3 size) {
      // The slabs are 1 high, so half of that downwards puts their tops at y = 0.
      model.Add(ModelNode{.Name = name, .Position = at.WithY(-0.5f), .Scale = size});
    };
    slab("BOX_south", {2, 0, 0}, {8, 1, 2});
    slab("BOX_north", {2, 0, 5}, {8, 1, 2});
    slab("NAV_Staff_bridge", {0, 0, 2.5f}, {2, 1, 3});
    slab("NAV_bridge", {5, 0, 2.5f}, {2, 1, 3});
    slab("NAV_NotWalkable_pond", {2.5f, 0, 2.5f}, {3, 1, 3});
    NavMeshBaker baker;
    baker.Add(model);
    return baker.Bake();
  }
  // Tells how far to the right it came.
  float WalkToTheEnd() {
    float right = -100;
    for (int frame = 0; frame < 900 && Agent->RemainingDistance() > Agent->StoppingDistance;
         ++frame) {
      Step();
      right = std::max(right, Walker->Position().X);
    }
    return right;
  }

  SceneObject* Walker = SceneObject::Create("walker");
  NavMeshAgent* Agent = Walker->Add<NavMeshAgent>();
};

TEST_F(NavigationTest, AnAgentWalksRoundAWallAndComesToRest) {
  BuildYard();
  Agent->SetDestination({0, 0, 4});
  // Two straight lines past the very end of the wall would be 2 * sqrt(3 * 3 + 2 * 2) = 7.2 long.
  // The path keeps clear of it and is longer.
  EXPECT_NEAR(Agent->RemainingDistance(), 8, 0.6);
  EXPECT_GT(WalkToTheEnd(), 3.2f);
  EXPECT_TRUE(IsNear(Walker->Position(), {0, 0, 4}, 0.005f));
  EXPECT_EQ(Agent->RemainingDistance(), 0);
  EXPECT_EQ(Agent->Velocity(), Vector3());
  EXPECT_FALSE(Agent->HasPath());
  EXPECT_LT(Walker->Forward().X, 0);
}

TEST_F(NavigationTest, ItHeedsItsSettingsAndWhoeverPlacesIt) {
  BuildYard();
  Agent->StoppingDistance = 1;
  Agent->IsStopped = true;
  Agent->SetDestination({0, 0, -4});
  Step(1);
  EXPECT_EQ(Walker->Position(), Vector3());
  Agent->IsStopped = false;
  Walker->SetPosition({0, 0, 4});
  EXPECT_GT(WalkToTheEnd(), 3.2f);
  EXPECT_NEAR(Vector3::Distance(Walker->Position(), {0, 0, -4}), 1, 0.01);

  Agent->StoppingDistance = 0;
  Agent->Speed = Agent->Acceleration = Agent->AngularSpeed = std::numeric_limits<float>::infinity();
  // The floor ends at x = 6. The square of 1e30 is beyond the range of a float, so a length worked
  // out that way would be infinite.
  for (const float away : {50.f, 1e7f, 1e30f}) {
    Agent->Warp({0, 0, -3});
    Agent->SetDestination({away, 0, -3});
    Step();
    EXPECT_NEAR(Walker->Position().X, 5.7f, 0.2f) << "as near as it gets";
    EXPECT_EQ(Agent->RemainingDistance(), 0);
  }
}

TEST_F(NavigationTest, APushedAgentKeepsToTheGroundAndItsEdges) {
  // The ramp rises towards -z: at z = -4, one metre from its middle, it is tan(20°) = 0.36 high,
  // plus half its thickness.
  Block({-3, 0, -3}, {2, 0.01f, 4}, {20, 0, 0});
  BuildYard();
  Agent->Move({1, 0, 30});
  EXPECT_TRUE(IsNear(Walker->Position(), {1, 0, 1.6f}, 0.15f));
  EXPECT_TRUE(Agent->Warp({-3, 1, -2}));
  // Forty pushes of 0.05 lead from z = -2 to -4. None of them points upwards, so the height comes
  // from the ramp.
  for (int i = 0; i < 40; ++i) Agent->Move({0, 0, -0.05f});
  EXPECT_TRUE(IsNear(Walker->Position(), {-3, 0.37f, -4}, 0.07f));
}

TEST_F(NavigationTest, ItGoesRoundObstaclesAlsoWithoutAMesh) {
  World->SetPosition({0, 0, 2});
  World->Add<NavMeshObstacle>();
  Agent->SetDestination({0, 0, 4});
  for (int frame = 0; frame < 300; ++frame) {
    Step();
    ASSERT_GT(Vector3::Distance(Walker->Position(), World->Position()), 0.74f);
  }
  EXPECT_EQ(Walker->Position(), (Vector3{0, 0, 4}));
}

TEST_F(NavigationTest, AnAreaCanBeClosedOnTheWay) {
  // World is off while the surface is added, so that it has its mesh before it becomes active.
  World->SetActive(false);
  World->Add<NavMeshSurface>()->Mesh = NavMesh::FromFile(Bridges(), "bridges");
  World->SetActive(true);
  Agent->SetDestination({0, 0, 5});
  EXPECT_NEAR(Agent->RemainingDistance(), 5, 0.01);
  Step();
  // The straight way of 5 leads over the staff bridge. Without the bit of its area, the agent must
  // turn to the other one, which begins at x = 4.
  Agent->AreaMask = ~(1 << NavMesh::GetAreaFromName("Staff"));
  EXPECT_GT(WalkToTheEnd(), 4.2f);
  EXPECT_TRUE(IsNear(Walker->Position(), {0, 0, 5}, 0.01f));
}

TEST_F(NavigationTest, ADamagedFileIsReadOrRefusedButDoesNoHarm) {
  const std::string whole = Bridges();
  std::mt19937 chance(3);
  int refused = 0;
  for (int round = 0; round < 600; ++round) {
    std::string file = whole;
    // Odd rounds write any byte, even rounds one from 0 to 7. The fixed seed makes each run damage
    // the same places.
    file[chance() % file.size()] = static_cast<char>(round % 2 ? chance() : chance() % 8);
    try {
      const auto mesh = NavMesh::FromFile(file, "damaged");
      mesh->FindPath({}, {0, 0, 5}, round % 3 ? -1 : 1);
      mesh->Slide({}, {3, 0, 3});
    } catch (const AssetError&) {
      ++refused;
    }
  }
  EXPECT_GT(refused, 50);
  EXPECT_THROW(NavMeshBaker().Bake(), AssetError);
}

}  // namespace
}  // namespace Zorvan
