// The great tank in the Hall of the Sea: eleven metres of reef behind glass, which faces +z.
#include <algorithm>
#include <cmath>

#include "engine/graphics/Texture.h"
#include "engine/math/Math.h"
#include "engine/model/Glb.h"
#include "studio/aquarium/Corals.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// x runs from -5.5 to 5.5 and z from -1.7 at the back to 1.7 at the glass; heights count from the
// floor.
constexpr float HalfLength = 5.5f, HalfDepth = 1.7f, SandHeight = .75f, Surface = 4.3f, Top = 4.75f;
constexpr Paint Frame = 0xfffaf4, GlowLine{0x70e4ff, 1};

// Far rocks in blue water, with light from above.
Picture OpenWater() {
  return {"open water", 9, 3, [](Brush& brush) {
            brush.Ground(0x0c3c94);
            brush.Fade(-9, -9, 920, 320, 0x48c8f4, 0x0c3c94);
            // Each shaft leans to the right and widens on its way: one that is 20 wide at the top
            // is 56 wide at y 250.
            for (int i = 0; i < 22; ++i) {
              const float x = brush.Roll(-40, 900), width = brush.Roll(14, 46);
              brush.Shape({{x, -9}, {x + width, -9}, {x + width * 2.3f + 40, 250}, {x + 30, 250}},
                          Paint(0xb8f4ff).Faded(.07f));
            }
            // Each layer is painted over the one before, so it is lower as well as darker, and the
            // tops behind stay in sight.
            for (int layer = 0; layer < 3; ++layer) {
              const Paint rock = Paint(0x2c78c4).Mixed(0x0a2c74, layer * .45f);
              for (int i = 0; i < 26; ++i) {
                const float x = i * 37 + brush.Roll(-14, 14);
                const float height = brush.Roll(20, 74) * (1.25f - layer * .3f) + 16;
                brush.Oval(x, 310 - layer * 4, brush.Roll(22, 44), height, rock);
              }
            }
            for (int i = 0; i < 60; ++i) {
              const float x = 500 + brush.Roll(-150, 150), y = 110 + brush.Roll(-38, 38);
              brush.Oval(x, y, 4.5f, 1.6f, Paint(0x103c80).Faded(.5f), brush.Roll(-12, 12));
            }
          }};
}

// Who is who, for those who come in by the door.
Picture WhoIsWho() {
  return {"who is who", 5, 5, [](Brush& brush) {
            brush.Ground(0xe8f8ff);
            brush.Fade(-9, 110, 520, 400, 0xe8f8ff, 0x8cd8f4);
            brush.Text("海の窓のなかまたち", 250, 52, 44, 0x14509c, 460);
            brush.Text("WHO LIVES IN HERE", 250, 92, 20, 0x3c88c8, 460);
            struct Row {
              const char *Name, *English;
              Paint Body, Tail;
            };
            int i = 0;
            for (const auto& [name, english, body, tail] :
                 {Row{"マダラトビエイ", "Spotted eagle ray", 0x24407c, 0xe8f4ff},
                  {"メガネモチノウオ", "Napoleon wrasse", 0x189c98, 0xc0ec80},
                  {"ナンヨウハギ", "Blue tang", 0x1c58f0, 0xffdc28},
                  {"カクレクマノミ", "Ocellaris clownfish", 0xff7a1c, 0xffffff},
                  {"ツノダシ", "Moorish idol", 0xffe45c, 0x28243c},
                  {"トゲチョウチョウウオ", "Threadfin butterflyfish", 0xffd820, 0xff9c1c},
                  {"ミナミハコフグ", "Yellow boxfish", 0xffd410, 0xffe868},
                  {"キンギョハナダイ", "Sea goldie", 0xff7c30, 0xc878ff},
                  {"マイワシ", "Japanese sardine", 0x2c68a8, 0xb8dcf0}}) {
              // Nine rows at steps of 39 end at y 452 of 500; a tenth would need a smaller step.
              const float x = 64, y = 140 + i++ * 39.f;
              // The tail comes first so that the body covers its point.
              brush.Shape({{x + 14, y}, {x + 34, y - 12}, {x + 34, y + 12}}, tail);
              brush.Oval(x, y, 24, 12, body);
              brush.Dot(x - 13, y - 3, 3, White);
              brush.Text(name, 210, y, 25, 0x143c78, 190);
              brush.Text(english, 400, y, 18, 0x2c6cac, 180);
            }
          }};
}

void Housing(Kit& kit) {
  const float depth = HalfDepth * 2, length = HalfLength * 2;
  kit.Box({0, 0, 0}, {length + .5f, SandHeight - .12f, depth + .3f}, Frame, .08f);
  // The strip stands out .02 beyond the base, at the ends and in front; flush with it, the two
  // faces would fight for the same place.
  kit.Box({0, SandHeight - .16f, HalfDepth + .1f}, {length + .54f, .05f, .14f}, GlowLine);
  kit.Box({0, Surface + .02f, 0}, {length + .5f, Top - Surface, depth + .3f}, Frame, .08f);
  kit.Box({0, Surface + .04f, HalfDepth + .1f}, {length + .54f, .05f, .16f}, GlowLine);
  for (const float x : {-HalfLength - .1f, HalfLength + .1f})
    kit.Box({x, .2f, 0}, {.26f, Top - .3f, depth + .2f}, Frame, .06f);
  for (const float x : {-HalfLength / 3, HalfLength / 3})
    kit.Box({x, SandHeight - .2f, HalfDepth}, {.07f, Surface - SandHeight + .3f, .09f},
            Frame.Darker(.1f), .02f);
  {
    // Turned by -90, the front faces -x, out of the tank's end. In this scope z points outwards,
    // so the panel at .035 lies just before the board, whose face is at .025.
    const auto end = kit.At({-HalfLength - .24f, 1, 0}, -90);
    kit.Box({0, -.06f, 0}, {2.72f, 2.72f, .05f}, GlowLine, .02f);
    kit.Panel({0, 0, .035f}, {2.6f, 2.6f}, Paint(0xffffff, .5f), WhoIsWho());
  }
  // Waves along the foot.
  for (int i = 0; i < 3; ++i) {
    // The lines lie at z 1.86, just in front of the base at 1.85. 2600 degrees make 7.2 waves over
    // the length, and i * 70 shifts the three against each other.
    const auto wave = [=](float t) {
      return Vector3{(.5f - t) * length, .2f + i * .13f + .05f * Sin(t * 2600 + i * 70),
                     HalfDepth + .16f};
    };
    kit.Sweep(wave, .018f, Paint(0x48b8e8).Lighter(i * .25f), 44, 3);
  }
  Signboard(kit, {0, Top - .06f, HalfDepth + .1f}, 3.2f, 0xfffaf4,
            Signs::Board("海の窓", "A WINDOW ON THE SEA", 0x1468b4, 0xe4fbff));
}

void Water(Kit& kit) {
  const float length = HalfLength * 2, height = Surface - .3f;
  kit.Panel({0, .3f, -HalfDepth}, {length, height}, Paint(0xffffff, .72f), OpenWater());
  for (const float side : {-1, 1}) {
    // The sign turns each wall to look inwards.
    const auto wall = kit.At({side * (HalfLength - .05f), .3f, 0}, -side * 90);
    kit.Panel({}, {HalfDepth * 2, height}, Paint(0x1c5cb0, .62f));
  }
  // The surface, as it is seen from below.
  const auto fine = kit.CutTo(9);
  // Ten quads of 1.1 fill the eleven metres; the .1 in the test keeps rounding from adding an
  // eleventh. Their edges run towards -x and then +z, which turns the faces down.
  for (float x = -HalfLength; x < HalfLength - .1f; x += 1.1f)
    kit.Quad({x + 1.1f, Surface, -HalfDepth}, {-1.1f, 0, 0}, {0, 0, HalfDepth * 2},
             Paint(0x68cce8, .8f));
  // The finish holds for what follows in this scope, so the glass comes last.
  const auto glass = kit.Of(Finish::Glass);
  kit.Panel({0, SandHeight - .1f, HalfDepth}, {length, Surface - SandHeight + .12f},
            Paint(0xc8f4ff, .2f).Faded(.07f));
}

// Sand and Reef share this height, so whatever stands on the bottom follows when it changes. It
// stays between .66 and 1.08, above the base, which ends at .63, and rises a little towards the
// back.
float SandAt(float x, float z) {
  return SandHeight + .12f + .08f * Sin(x * 70 + z * 50) + .06f * Sin(x * 31 - z * 90) - z * .04f;
}

void Sand(Kit& kit) {
  // Neighbouring patches ask SandAt for the same edge, so they meet without a step.
  for (int i = 0; i < 6; ++i) {
    kit.Surface(
        4, 6,
        [=](float u, float v) {
          const float x = -HalfLength + (i + u) * HalfLength / 3, z = (v * 2 - 1) * HalfDepth;
          return Vector3{x, SandAt(x, z), z};
        },
        Paint(0xfff0d0, .6f), RippledSand());
    // Where the glass cuts it.
    kit.Surface(
        4, 1,
        [=](float u, float v) {
          // x runs from right to left here; the other way round the strip would face the back.
          const float x = HalfLength - (i + u) * HalfLength / 3, z = HalfDepth - .02f;
          return Vector3{x, Math::Lerp(.4f, SandAt(x, z), v), z};
        },
        Paint(0xf0d8b0, .4f));
  }
}

void Reef(Kit& kit) {
  const auto on = [](float x, float z, float up = 0) { return Vector3{x, SandAt(x, z) + up, z}; };
  // These are x, z and size, not points in space: `on` finds the height.
  for (const auto& [x, z, size] : {Vector3{-4.5f, -.8f, .9f},
                                   {-3.4f, -1.1f, .6f},
                                   {-1.1f, -1.1f, .55f},
                                   {.3f, -1.2f, .8f},
                                   {1.2f, -1, .5f},
                                   {3.6f, -.9f, .85f},
                                   {4.7f, -.5f, .7f},
                                   {-5, .5f, .4f},
                                   {4.9f, .8f, .35f}})
    Boulder(kit, on(x, z), size);
  // A third number lifts a coral onto a boulder nearby, so the two must be moved together.
  Staghorn(kit, on(-4.6f, -.6f, .5f), .95f, {0xff8ca8, .45f});
  Staghorn(kit, on(-3.2f, -.3f), .6f, {0x8ca4ff, .45f});
  Staghorn(kit, on(3.4f, -.6f, .45f), 1, {0xffc070, .45f});
  Staghorn(kit, on(1.3f, -.7f, .2f), .6f, {0x98f0c0, .45f});
  SeaFan(kit, on(-2.2f, -1.1f), 1.15f, {0xc060e0, .45f});
  SeaFan(kit, on(4.6f, -.7f, .3f), 1.05f, {0xff6078, .45f});
  SeaFan(kit, on(.2f, -1.2f, .5f), .8f, {0xffa838, .45f});
  Anemone(kit, on(-.9f, .55f), .62f);
  Anemone(kit, on(-1.6f, .15f), .42f);
  Sponges(kit, on(2.4f, -.4f), {0xffd848, .4f});
  Sponges(kit, on(-3.9f, .5f), {0xb070f0, .4f});
  for (const float x : {-5.2f, -2.8f, 2.f, 2.8f, 5.1f})
    Kelp(kit, on(x, -1.3f), kit.Roll(2.2f, 3.2f));
  Starfish(kit, on(.9f, .9f), {0xff7058, .4f});
  Starfish(kit, on(-2.7f, 1.1f), {0xff9c40, .4f});
  Starfish(kit, on(3.1f, .7f), {0x7088ff, .4f});
  // Where the bubbles rise.
  Clam(kit, on(2, .5f), 200);
}

// Bright lines where waves bend the light; it repeats without a seam.
std::shared_ptr<Texture> Caustics(Dice& roll) {
  constexpr int Size = 256, Cells = 7;
  std::vector<Vector2> points;
  // One point in each cell of a 7 by 7 grid, kept off the cell's edges, spreads them evenly
  // without showing the grid.
  for (int i = 0; i < Cells * Cells; ++i)
    points.push_back({(i % Cells + roll(.1f, .9f)) / Cells, (i / Cells + roll(.1f, .9f)) / Cells});
  auto picture = std::make_shared<Texture>(Size, Size);
  for (int y = 0; y < Size; ++y) {
    for (int x = 0; x < Size; ++x) {
      const float u = x * 1.f / Size, v = y * 1.f / Size;
      // 720 degrees are two whole turns over the tile, so the bending is the same at opposite
      // edges.
      const float bentU = u + .02f * Sin(v * 720), bentV = v + .02f * Sin(u * 720 + 50);
      float first = 9, second = 9;
      for (const Vector2 point : points) {
        const auto apart = [](float a, float b) {
          // The shorter way round the tile: from .95 to .05 it is .1, not .9.
          const float way = std::abs(a - b - std::floor(a - b));
          return std::min(way, 1 - way);
        };
        const float distance = std::hypot(apart(bentU, point.X), apart(bentV, point.Y));
        if (distance < first) {
          // The nearest so far becomes the second before it is overwritten.
          second = first;
          first = distance;
        } else {
          second = std::min(second, distance);
        }
      }
      // Where the two nearest points are equally far, the difference is 0 and the line is white;
      // at .02 it has fallen to 95 of 255, and at .1 to 1.
      const float line = std::exp(-(second - first) * Cells * 7);
      const auto light = static_cast<std::uint8_t>(255 * line);
      picture->SetPixel(x, y, {light, light, light, 255});
    }
  }
  return picture;
}

// Soft shafts that fade on their way down.
std::shared_ptr<Texture> Shafts(Dice& roll) {
  constexpr int Width = 256, Height = 64;
  struct Shaft {
    float Place, Width, Light;
  };
  std::vector<Shaft> shafts;
  for (int i = 0; i < 11; ++i) shafts.push_back({roll(0, 1), roll(.008f, .026f), roll(.3f, 1)});
  auto picture = std::make_shared<Texture>(Width, Height);
  for (int y = 0; y < Height; ++y) {
    for (int x = 0; x < Width; ++x) {
      float light = 0;
      for (const Shaft& shaft : shafts) {
        // The way wraps round, so the picture repeats sideways. It is then counted in shaft
        // widths: one width from the middle, 37% of the light is left.
        float way = std::abs(x * 1.f / Width - shaft.Place);
        way = std::min(way, 1 - way) / shaft.Width;
        light += shaft.Light * std::exp(-way * way);
      }
      // Rows 0 and 1 stay black and the light is full from row 61 on.
      const float depth = Math::SmoothStep(.02f, .95f, y * 1.f / Height);
      // Where shafts overlap the sum can pass 1, which would not fit into a byte without the cap.
      const auto shown = static_cast<std::uint8_t>(std::min(light * depth, 1.f) * 255);
      picture->SetPixel(x, y, {shown, shown, shown, 255});
    }
  }
  return picture;
}

const Commission tank("aquarium/tank", [](Work& work) {
  Kit kit(work.Roll);
  Housing(kit);
  Water(kit);
  Sand(kit);
  Reef(kit);
  // The kit is moved away here, so all building has to come before.
  work.Write("Expo/aquarium/tank.glb", WriteGlb(MakeModel(std::move(kit), {.FarDistance = 13})));
  // Both pictures draw from the same dice in turn, so changing the rolls in this one changes the
  // shafts too.
  work.Write("Expo/aquarium/caustics.png", Caustics(work.Roll)->EncodePng());
  work.Write("Expo/aquarium/shafts.png", Shafts(work.Roll)->EncodePng());
});

// A glass cylinder on a foot, for one animal.
const Commission stand("aquarium/stand", [](Work& work) {
  Kit kit(work.Roll);
  // Each pair is a radius and a height; a radius of 0 closes the shape.
  kit.Lathe(
      {},
      {{.46f, 0}, {.46f, .08f}, {.34f, .16f}, {.3f, .7f}, {.44f, .84f}, {.44f, .92f}, {0, .92f}},
      Frame, 20);
  // The glow is .007 wider than the foot, or it would be hidden inside it.
  kit.Lathe({}, {{.447f, .85f}, {.447f, .89f}}, GlowLine, 20);
  kit.Lathe({0, .92f, 0}, {{.36f, 0}, {.2f, .05f}, {0, .06f}}, {0xfff0d0, .4f}, 14);
  kit.Lathe({0, 1.92f, 0}, {{0, 0}, {.43f, 0}, {.43f, .06f}, {.3f, .13f}, {0, .15f}}, Frame, 20);
  kit.Lathe({0, 1.92f, 0}, {{.435f, .01f}, {.435f, .04f}}, GlowLine, 20);
  {
    const auto cloth = kit.Of(Finish::CutOut);
    const auto swaying = kit.Swaying(.5f);
    for (int i = 0; i < 7; ++i) {
      // Seven blades at steps of 51 degrees go nearly once round. The tallest ends at 1.7, under
      // the lid at 1.92.
      const float yaw = i * 51, tall = kit.Roll(.35f, .75f);
      kit.Surface(1, 5,
                  [=](float u, float v) {
                    // A blade stands .27 from the axis and strays by at most .05, so it stays
                    // inside the glass with its radius of .4.
                    return Toward(yaw, .27f).WithY(.95f + v * tall) +
                           Vector3{(u - .5f) * .04f * Sin(20 + v * 150) + .03f * Sin(v * 300 + yaw),
                                   0, 0};
                  },
                  {0x78c858, .4f});
    }
  }
  const auto glass = kit.Of(Finish::Glass);
  kit.Lathe({}, {{.4f, .92f}, {.4f, 1.92f}}, Paint(0xb8ecff, .3f).Faded(.16f), 20);
  work.Write("Expo/aquarium/stand.glb", WriteGlb(MakeModel(std::move(kit))));
});

}  // namespace
}  // namespace Zorvan::Studio
