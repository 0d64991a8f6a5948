// The pictures of the kinds of room, furnished as a new user finds the first.
#include "engine/assets/AssetLoader.h"
#include "engine/graphics/Texture.h"
#include "engine/render/Environment.h"
#include "engine/render/Still.h"
#include "engine/scene/Thing.h"
#include "studio/frame/Work.h"
#include "studio/rooms/kit/Layout.h"

namespace Zorvan::Studio {
namespace {

SceneObject* Add(const std::string& key) {
  return AssetLoader::Current().Load<Thing>(key)->Instantiate();
}

// Like a doll's house: without the ceiling and the two near walls.
std::string PictureOf(const Work& work, const std::string& room, const Bounds& around) {
  Still still({.ToSun = {-.45, .8, .4}, .SunLight = {.36, .28, .16}, .Glow = 1, .ShadowReach = 9});
  AssetLoader::Current().AddFolder(work.Folder() + "/Room");
  Add("room/" + room + "_floor.glb");
  SceneObject* walls = Add("room/" + room + "_wall.glb");
  for (const char* near : {"side_1", "side_2", "ceiling"})
    walls->FindDescendant(near)->SetActive(false);
  for (const Placed& placed : FirstHome()) {
    const auto [x, y, z] = placed.Position;
    // FirstHome is laid out for the small room, from -3 to 3. The walls at x = -3 and z = 3 are
    // hidden here, and in the large room the one towards +x stands at 4, so that a piece hung at x
    // = 3 would float. The back wall is at z = -3 in both. The comparisons are exact: a piece at
    // 2.95 would stay.
    const bool isOnMissingWall = x == -3 || z == 3 || (x == 3 && room == "large");
    // Height tells hung pieces from standing ones: at y = 0 a piece beside a hidden wall is kept.
    if (y > 1 && isOnMissingWall) continue;
    Add("interior/" + placed.Piece + ".glb")
        ->SetLocalPose(placed.Position, Quaternion::FromEuler({0, placed.Yaw, 0}), Vector3::One());
  }
  still.Advance(.5);
  return still.Take(Shot{}.Frame(around, {-.8, .85, 1}, 1))->EncodePng();
}

// PictureOf loads the files that these works write, so a room or piece that it starts to use must
// be named here too.
std::vector<std::string> Sources() {
  std::vector<std::string> works{"rooms/small", "rooms/large", "rooms/styles"};
  for (const Placed& placed : FirstHome()) works.push_back("rooms/interior/" + placed.Piece);
  return works;
}

const Commission pictures(
    "rooms/pictures",
    [](Work& work) {
      // The room's extent in Homes.cpp, -3 to 3, with .2 to spare at the sides. It has to follow
      // when the room changes.
      const std::string small =
          PictureOf(work, "small", Bounds::FromMinMax({-3.2, -.2, -3.2}, {3.2, 3, 3.2}));
      work.Write("Room/room/small.png", small);
      work.Write("Tips/tips/myroom.png", small);
      const std::string large =
          PictureOf(work, "large", Bounds::FromMinMax({-4.2, -.2, -3.2}, {4.2, 3, 5.2}));
      work.Write("Room/room/large.png", large);
      work.Write("Room/LiverRoom/custom_room_thumbnail.png", large);
    },
    Sources());

}  // namespace
}  // namespace Zorvan::Studio
