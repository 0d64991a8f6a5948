/*
 * Checks how furniture finds its place in a room: the search for a free spot, the clamping of a
 * drag, the turns an item may take, the collision flag and the limits of a camera pan. The fixture
 * registers one floor and two walls with a calculator, and the tests then add box-shaped crates as
 * obstacles. Expected coordinates follow from the 4 m room and half the size of the item.
 */
#include "app/core/util/ZorvanLayers.h"
#include "app/room/editor/camera/PlaneRect.h"
#include "app/room/editor/items/CustomizeRoomItemController.h"
#include "app/room/editor/placement/CustomizeRoomItemRotationCalculator.h"
#include "app/room/editor/placement/OrnamentPlacementArea.h"
#include "app/room/shell/RoomSpawnPoint.h"
#include "engine/physics/BoxCollider.h"
#include "tests/support/AppTest.h"
#include "tests/support/Near.h"

namespace Zorvan {

namespace {

using enum RoomPlacementType;

class Crate : public CustomizeRoomItemController {
 public:
  RoomPlacementType PlacementType() const override { return Floor; }
  bool IsAllowCollision() const override { return IsSolid; }
  bool IsSolid = true;

 private:
  void InitializeInternal() override { AddOutline(); }
};

// A bare room of 4 by 4 metres with a wall at +z and one at -x.
class RoomPlacementTest : public AppTest {
 protected:
  RoomPlacementTest() {
    AddArea(Floor, {Quaternion::FromEuler({-90, 0, 0}), {}, {4, 4}}, {{0, -0.5f, 0}, {2, 0.5f, 2}});
    AddArea(Wall, {Quaternion::FromEuler({0, 90, 0}), {-2, 1, 0}, {4, 2}},
            {{-2.5f, 1, 0}, {0.5f, 1, 2}});
    AddArea(Wall, {Quaternion::FromEuler({0, 180, 0}), {0, 1, 2}, {4, 2}},
            {{0, 1, 2.5f}, {2, 1, 0.5f}});
    Calculator.InitPlacementAreas(Areas);
  }

  static BoxCollider* AddBox(SceneObject* object, const Bounds& bounds) {
    auto* box = object->Add<BoxCollider>();
    box->Center = bounds.Center;
    box->Size = bounds.Size();
    return box;
  }
  void AddArea(RoomPlacementType type, PlacementPlane plane, const Bounds& solid) {
    auto* area = SceneObject::Create("area", Root)->Add<RoomPlacementAreaController>();
    area->PlacementType = type;
    area->LocalPlanes = {plane};
    area->PlacementColliders = {AddBox(area->Owner(), solid)};
    Areas.push_back(area);
  }
  // The box is raised by half its height, so foot is the middle of the underside. With isSolid
  // false the crate serves as a carpet, which others may overlap.
  Crate& AddCrate(Vector3 foot, Vector3 size = {1, 1, 1}, bool isSolid = true) {
    SceneObject* object = SceneObject::Create("crate", Root);
    object->SetPosition(foot);
    AddBox(object, {{0, size.Y / 2, 0}, size / 2});
    auto* crate = object->Add<Crate>();
    crate->IsSolid = isSolid;
    crate->Initialize();
    return *crate;
  }
  auto FreeSpot() { return Calculator.TryCalcPosition(Floor, {1, 1, 1}, {0, -0.5f, 0}, {0, 0, 1}); }

  SceneObject* Root = SceneObject::Create("room");
  std::vector<Ref<RoomPlacementAreaController>> Areas;
  RoomItemPositionCalculator Calculator{21};
};

TEST_F(RoomPlacementTest, TheSearchWindsOutwardsFromTheMiddle) {
  const std::pair<int, int> first[] = {{10, 10}, {10, 9}, {11, 9}, {11, 10}, {11, 11}, {10, 11}};
  for (int i = 0; const auto& point : first) {
    EXPECT_EQ(std::pair(Calculator.ScanPoints()[i].R, Calculator.ScanPoints()[i].C), point);
    ++i;
  }
  // The requested count has limits: 3 is raised to 5 by 5 points and 60 is cut to 50 by 50.
  EXPECT_EQ(RoomItemPositionCalculator(3).ScanPoints().size(), 25u);
  EXPECT_EQ(RoomItemPositionCalculator(60).ScanPoints().size(), 2500u);
}

TEST_F(RoomPlacementTest, AFreeSpotMayBeOnACarpetButNotInFurnitureOrADoorway) {
  AddCrate({}, {4, 0.02f, 4}, false);
  EXPECT_TRUE(IsNear(FreeSpot()->Position, {}));

  AddCrate({});
  const Vector3 beside = FreeSpot()->Position;
  // A 1 m item has 3 m of travel, so 21 points lie 0.15 m apart. Six steps (0.9) still overlap the
  // crate and seven (1.05) clear it.
  EXPECT_NEAR(std::max(std::abs(beside.X), std::abs(beside.Z)), 1.05f, 0.001f);

  AddBox(SceneObject::Create("doorway"), {{}, {2, 1, 2}});
  EXPECT_FALSE(FreeSpot());
}

TEST_F(RoomPlacementTest, WhoArrivesIsNotHiddenUnlessThereIsNoOtherSpot) {
  auto* arrival = SceneObject::Create("arrival", Root)->Add<RoomSpawnPoint>();
  arrival->Owner()->SetPosition({0, 0, -1});
  Calculator.InitArrivals({arrival});
  // The middle is empty, but the item has to keep 1 m to the side of the arrival at x 0. A flat
  // carpet need not.
  EXPECT_GE(std::abs(FreeSpot()->Position.X), 1);
  const auto carpet = Calculator.TryCalcPosition(Floor, {2, 0.02f, 2}, {0, -0.01f, 0}, {0, 0, 1});
  EXPECT_TRUE(IsNear(carpet->Position, {}));

  // These fill x from 1 to 2 on both sides and leave just the strip that was avoided, so the
  // middle is taken after all.
  for (const float x : {-1.5f, 1.5f}) AddCrate({x, 0, 0}, {1, 1, 4});
  EXPECT_TRUE(IsNear(FreeSpot()->Position, {}));
}

TEST_F(RoomPlacementTest, APictureGoesToTheWallThatFacesTheCameraAndFitsAlongEither) {
  const auto spot = [&](Vector3 forward) {
    return *Calculator.TryCalcPosition(Wall, {2, 1, 0.1f}, {}, forward);
  };
  EXPECT_TRUE(IsNear(spot({0, 0, 1}).Normal, {0, 0, -1}));
  EXPECT_TRUE(IsNear(spot({-1, 0, 0}).Normal, {1, 0, 0}));
  const auto shelf =
      Calculator.TryCalcPosition(Wall, {1, 0.5f, 0.3f}, {0, 0, -0.15f}, {-1, 0, 0});
  EXPECT_TRUE(IsNear(shelf->Position, {-2, 1, 0}));

  AddCrate({-1.5f, 0, -0.9f}, {1, 2, 0.4f});
  // The crate covers z -1.1 to -0.7. A picture 2 m wide needs its middle 1 m beyond that, at 0.3
  // or more.
  EXPECT_GE(spot({-1, 0, 0}).Position.Z, 0.299f);

  // A curtain hangs a little off the wall: behind it only if there is no other place.
  const auto picture = [&] {
    return *Calculator.TryCalcPosition(Wall, {1, 1, 0.05f}, {}, {0, 0, 1});
  };
  AddCrate({0, 0, 1.85f}, {2, 2, 0.1f});
  // The curtain covers x -1 to 1, so a picture 1 m wide clears it at 1.5, which is also as far as
  // the 4 m wall allows.
  EXPECT_GE(std::abs(picture().Position.X), 1.499f);
  AddCrate({0, 0, 1.85f}, {4, 2, 0.1f});
  const auto seen = Calculator.TryCalcPosition(Wall, {1, 1, 0.05f}, {}, {1, 0, 1});
  EXPECT_TRUE(IsNear(seen->Normal, {0, 0, -1})) << "the camera looks through the other wall";
  AddCrate({-1.85f, 0, 0}, {0.1f, 2, 4});
  EXPECT_TRUE(IsNear(picture().Normal, {0, 0, -1}));
}

TEST_F(RoomPlacementTest, ADragStaysOnTheNearestPlaneAlsoInARoomThatWasPannedFarAway) {
  for (const Vector3 pan : {Vector3{}, Vector3{0, 0, 9}}) {
    // The room moves after its areas were registered, so their local planes must be read through
    // the current position.
    Root->SetPosition(pan);
    EXPECT_TRUE(
        IsNear(Calculator.ClampPosition(Floor, {1, 1, 1}, {}, pan + Vector3{9, 3, 1}).Position,
               pan + Vector3{1.5f, 0, 1}));
    // The point is 0.2 m from the +z wall and 2.5 m from the other. The wall ends at height 2,
    // less half the item gives 1.5.
    const auto onWall = Calculator.ClampPosition(Wall, {1, 1, 0}, {}, pan + Vector3{0.5f, 5, 1.8f});
    EXPECT_TRUE(IsNear(onWall.Position, pan + Vector3{0.5f, 1.5f, 2}));
    EXPECT_TRUE(IsNear(onWall.Normal, {0, 0, -1}));
  }
  EXPECT_TRUE(
      IsNear(Calculator.ClampPosition(Default, {1, 1, 1}, {}, {7, 8, 9}).Position, {7, 8, 9}));
}

TEST_F(RoomPlacementTest, AnOrnamentStaysOnTheTopAndALargeOneIsCentred) {
  SceneObject* top = SceneObject::Create("top");
  AddBox(top, {{1, 0.9f, 0}, {0.5f, 0.1f, 0.2f}});
  const auto* area = top->Add<OrnamentPlacementArea>();
  // The top spans x 0.5 to 1.5 and z -0.2 to 0.2 at height 1, and half the ornament, 0.1, comes
  // off each edge. The second one is wider than the top and goes to its middle.
  EXPECT_TRUE(IsNear(area->CalcPlacementPosition({9, 0, 9}, {0.2f, 1, 0.2f}), {1.4f, 1, 0.1f}));
  EXPECT_TRUE(IsNear(area->CalcPlacementPosition({9, 0, 9}, {2, 1, 2}), {1, 1, 0}));
}

TEST_F(RoomPlacementTest, TurnsThatReachIntoAWallOrANeighbourAreLeftOut) {
  CustomizeRoomItemRotationCalculator turns;
  turns.Init(Areas);
  const auto presses = [&](const Crate& crate) {
    std::vector<int> indices;
    int index = turns.CalcIndex(crate.Owner()->Rotation());
    turns.CheckRotatable(crate);
    while (indices.size() < 4 && turns.TryRotate(index)) indices.push_back(index);
    return indices;
  };
  const Crate& free = AddCrate({0, 0, -0.5f}, {2, 1, 0.5f});
  EXPECT_EQ(presses(free), (std::vector{1, 2, 3, 0}));
  // Turned by a quarter, this one would reach from z 0.7 to 2.7 and into the wall at 2, so only 0
  // and 2 remain.
  EXPECT_EQ(presses(AddCrate({0, 0, 1.7f}, {2, 1, 0.5f})), (std::vector{2, 0, 2, 0}));
  AddCrate({0, 0, -1.5f});
  EXPECT_EQ(presses(free), (std::vector{2, 0, 2, 0}));
}

TEST_F(RoomPlacementTest, AnItemCollidesUntilTheLastOverlapEndsOrIsForgotten) {
  Crate& crate = AddCrate({});
  Crate &left = AddCrate({-0.7f, 0, 0}), &right = AddCrate({0.7f, 0, 0});
  const Crate& carpet = AddCrate({}, {3, 0.1f, 3}, false);
  Frames(3);
  EXPECT_TRUE(crate.IsColliding());
  EXPECT_FALSE(carpet.IsColliding());

  // The left crate now ends at x -0.7, clear of the middle one's edge at -0.5, and the right one
  // is gone. The flag still stays up until ResetCollider, which drops it without another frame.
  left.Owner()->SetPosition({-1.2f, 0, 0});
  Destroy(right.Owner());
  Frames(3);
  EXPECT_TRUE(crate.IsColliding());
  crate.ResetCollider();
  EXPECT_FALSE(crate.IsColliding());
}

TEST(PlaneRectTest, APanKeepsAQuarterOfTheRoomInView) {
  PlaneRect limits({}, {{}, {4, 2, 4}});
  EXPECT_TRUE(IsNear(limits.Clamp({50, 50, 50}), {50, 50, 50}));
  limits.SetViewport({-3, -3}, {3, 3});
  // The room is 8 wide and 4 high. At x 5 it starts at 1 and the view ends at 3, so 2 stay in
  // view, a quarter. At y -4 its top is at -2 and the view starts at -3, so 1 stays.
  EXPECT_TRUE(IsNear(limits.Clamp({50, 1, 50}), {5, 1, 0}));
  EXPECT_TRUE(IsNear(limits.Clamp({0, -50, 0}), {0, -4, 0}));
}

}  // namespace

}  // namespace Zorvan
