// The maps of the worlds: their places from straight above, on a plain plan of what lies around.
#include "engine/core/SceneObject.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/kit/Brush.h"
#include "studio/kit/Kit.h"
#include "studio/places/PlaceStill.h"

namespace Zorvan::Studio {
namespace {

constexpr int Pixels = 2048, SmallPixels = 1280;
// Every minimap has one scale, and reaches so far that its edge does not come into view.
constexpr float SmallSize = 256;

// Each place shows a glimpse of its neighbour, so only a part of it goes onto the map.
struct District {
  std::string Bundle;
  std::string Name;
  Rect Shown;  // x and z
  float Rounding = 0;
};

struct WorldMap {
  std::string Path;
  Vector3 Center;
  float Size;
  std::vector<District> Districts;
  void (*Surroundings)(Brush&);
};

std::shared_ptr<Texture> FromAbove(const Work& work, const WorldMap& map,
                                   const District& district) {
  PlaceStill still(work, district.Bundle, district.Name, "day");
  still.LeaveOutTheDistance();
  return still.Take({.Width = Pixels,
                     .Height = Pixels,
                     // So high that the sun does not shine back from the water.
                     .Eye = map.Center + Vector3{0, 400, 0},
                     .Target = map.Center,
                     .Up = Vector3::Forward(),
                     .OrthographicSize = map.Size / 2});
}

void Treetop(Brush& brush, float x, float y) {
  brush.Dot(x, y, brush.Roll(20, 38), Paint(0x3c8864).Lighter(brush.Roll(0, .22f)));
}

// A round district is a clearing. Trees stand over its edge, or it would look cut out.
void TreesAround(Brush& brush, float radius) {
  for (int i = 0; i < 260; ++i) {
    const Vector3 at = Toward(brush.Roll(0, 360), radius + brush.Roll(4, 50));
    Treetop(brush, Pixels / 2 + at.X, Pixels / 2 + at.Z);
  }
}

void Draw(Work& work, const WorldMap& map, int savedPixels) {
  Painter painter(Pixels, Pixels);
  Brush brush(painter, work.Roll);
  map.Surroundings(brush);
  const float scale = Pixels / map.Size;
  const auto pixelOf = [&](float x, float z) {
    return Vector2{std::round(Pixels / 2 + (x - map.Center.X) * scale),
                   std::round(Pixels / 2 - (z - map.Center.Z) * scale)};
  };
  for (const District& district : map.Districts) {
    const Rect& shown = district.Shown;
    painter.Push();
    painter.Clip(Rect::FromMinMax(pixelOf(shown.X, shown.MaxY()), pixelOf(shown.MaxX(), shown.Y)),
                 district.Rounding * scale);
    painter.Draw(*FromAbove(work, map, district), {0, 0, Pixels, Pixels});
    painter.Pop();
    if (district.Rounding > 0) TreesAround(brush, district.Rounding * scale);
  }
  work.Write(map.Path + ".png", painter.ToTexture()->Scaled(savedPixels, savedPixels)->EncodePng());
  const std::string size = std::to_string(map.Size);
  const std::string settings = "set center=" + std::to_string(map.Center.X) + ",0," +
                               std::to_string(map.Center.Z) + " mapSize=" + size + "," + size +
                               "\n";
  work.Write(map.Path + ".data", settings);
}

void Draw(Work& work, WorldMap map) {
  Draw(work, map, Pixels);
  map.Path += "_small";
  map.Size = SmallSize;
  Draw(work, map, SmallPixels);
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
  brush.Ground(0x4c9068);
  for (int i = 0; i < 2800; ++i) Treetop(brush, brush.Roll(0, Pixels), brush.Roll(0, Pixels));
}

void Minamo(Work& work) {
  const District plaza{"Plaza", "plaza", {-60, -42, 120, 100}};
  const District gate{"Plaza", "plaza", {-5, 58, 10, 5}};
  const District riverside{"Riverside", "riverside", {-20, 63, 40, 100}};
  Draw(work, {"Maps/map/minamo", {0, 0, 60}, 204, {plaza, gate, riverside}, TownBlocks});
}

void Hoshimi(Work& work) {
  const District hill{"Hill", "hill", {-28.5, -26.5, 57, 57}, 28.5};
  Draw(work, {"Maps/map/hoshimi", {0, 0, 2}, 104, {hill}, Forest});
}

void Water(Brush& brush) {
  brush.Ground(0x36a6d4);  // as the sea of the place
  for (int i = 0; i < 700; ++i) {
    const float x = brush.Roll(0, Pixels), y = brush.Roll(0, Pixels);
    brush.Line({{x, y}, {x + 14, y - 5}, {x + 28, y}}, Paint(0x9cdcf0).Faded(.6f), 4);
  }
}

void Expo(Work& work) {
  const District fair{"Expo", "expo", {-56, -56, 112, 104}};
  Draw(work, {"Maps/map/expo", {0, 0, -4}, 124, {fair}, Water});
}

const Commission expo("maps/expo", Expo, {"places/expo"});
const Commission minamo("maps/minamo", Minamo, {"places/plaza", "places/riverside"});
const Commission hoshimi("maps/hoshimi", Hoshimi, {"places/hill"});

}  // namespace
}  // namespace Zorvan::Studio
