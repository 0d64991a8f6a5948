// The maps of the worlds: their places from straight above, on a plain plan of what lies around.
#include "engine/core/SceneObject.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/kit/Brush.h"
#include "studio/places/PlaceStill.h"

namespace Zorvan::Studio {
namespace {

constexpr int Pixels = 1280, SmallPixels = 1024;

// Each place shows a glimpse of its neighbour, so only a band of it goes onto the map.
struct District {
  std::string Bundle;
  std::string Name;
  float South = -1000;
  float North = 1000;
};

struct WorldMap {
  std::string Path;
  Vector3 Center;
  float Size;
  std::vector<District> Districts;
  void (*Surroundings)(Brush&);
};

std::shared_ptr<Texture> FromAbove(const Work& work, const WorldMap& map, const District& district) {
  PlaceStill still(work, district.Bundle, district.Name, "day");
  still.LeaveOutTheDistance();
  return still.Take({.Width = Pixels,
                     .Height = Pixels,
                     .Eye = map.Center + Vector3{0, 80, 0},
                     .Target = map.Center,
                     .Up = Vector3::Forward(),
                     .OrthographicSize = map.Size / 2});
}

void Draw(Work& work, const WorldMap& map) {
  Painter painter(Pixels, Pixels);
  Brush brush(painter, work.Roll);
  map.Surroundings(brush);
  const auto rowOf = [&](float z) { return std::round(Pixels * (.5f - (z - map.Center.Z) / map.Size)); };
  for (const District& district : map.Districts) {
    painter.Push();
    painter.Clip(Rect::FromMinMax({0, rowOf(district.North)}, {Pixels, rowOf(district.South)}));
    painter.Draw(*FromAbove(work, map, district), {0, 0, Pixels, Pixels});
    painter.Pop();
  }
  const auto picture = painter.ToTexture();
  work.Write(map.Path + ".png", picture->EncodePng());
  work.Write(map.Path + "_small.png", picture->Scaled(SmallPixels, SmallPixels)->EncodePng());
  const std::string size = std::to_string(map.Size);
  const std::string settings = "set center=" + std::to_string(map.Center.X) + ",0," +
                               std::to_string(map.Center.Z) + " mapSize=" + size + "," + size + "\n";
  work.Write(map.Path + ".data", settings);
  work.Write(map.Path + "_small.data", settings);
}

void TownBlocks(Brush& brush) {
  brush.Ground(0xf2eee8);
  for (float y = -30; y < Pixels; y += 132) {
    for (float x = -36; x < Pixels; x += 170) {
      const bool isPark = brush.Roll.OneIn(7);
      brush.Box(x, y, 152, 114, isPark ? 0xd4e8c4 : 0xe6e0e4, 12);
      for (int lot = 0; lot < 6; ++lot) {
        const Vector2 at{x + 8 + lot % 3 * 47, y + 8 + lot / 3 * 51};
        if (isPark) {
          brush.Dot(at.X + brush.Roll(14, 28), at.Y + brush.Roll(16, 30), 16, 0xbcdcb0);
        } else {
          brush.Box(at.X, at.Y, brush.Roll(34, 42), brush.Roll(36, 46), 0xdad4e0, 4);
        }
      }
    }
  }
}

void Forest(Brush& brush) {
  brush.Ground(0x98c488);
  for (int i = 0; i < 500; ++i) {
    brush.Dot(brush.Roll(0, Pixels), brush.Roll(0, Pixels), brush.Roll(20, 38),
              Paint(0x6cac84).Lighter(brush.Roll(0, .22f)));
  }
}

const Commission minamo("maps/minamo", [](Work& work) {
  Draw(work, {"Minamo/map/minamo", {0, 0, 60}, 204,
              {{"Plaza", "plaza", -1000, 61}, {"Riverside", "riverside", 61, 1000}}, TownBlocks});
}, {"places/plaza", "places/riverside"});

const Commission hoshimi("maps/hoshimi", [](Work& work) {
  Draw(work, {"Hoshimi/map/hoshimi", {0, 0, 2}, 90, {{"Hill", "hill"}}, Forest});
}, {"places/hill"});

}  // namespace
}  // namespace Zorvan::Studio
