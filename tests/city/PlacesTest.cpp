// The studio's places against the master rows that point into them.
#include <filesystem>
#include <map>
#include <set>

#include "app/avatar/character/Characters.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/ServerDateTime.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/assets/AssetLoader.h"
#include "engine/navigation/NavMesh.h"
#include "engine/physics/Physics.h"
#include "engine/platform/InProject.h"
#include "engine/record/Decimal.h"
#include "engine/render/Environment.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Thing.h"
#include "tests/support/CityAppTest.h"

namespace Zorvan {
namespace {

Vector3 PlaceOf(const auto& row) {
  return Vector3{1.f * row.X, 1.f * row.Y, 1.f * row.Z} / 1000;
}

// All the ground that a walker gets to from one spot, sounded out with the colliders.
class Stroll {
 public:
  explicit Stroll(Vector3 start) {
    Visit(std::lround(start.X / Pace), std::lround(start.Z / Pace), start.Y);
    while (!_open.empty() && Falls.empty()) {
      const auto [x, z] = _open.back();
      _open.pop_back();
      for (const auto [dx, dz] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) {
        if (_heights.contains({x + dx, z + dz})) continue;
        const float y = _heights[{x, z}];
        const Ray ahead{{x * Pace, y + Knee, z * Pace}, {1.f * dx, 0, 1.f * dz}};
        if (!Physics::SphereCast(ahead, .2f, Pace, Layers::AllMask, QueryTriggers::Ignore)) {
          Visit(x + dx, z + dz, y);
        }
      }
    }
  }

  bool Reaches(Vector3 place, float within = Pace) const {
    return std::ranges::any_of(_heights, [&](const auto& spot) {
      const Vector3 there{spot.first.first * Pace, spot.second, spot.first.second * Pace};
      return Vector3::Distance(there, place) < within;
    });
  }

  // A metre of open ground that the navigation mesh cuts in two; empty when there is none.
  std::string UnseenWall(const NavMesh& mesh) const {
    for (const auto& [cell, y] : _heights) {
      const auto [x, z] = cell;
      for (const auto [dx, dz] : {std::pair{2, 0}, {0, 2}}) {
        const auto other = _heights.find({x + dx, z + dz});
        if (other == _heights.end() || std::abs(other->second - y) > .2f) continue;
        const Vector3 from{x * Pace, y, z * Pace};
        const Vector3 to{(x + dx) * Pace, other->second, (z + dz) * Pace};
        if (!mesh.SamplePosition(from, .1f) || !mesh.SamplePosition(to, .1f)) continue;
        if (Vector3::Distance(mesh.Slide(from, to).value(), to) < .3f) continue;
        if (Physics::OverlapSphere((from + to) / 2 + Vector3{0, 1, 0}, .8f).empty())
          return std::to_string(from.X) + ", " + std::to_string(from.Z);
      }
    }
    return {};
  }

  // Where feet and their shadow would be below what is seen as the ground, for longer than a step.
  // Empty when nowhere, not counting what is as narrow as a rail.
  std::string SinksIn(SceneObject& place) const {
    constexpr float DeepestSole = .03f, LowestThing = .09f;
    std::set<Cell> sunk;
    ForEachFace(place, [&](const Vector3(&corner)[3], const Material&) {
      ForEachCellOn(corner, [&](Cell cell, float seen) {
        const auto walked = _heights.find(cell);
        const float depth = walked == _heights.end() ? 0 : seen - walked->second;
        if (depth > DeepestSole && depth < LowestThing) sunk.insert(cell);
      });
    });
    std::string spots;
    for (const auto& [x, z] : sunk) {
      if (sunk.contains({x + 1, z}) && sunk.contains({x, z + 1}))
        spots += std::to_string(x * Pace) + ", " + std::to_string(z * Pace) + "; ";
    }
    return spots;
  }

  // The camera hangs this high behind whoever walks here. What no body keeps it off, and what does
  // not fade, would fill the view there. Empty when there is nothing but rods.
  std::string BeforeTheLens(SceneObject& place) const {
    constexpr float Lowest = 1.45f, Highest = 1.85f, Rod = .06f, Reach = .4f;
    std::set<Cell> met;
    ForEachFace(place, [&](const Vector3(&corner)[3], const Material& material) {
      if (material.RenderQueue() != Material::OpaqueQueue || WidthOf(corner) < Rod) return;
      const Vector3 middle = (corner[0] + corner[1] + corner[2]) / 3;
      const Cell cell{std::lround(middle.X / Pace), std::lround(middle.Z / Pace)};
      const auto walked = _heights.find(cell);
      const float height = walked == _heights.end() ? 0 : middle.Y - walked->second;
      if (height < Lowest || height > Highest) return;
      if (Physics::OverlapSphere(middle, Reach, Layers::AllMask, QueryTriggers::Ignore).empty())
        met.insert(cell);
    });
    std::string spots;
    for (const auto& [x, z] : met)
      spots += std::to_string(x * Pace) + ", " + std::to_string(z * Pace) + "; ";
    return spots;
  }

  std::string Falls;  // where the ground ends

 private:
  static constexpr float Pace = .5f, Knee = .6f;
  using Cell = std::pair<int, int>;

  static void ForEachFace(SceneObject& place, const auto& visit) {
    for (const MeshRenderer* part : place.AllInChildren<MeshRenderer>()) {
      const MeshData& mesh = part->GetMesh()->Data();
      const Matrix4 space = part->Owner()->LocalToWorld();
      for (std::size_t range = 0; range < mesh.SubMeshes.size(); ++range) {
        const auto [first, count] = mesh.SubMeshes[range];
        for (std::size_t i = first; i < first + count; i += 3) {
          Vector3 corner[3];
          for (int n = 0; n < 3; ++n)
            corner[n] = space.MultiplyPoint(mesh.Positions[mesh.Indices[i + n]]);
          visit(corner, *part->SharedMaterials().at(range));
        }
      }
    }
  }

  static float WidthOf(const Vector3 (&corner)[3]) {
    const Vector3 sides[] = {corner[1] - corner[0], corner[2] - corner[1], corner[0] - corner[2]};
    const float longest = std::max({sides[0].Length(), sides[1].Length(), sides[2].Length()});
    return Vector3::Cross(sides[0], sides[1]).Length() / longest;
  }

  // With the face's height there. A steep one is not taken for ground.
  static void ForEachCellOn(const Vector3 (&corner)[3], const auto& visit) {
    const Vector3 normal = Vector3::Cross(corner[1] - corner[0], corner[2] - corner[0]);
    if (std::abs(normal.Y) < .9f * normal.Length()) return;
    const Bounds around = Bounds::Around(corner);
    for (int x = std::ceil(around.Min().X / Pace); x * Pace <= around.Max().X; ++x) {
      for (int z = std::ceil(around.Min().Z / Pace); z * Pace <= around.Max().Z; ++z) {
        int sides = 0;
        for (int n = 0; n < 3; ++n) {
          const Vector3 edge = corner[(n + 1) % 3] - corner[n];
          sides += edge.X * (z * Pace - corner[n].Z) > edge.Z * (x * Pace - corner[n].X) ? 1 : -1;
        }
        if (std::abs(sides) < 3) continue;
        const float rise =
            normal.X * (x * Pace - corner[0].X) + normal.Z * (z * Pace - corner[0].Z);
        visit({x, z}, corner[0].Y - rise / normal.Y);
      }
    }
  }

  void Visit(int x, int z, float fromY) {
    const Ray down{{x * Pace, fromY + Knee, z * Pace}, Vector3::Down()};
    const auto ground = Physics::SphereCast(down, .1f, 2, Layers::AllMask, QueryTriggers::Ignore);
    if (!ground) {
      Falls = std::to_string(x * Pace) + ", " + std::to_string(z * Pace);
      return;
    }
    _heights[{x, z}] = ground->Point.Y;
    _open.push_back({x, z});
  }

  std::map<Cell, float> _heights;
  std::vector<Cell> _open;
};

class PlacesTest : public CityAppTest {
 protected:
  PlacesTest() {
    for (const char* root : {"/assets/remote", "/build/art"}) {
      for (const auto& bundle : std::filesystem::directory_iterator(InProject(root))) {
        if (bundle.is_directory()) AssetLoader::Current().AddFolder(bundle.path());
      }
    }
  }

  Ref<SceneObject> Load(const std::string& key) {
    return AssetLoader::Current().Load<Thing>(key)->Instantiate();
  }
  void Unload(Ref<SceneObject> place) {
    Destroy(place.Get());
    App().Step();
  }

  // From the first spawn point a walker gets to all others and into each door, and never off the
  // set.
  void ExpectToFit(const std::string& scene, const std::vector<int>& spawnPoints,
                   const std::vector<int>& portals, const std::vector<Vector3>& spots = {},
                   const std::vector<Vector3>& marks = {}) {
    SCOPED_TRACE(scene);
    const auto place = Load(scene);
    const Vector3 start = PlaceOf(Row(Tables.MasterSpawnPoints, spawnPoints.at(0)));
    const Stroll stroll(start);
    ASSERT_EQ(stroll.Falls, "");
    EXPECT_EQ(stroll.UnseenWall(*NavMesh::Near(start)), "");
    EXPECT_EQ(stroll.SinksIn(*place), "");
    EXPECT_EQ(stroll.BeforeTheLens(*place), "");
    EXPECT_TRUE(Physics::Raycast({start + Vector3::Up(), Vector3::Down()}, 2,
                                 Layers::GetMask({"BackGroundObject"})))
        << "nothing here stops the camera";
    const auto expectWay = [&](Vector3 goal, float within, const std::string& what) {
      EXPECT_TRUE(stroll.Reaches(goal, within)) << what;
      const auto mesh = NavMesh::Near(start);
      const auto near = mesh->SamplePosition(goal, within);
      EXPECT_TRUE(near && mesh->FindPath(start, *near).IsComplete) << "no path to " << what;
    };
    for (const int id : spawnPoints) {
      const MasterSpawnPoint& point = Row(Tables.MasterSpawnPoints, id);
      for (const Vector3 corner : {Vector3{-1, 0, -1}, {-1, 0, 1}, {1, 0, -1}, {1, 0, 1}}) {
        const Vector3 offset =
            Vector3::Scale(corner, {point.RangeX / 2000.f, 0, point.RangeZ / 2000.f});
        expectWay(PlaceOf(point) + offset, .45f, "spawn point " + std::to_string(id));
      }
    }
    for (const int id : portals) {
      const MasterAreaPortal& portal = Row(Tables.MasterAreaPortals, id);
      expectWay(PlaceOf(portal), portal.Radius / 1000.f, "portal " + std::to_string(id));
    }
    for (const Vector3 spot : spots)
      expectWay(spot, .6f, "the spot at x = " + std::to_string(spot.X));
    for (const Vector3 mark : marks)
      EXPECT_TRUE(stroll.Reaches(mark, 5)) << "the map's mark at x = " << mark.X;
    Unload(place);
  }

  // How far who arrives there has to turn to face it, in degrees.
  static float TurnTo(Vector3 goal, const MasterSpawnPoint& point) {
    const Vector3 view = Quaternion::FromEuler({0, point.ViewY / 1000.f, 0}) * Vector3::Forward();
    return Vector3::Angle(view, (goal - PlaceOf(point)).WithY(0));
  }

  template <class T>
  static const T& Row(const List<T>& rows, int id) {
    for (const T& row : rows) {
      if (row.Id == id) return row;
    }
    throw std::out_of_range("no row " + std::to_string(id));
  }

  static std::vector<int> IdsOfGroup(const auto& rows, int group) {
    std::vector<int> ids;
    for (const auto& row : rows) {
      if (row.GroupId == group) ids.push_back(row.Id);
    }
    return ids;
  }

  const AllMasterdata& Tables = DemoContent()->Master();
};

TEST_F(PlacesTest, OpenAreasAreFencedAndTheirDoorsCanBeReached) {
  for (const MasterArea& area : Tables.MasterAreas) {
    if (area.CloseAt && *area.CloseAt < TestCityTime) continue;
    std::vector<Vector3> spots;
    for (const int id : IdsOfGroup(Tables.MasterZonePortals, area.ZoneWarpGroupId)) {
      spots.push_back(PlaceOf(Row(Tables.MasterZonePortals, id)));
    }
    for (const MasterBuilding& building : Tables.MasterBuildings) {
      if (building.EntranceAreaId != area.Id) continue;
      spots.push_back({building.EntrancePortalX / 1000.f, 0, building.EntrancePortalZ / 1000.f});
      spots.push_back({building.ExitSpawnPointX / 1000.f, 0, building.ExitSpawnPointZ / 1000.f});
    }
    // The way that the map shows has to end.
    std::vector<Vector3> marks;
    for (const MasterMiniMapObject& mark : Tables.MasterMiniMapObjects) {
      const bool isHere =
          mark.SpawnPointId && area.WorldId == Decimal(mark.CityId) &&
          Row(Tables.MasterSpawnPoints, *mark.SpawnPointId).GroupId == area.SpawnPointGroupId;
      if (!isHere || area.Type != EnumAreaType::CITY) continue;
      marks.push_back(PlaceOf(mark));
      EXPECT_LT(TurnTo(marks.back(), Row(Tables.MasterSpawnPoints, *mark.SpawnPointId)), 30)
          << mark.NameEn.Str() << " is out of sight for who chose it on the map";
    }
    const int scene = IdsOfGroup(Tables.MasterAreaAssets, area.AreaAssetGroupId).at(0);
    ExpectToFit(Row(Tables.MasterAreaAssets, scene).AssetId,
                IdsOfGroup(Tables.MasterSpawnPoints, area.SpawnPointGroupId),
                IdsOfGroup(Tables.MasterAreaPortals, area.AreaWarpGateGroupId), spots, marks);
  }
}

TEST_F(PlacesTest, SoAreTheRoomsOfBuildings) {
  for (const MasterBuildingSetting& lobby : Tables.MasterBuildingSettings) {
    std::vector<int> points{lobby.EntranceSpawnPointsId}, doors{lobby.ExitAreaPortalId};
    for (const int id : lobby.ExitSpawnPointIds()) points.push_back(id);
    for (const int id : lobby.EntranceAreaPortalIds()) doors.push_back(id);
    ExpectToFit(lobby.EntranceAssetId, points, doors);
  }
  for (const MasterStreamRoomSetting& room : Tables.MasterStreamRoomSettings) {
    if (room.AssetId.Str().starts_with("area/")) {
      ExpectToFit(room.AssetId, {room.SpawnPointId}, {room.ExitAreaPortalId});
    }
  }
}

TEST_F(PlacesTest, NothingHidesWhoStandsBeforeARoulette) {
  for (const MasterTalkTheme& wheel : Tables.MasterTalkThemes) {
    // Those without an area belong to rooms.
    if (wheel.AreaId == 0) continue;
    const int group = Row(Tables.MasterAreas, wheel.AreaId).AreaAssetGroupId;
    const int scene = IdsOfGroup(Tables.MasterAreaAssets, group).at(0);
    const auto place = Load(Row(Tables.MasterAreaAssets, scene).AssetId);
    const Vector3 front =
        Quaternion::FromEuler({0, wheel.RotationY / 1000.f, 0}) * Vector3::Forward();
    const Ray towardsCamera{PlaceOf(wheel).WithY(.6f) + front * 1.5f, front};
    EXPECT_FALSE(Physics::SphereCast(towardsCamera, .3f, 4, Layers::AllMask, QueryTriggers::Ignore))
        << wheel.Id;
    Unload(place);
  }
}

// Its counter is round: whoever came from further aside would slide past.
TEST_F(PlacesTest, WhoWalksStraightOnInTheSongHouseStandsBeforeItsClerk) {
  constexpr float Reach = 2, Stride = .08f;
  const auto place = Load("area/song_house.scene");
  const MasterSpawnPoint& arrival = Row(Tables.MasterSpawnPoints, 20101);
  const MasterNpc& clerk = Row(Tables.MasterNpcs, 3);
  const auto mesh = NavMesh::Near(PlaceOf(arrival));
  for (const float side : {-.5f, .5f}) {
    Vector3 feet = PlaceOf(arrival) + Vector3{side * arrival.RangeX / 1000.f, 0, 0};
    for (int i = 0; i < 300; ++i) feet = mesh->Slide(feet, feet + Vector3{0, 0, Stride}).value();
    EXPECT_LT(Vector3::Distance(feet, {clerk.StartX, 0, clerk.StartZ}), Reach);
  }
  Unload(place);
}

// These have no gate in their middle that one would walk up to.
TEST_F(PlacesTest, AnOpenDoorLeadsInInAllItsWidth) {
  constexpr int SongHouse = 5, LanternHall = 11, Gallery = 20, RailwayPavilion = 62;
  constexpr float Stride = .08f;
  for (const auto [id, halfWidth] : {std::pair{SongHouse, 1.4f},
                                     {LanternHall, 1.5f},
                                     {Gallery, 1.2f},
                                     {RailwayPavilion, 1.7f}}) {
    const MasterAreaPortal& door = Row(Tables.MasterAreaPortals, id);
    const auto area = std::ranges::find(Tables.MasterAreas, door.GroupId,
                                        &MasterArea::AreaWarpGateGroupId);
    const int scene = IdsOfGroup(Tables.MasterAreaAssets, area->AreaAssetGroupId).at(0);
    const auto place = Load(Row(Tables.MasterAreaAssets, scene).AssetId);
    const auto mesh = NavMesh::Near(PlaceOf(door));
    const Quaternion turn = Quaternion::FromEuler({0, door.RotationY / 1000.f, 0});
    for (const float side : {-halfWidth, halfWidth}) {
      Vector3 feet = PlaceOf(door) + turn * Vector3{side, 0, 3.5f};
      float nearest = 99;
      for (int i = 0; i < 100; ++i) {
        feet = mesh->Slide(feet, feet + turn * Vector3{0, 0, -Stride}).value();
        nearest = std::min(nearest, Vector3::Distance(feet, PlaceOf(door)));
      }
      EXPECT_LT(nearest, door.Radius / 1000.f + Characters::Radius) << door.NameEn.Str();
    }
    Unload(place);
  }
}

TEST_F(PlacesTest, WhoReadsWhoIsInASongRoomIsSeen) {
  constexpr float NarrowestGap = .5f, Clear = .25f;
  for (const MasterKaraokeTerminal& terminal : Tables.MasterKaraokeTerminals) {
    SCOPED_TRACE(terminal.Id);
    const int group = Row(Tables.MasterAreas, terminal.AreaId).AreaAssetGroupId;
    const int scene = IdsOfGroup(Tables.MasterAreaAssets, group).at(0);
    const auto place = Load(Row(Tables.MasterAreaAssets, scene).AssetId);
    const Vector3 front =
        Quaternion::FromEuler({0, terminal.RotationY.value_or(0) / 1000.f, 0}) * Vector3::Forward();
    EXPECT_TRUE(Physics::Raycast({PlaceOf(terminal).WithY(1), -front}, NarrowestGap))
        << "one slips behind it, and the camera sees the wall";

    const Vector3 head = PlaceOf(terminal).WithY(1.2f) + front * .9f;
    const Vector3 toCamera = (front * 3.9f).WithY(.45f);
    int inBetween = 0;
    for (const MeshRenderer* part : place->AllInChildren<MeshRenderer>()) {
      const Matrix4 space = part->Owner()->LocalToWorld();
      for (const Vector3 corner : part->GetMesh()->Data().Positions) {
        const Vector3 there = space.MultiplyPoint(corner) - head;
        const float share = Vector3::Dot(there, toCamera) / toCamera.SqrLength();
        const Vector3 nearest = toCamera * std::clamp(share, 0.f, 1.f);
        inBetween += Vector3::Distance(there, nearest) < Clear;
      }
    }
    EXPECT_EQ(inBetween, 0);
    Unload(place);
  }
}

TEST_F(PlacesTest, DuskLiesBetweenDayAndNight) {
  const std::tuple<int, const char*, Mood> hours[] = {
      {16, "day", Mood::Day()},     {17, "day", Mood::Dusk()},  {18, "night", Mood::Dusk()},
      {19, "night", Mood::Night()}, {5, "night", Mood::Dusk()}, {6, "day", Mood::Day()}};
  App().WaitFor("guestLoginButton");
  for (const auto& [hour, scene, mood] : hours) {
    const DateTime now = ServerDateTime::Now();
    ServerDateTime::SetServerTime(now.AddHours(hour - now.Hour()));
    App().Step();
    const auto sky = Load("area/plaza_" + std::string(scene) + ".scene");
    EXPECT_EQ(Environment::CurrentMood().FogColor, mood.FogColor) << hour;
    Unload(sky);
  }
}

TEST_F(PlacesTest, TheBigWheelTellsTheTimeWhereverOneSeesIt) {
  App().WaitFor("guestLoginButton");
  const DateTime now = ServerDateTime::Now();
  ServerDateTime::SetServerTime(now.AddHours(21 - now.Hour()));
  App().Step();
  for (const char* view : {"area/plaza.scene", "area/riverside.scene", "area/roof.scene",
                           "area/hill.scene", "room/day.thing", "room/night.thing"}) {
    const auto place = Load(view);
    const SceneObject* hand = place->FindDescendant("hour");
    ASSERT_NE(hand, nullptr) << view;
    EXPECT_NEAR(hand->LocalEulerAngles().Z, 285, 15.1f) << view;
    Unload(place);
  }
}

struct Cues : Component, IAnimationEventReceiver {
  void OnAnimationEvent(const AnimationEvent& event) override { Heard += event.Name + " "; }
  std::string Heard;
};

TEST_F(PlacesTest, TheCreaturesGiveTheirCues) {
  const auto cuesOf = [&](const std::string& key, const std::vector<const char*>& triggers,
                          int tenthsEach) {
    const auto creature = Load(key + ".glb");
    const Cues* cues = creature->Add<Cues>();
    Animator* animator = creature->Add<Animator>();
    animator->SetController(AssetLoader::Current().Load<AnimatorController>(key + ".controller"));
    for (const char* trigger : triggers) {
      if (trigger) animator->SetTrigger(trigger);
      for (int i = 0; i < tenthsEach; ++i) animator->Step(.1f);
    }
    return cues->Heard;
  };
  EXPECT_EQ(cuesOf("creature/crab", {nullptr, "climbup", "climbdown"}, 80),
            "OnFinishedClimbUp OnClimbingDown OnFinishedClimbDown ");
  EXPECT_EQ(cuesOf("creature/drummer", {nullptr}, 20), "DrumBeat DrumBeat DrumBeat ");
}

}  // namespace
}  // namespace Zorvan
