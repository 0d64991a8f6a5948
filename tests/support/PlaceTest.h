#pragma once

#include <gtest/gtest.h>

#include "app/masterdata/AllMasterdata.h"
#include "tests/support/TestCityOptions.h"
#include "tour/Outing.h"

namespace Zorvan {

// Whole apps, signed in, in a place that loads at once: a flat walled square of 80 m.
//   Visitor& mio = Arrive();
//   Visitor& riku = Arrive({.Name = "リク"});
//   mio.WalkTo({3, 0, 0});
// A fixture that needs rows of its own hands the constructor a function that adds them.
class PlaceTest : public testing::Test {
 protected:
  // The ids of the area, its groups and its spawn point, which is the origin.
  static constexpr std::int32_t TestPlace = 900;
  using MasterEdit = std::function<void(AllMasterdata&)>;

  explicit PlaceTest(const MasterEdit& edit = nullptr)
      : Out(DemoContent()->With([&](AllMasterdata& master) {
          AddPlace(master, TestPlace, EnumAreaType::CITY);
          if (edit) edit(master);
        })) {}
  void TearDown() override { EXPECT_EQ(Out.End(), std::vector<std::string>()); }

  Visitor& Arrive(const VisitorProfile& profile = {}, std::int32_t place = TestPlace) {
    return Out.Arrive(place, profile);
  }
  City& Town() { return Out.Town(); }
  std::size_t Asked(std::string_view path) { return Town().Script().Requests(path).size(); }

  // One more such square, with the plaza's rules, no sounds and no world.
  static MasterArea& AddPlace(AllMasterdata& master, std::int32_t id, EnumAreaType type) {
    MasterArea area = master.MasterAreas[0];
    area.Id = area.AreaAssetGroupId = area.ZoneWarpGroupId = area.AreaWarpGateGroupId = id;
    area.SpawnPointGroupId = area.DefaultSpawnPointId = id;
    area.Type = type;
    area.WorldId = Decimal(0);
    area.BgmGroupId = area.AmbientGroupId = std::nullopt;
    master.MasterSpawnPoints.Add({.Id = id, .GroupId = id});
    master.MasterAreaAssets.Add(
        {id, id, 0, "area/test.scene", DateTime(2000, 1, 1), DateTime(2099, 1, 1)});
    master.MasterAreas.Add(area);
    return master.MasterAreas.Edit().back();
  }

  Outing Out;
};

}  // namespace Zorvan
