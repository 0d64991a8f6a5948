// An open-air theatre: a shell with a screen over the stage in the north, sofas in arcs before it
// and strings of lights above them; the gate is in the south.
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Houses.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/LawnFlowers.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Music.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Skyline.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

constexpr Vector3 Stage{0, 0, 13}, Middle{0, 0, 2};
constexpr float StageRadius = 6.4f, StageHeight = .6f, ShellRadius = 9.4f, Edge = 19;
// This is 16 to 9. The film in Life is a plane, 10 by 10 before scaling, so its scale of 0.88 and
// 0.495 repeats these numbers and has to follow them.
constexpr Vector2 ScreenSize{8.8f, 4.95f};

// What hangs there while nothing is shown.
Picture IdleScreen() {
  return {
      "forum screen", 4, 2, [](Brush& brush) {
        brush.Ground(0x241c5c);
        brush.Fade(-9, -9, 420, 220, 0x2a2070, 0x9c5494);
        for (int i = 0; i < 60; ++i)
          brush.Dot(brush.Roll(0, 400), brush.Roll(0, 130), brush.Roll(.5f, 1.7f), White);
        brush.Dot(322, 46, 24, 0xffe9b0);
        // Drawn over the moon in a colour near the sky's and shifted by 10 and 6, this disc leaves
        // a crescent.
        brush.Dot(312, 40, 21, 0x372a78);
        for (int i = 0; i < 12; ++i) {
          const float y = 150 + i * 5.f, half = 20 + i * 15.f;
          brush.Line({{200 - half, y}, {200 + half, y}}, Paint(0xffd0c8).Faded(.5f - i * .03f), 2);
        }
        brush.Text("みなもフォーラム", 200, 92, 40, White, 360);
        brush.Text("MINAMO FORUM", 200, 122, 17, 0xffe28a, 300);
      }};
}

// Ten lobes like those of a scallop, with a string of bulbs along their rim.
void Shell(Kit& kit) {
  const auto here = kit.At(Stage);
  constexpr int Lobes = 10;
  constexpr float Width = 180.f / Lobes;
  // Maps u across one lobe and v from the ground up. The bulge of .42 is 0 at u = 0 and u = 1, so
  // neighbouring lobes share their seam exactly, and it shrinks to .3 of itself at the top. With
  // ten lobes of 18 degrees the yaw runs from -90 to 90, the half behind the stage; a rise of 86
  // stops just short of the pole.
  const auto lobe = [](int index, float u, float v) {
    const float rise = v * 86, radius = ShellRadius + Sin(u * 180) * .42f * (1 - v * .7f);
    return Toward((index + u) * Width - 90, radius * Cos(rise)).WithY(radius * Sin(rise));
  };
  for (int i = 0; i < Lobes; ++i) {
    const Paint paint = i % 2 ? 0xf8c4d8 : 0xc8b4f8;
    // Surface hands back the points it made, so they can be tinted afterwards. The share of violet
    // grows with height: a seam ends at about 9.4, where it is 9.4 / 11 = .85.
    for (Point& point : kit.Surface(
             6, 10, [=](float u, float v) { return lobe(i, u, v); }, paint.Glowing(.16f))) {
      // Lit from below.
      point.Tint =
          Color::Lerp(point.Tint, Color::Rgb(0x7c68d8), std::min(1.f, point.Position.Y / 11));
    }
    if (i > 0)
      kit.Sweep([=](float t) { return lobe(i, 0, t) * .995f; }, .06f, Gold.Glowing(.5f), 12, 5);
  }
  const auto rim = [](float t) {
    return Vector3{Cos(180 - t * 180) * (ShellRadius + .15f), Sin(t * 180) * (ShellRadius + .15f),
                   0};
  };
  kit.Sweep(rim, .3f, Cream, 36, 8);
  // The rim's tube has a radius of .3, so moving the bulbs by .3 towards the audience centres them
  // on its front.
  for (int i = 0; i <= 36; ++i) kit.Ball(rim(i / 36.f) - Vector3{0, 0, .3f}, .1f, Bulb, 6);
  for (const float t : {.1f, .3f, .5f, .7f, .9f})
    kit.Lamp(rim(t) * .9f - Vector3{0, 0, 1}, Warm, 2, 7);
  Crescent(kit, {0, ShellRadius + 1.5f, 0}, 1.05f, Gold.Glowing(.9f));
  for (const float side : {-1, 1}) {
    PlumpStar(kit, {side * 1.9f, ShellRadius + .85f, -.2f}, .38f, Gold.Glowing(.9f));
    kit.Block({side * ShellRadius, 0, .4f}, {1, 9, 1.2f});
  }
  {
    // An unseen hull in place of the ribbed lobes: a half turn of a three-point profile that leans
    // inwards and ends at a height of 5.
    const auto unseen = kit.Unseen();
    kit.Lathe({}, {{ShellRadius + .4f, 0}, {ShellRadius, 2.5f}, {ShellRadius * .8f, 5}}, {}, 20, 180);
  }
  // Behind it there is nothing to see.
  Fence(kit,
        {{-ShellRadius, 0, 0}, {-7, 0, 6.4f}, {0, 0, 9.3f}, {7, 0, 6.4f}, {ShellRadius, 0, 0}});
}

void Boards(Kit& kit) {
  const auto here = kit.At(Stage);
  {
    // Only those who look after an event may walk on it.
    const auto area = kit.Part("area_ForumStage");
    {
      const auto solid = kit.Solid();
      kit.Lathe({}, {{StageRadius, 0}, {StageRadius, StageHeight}, {0, StageHeight}}, 0xe0a878, 48);
    }
    // Four steps of .15 climb exactly to StageHeight, .6. A change of the stage's height needs
    // other steps.
    for (const float yaw : {-112.f, 112.f}) {
      const auto beside = kit.At(Toward(yaw, StageRadius + 1.28f), yaw);
      Stairs(kit, {}, 1.7f, 4, 0xf0c898, {.34f, .15f});
    }
  }
  kit.Lathe({0, StageHeight, 0},
            {{StageRadius + .04f, -.12f}, {StageRadius + .04f, .02f}, {StageRadius - .2f, .02f}},
            Gold, 48);
  Decal(kit, {0, StageHeight, -1}, {7.6f, 7.6f}, White.Glowing(.7f), Signs::StarChart());
  // Seventeen bulbs from 118 to 241.2 degrees, along the front between the stairs, which stand at
  // 112 and at -112, that is 248.
  for (float yaw = 118; yaw < 243; yaw += 7.7f)
    kit.Ball(Toward(yaw, StageRadius + .07f).WithY(StageHeight * .5f), .07f, Bulb, 6);
  MicrophoneStand(kit, {-1.4f, StageHeight, -3.9f}, Gold);
  // A desk for those who speak.
  {
    const auto desk = kit.At({1.7f, StageHeight, -3.6f}, 180);
    const auto solid = kit.Solid();
    kit.Box({}, {1.1f, 1, .5f}, Violet, .06f);
    kit.Box({0, 1, .04f}, {1.3f, .07f, .7f}, Cream, .03f);
  }
  {
    // The same place as the desk, entered again after its scope has closed so that the star is not
    // made under Solid.
    const auto front = kit.At({1.7f, StageHeight, -3.6f}, 180);
    PlumpStar(kit, {0, .55f, .28f}, .24f, Gold.Glowing(.6f));
  }
  for (const float side : {-1, 1}) {
    const auto wing = kit.At({side * 7.7f, 0, -.4f});
    Loudspeaker(kit, {}, 180 + side * 24, 0x90d8ff);
  }
  kit.Lamp({0, 4, -2.5f}, 0xffe8d8, 4.5f, 10);
}

void Screen(Kit& kit) {
  const auto here = kit.At(Stage + Vector3{0, 0, 4.6f}, 180);
  const float foot = 1.5f;
  kit.Box({0, foot - .16f, -.06f}, {ScreenSize.X + .44f, ScreenSize.Y + .32f, .16f}, Gold, .06f);
  kit.Block({0, foot - .16f, -.06f}, {ScreenSize.X + .44f, ScreenSize.Y + .32f, .16f});
  kit.Box({0, foot - .07f, .01f}, {ScreenSize.X + .16f, ScreenSize.Y + .14f, .08f}, Ink);
  // The layers step towards the audience: the gold frame ends at .02, the dark one at .05, this
  // picture is at .06 and the mark at .09, so the film covers the idle picture when it is switched
  // on.
  kit.Panel({0, foot, .06f}, ScreenSize, Backlit, IdleScreen());
  kit.Mark("forum_screen", {0, foot + ScreenSize.Y / 2, .09f});
  for (const float x : {-3.4f, 3.4f}) kit.Box({x, 0, -.05f}, {.3f, foot, .2f}, Cream);
}

// Between the stage and those who watch.
void Pool(Kit& kit) {
  const auto here = kit.At(Stage);
  constexpr float Inner = StageRadius + .35f, Outer = StageRadius + 1.75f, Half = 52;
  // t from 0 to 1 sweeps from 128 to 232 degrees around the stage, with the audience's side, 180,
  // at .5.
  const auto bow = [](float radius, float t) { return Toward(180 + (t - .5f) * Half * 2, radius); };
  for (const float radius : {Inner, Outer}) {
    kit.Sweep([=](float t) { return bow(radius, t).WithY(.1f); }, .14f, Stone, 28, 7);
  }
  for (const float t : {0.f, 1.f}) {
    const Vector3 a = bow(Inner, t).WithY(.1f), b = bow(Outer, t).WithY(.1f);
    kit.Rod(a, b, .14f, Stone, 7);
  }
  {
    const auto water = kit.Of(Finish::Water);
    // Here v runs inwards and u backwards. Reversing just one of them would turn the winding, and
    // with it the side that the water shows, upside down.
    kit.Surface(
        24, 1,
        [=](float u, float v) { return bow(Outer + (Inner - Outer) * v, 1 - u).WithY(.12f); },
        {0x48b8e0, .5f});
  }
  for (int i = 0; i < 9; ++i) {
    const Vector3 at = bow((Inner + Outer) / 2 + (i % 2 ? .22f : -.22f), (i + .5f) / 9);
    const auto afloat = kit.At(at.WithY(.13f));
    kit.Lathe({}, {{.2f, 0}, {.24f, .05f}, {.1f, .08f}}, i % 3 ? 0xff9cb8 : 0xfff0d8, 8);
    kit.Egg({0, .17f, 0}, {.11f, .13f, .11f}, Paint(i % 2 ? 0xffc070 : 0xff9070, 1), 8);
    if (i % 2 == 0) kit.Lamp({0, .7f, 0}, Warm, 1.1f, 3);
  }
  // Eight boxes follow the bow in steps of 13 degrees. At the middle radius of 7.45 such a step is
  // 1.69 long, so a width of 1.75 lets them overlap there. The guard holds until the function
  // ends, so anything visible belongs above it.
  const auto unseen = kit.Unseen();
  for (int i = 0; i < 8; ++i) {
    const auto part = kit.At(bow((Inner + Outer) / 2, (i + .5f) / 8), 180 + (i - 3.5f) * Half / 4);
    kit.Box({}, {1.75f, .9f, Outer - Inner + .1f}, White);
  }
}

void Rows(Kit& kit) {
  const auto here = kit.At(Stage);
  // The angles keep the same distances in each row: 10.6 at 16.5 degrees, 13.9 at 12.5 and 17.2 at
  // 10.2 all come to about 3.05, which leaves .6 between sofas 2.45 wide. The first angles put a
  // sofa's middle about 2.6 from the aisle. A new radius needs new angles.
  const std::pair<float, std::vector<float>> rows[] = {{10.6f, {14, 30.5f, 47}},
                                                       {13.9f, {10.7f, 23.2f, 35.7f, 48.2f}},
                                                       {17.2f, {8.7f, 18.9f, 29.1f, 39.3f}}};
  int row = 0;
  for (const auto& [radius, angles] : rows) {
    // Each row starts one colour later than the row before it, so the colours run diagonally.
    int place = row++;
    for (const float angle : angles) {
      const Paint cloth = Candy(++place).Mixed(Violet, .18f);
      for (const float side : {-1, 1})
        Sofa(kit, Toward(180 + side * angle, radius), side * angle, 2.45f, cloth);
    }
  }
}

void Ring(Kit& kit) {
  const auto here = kit.At(Middle);
  constexpr int Sides = 18;
  // The half step puts the posts at the corners, so side 0 runs from 170 to 190 degrees and lies
  // squarely across the south, where the gate is.
  const auto post = [](float side) { return Toward(180 + (side + .5f) * 360 / Sides, Edge); };
  for (int i = 0; i < Sides; ++i) {
    const Vector3 from = post(i - 1), to = post(i);
    // Side 0 gets no hedge, which keeps the view through the gate open; the fence below still
    // closes it.
    if (i > 0) Hedge(kit, from, to, 1.9f);
    Fence(kit, {from, to});
    const Vector3 outside = Toward(180 + i * 360.f / Sides, Edge + 2.6f);
    const bool isSouth = i < 2 || i > Sides - 2;
    i % 3 ? Tree(kit, outside, kit.Roll(1.1f, 1.5f))
          : CherryTree(kit, outside, isSouth ? 1.1f : 1.5f);
  }
}

// They meet on top of the shell, like the ropes of a tent, and leave the way in open.
void Lights(Kit& kit) {
  const Vector3 top = Stage + Vector3{0, ShellRadius - .1f, -.35f};
  for (const int i : {-3, -2, -1, 1, 2, 3}) {
    const Vector3 foot = Stage + Toward(180 + i * 21.f, 21.5f - std::abs(i) * 1.4f);
    {
      const auto solid = kit.Solid();
      kit.Lathe(foot, {{.16f, 0}, {.07f, .3f}, {.06f, 4.5f}, {.13f, 4.55f}, {0, 4.75f}}, Cream, 8);
    }
    // For negative odd numbers i % 2 is -1, which still counts as true, so both halves match:
    // bulbs at 1 and 3, lanterns at 2.
    Garland(kit, top, foot.WithY(4.5f), 1.7f, i % 2 ? Hanging::Bulbs : Hanging::Lanterns,
            i % 2 ? 22 : 12);
  }
  for (const float side : {-1, 1}) {
    // The end repeats the position of the pillars in Gate, 2.3 to the side and just below their
    // top of 4.05. Move both together.
    Garland(kit, top, {side * 2.3f, 4, Middle.Z - Edge + .9f}, 1.4f, Hanging::Lanterns, 14);
    for (const float z : {-13.6f, -7.4f}) Bollard(kit, {side * 1.6f, 0, z});
    // What the strings give to the seats.
    for (const float yaw : {14.f, 34.f, 54.f}) {
      for (const float radius : {10.5f, 16.5f})
        kit.Lamp(Stage + Toward(180 + side * yaw, radius).WithY(3.4f), Warm, 2.6f, 7.5f);
    }
  }
}

void Gate(Kit& kit) {
  const auto here = kit.At({0, 0, Middle.Z - Edge + .9f});
  for (const float side : {-1, 1}) {
    const auto solid = kit.Solid();
    kit.Lathe(
        {side * 2.3f, 0, 0},
        {{.34f, 0}, {.34f, .3f}, {.22f, .36f}, {.2f, 3.7f}, {.3f, 3.8f}, {.3f, 4}, {0, 4.05f}},
        Cream, 12);
  }
  const auto bow = [](float t) {
    // The bow begins and ends at 3.9, inside the pillar heads, and rises to 4.8 in the middle.
    return Vector3{Cos(180 - t * 180) * 2.3f, 3.9f + Sin(t * 180) * .9f, 0};
  };
  kit.Sweep(bow, .12f, Gold, 16, 6);
  Signboard(kit, {0, 3.5f, .1f}, 3.4f, Gold,
            Signs::Board("またどうぞ", "SEE YOU AGAIN", 0x1f8a7d, White));
  for (const float side : {-1, 1}) {
    StarLamp(kit, {side * 3.5f, 0, 1.2f}, side * -90, 0xffe0a0);
    FlowerPot(kit, {side * 2.9f, 0, 1.4f}, 1.1f);
  }
  kit.Lamp({0, 2.7f, 1.8f}, Warm, 2, 6);
}

void Ground(Kit& kit) {
  Floor(kit, {-22, -20}, {22, 24}, 0, 0x8cc070, Patterns::Lawn());
  const auto here = kit.At(Stage);
  kit.Tiled({-12.6f, .013f, -20.6f}, {25.2f, 0, 0}, {0, 0, 13.4f}, 2.2f, 0xf0dcc8,
            Patterns::Paving());
  {
    // Relative to the stage, the aisle starts at -18 - 11 = -29, which is Z = -16 by the gate, and
    // ends at 4.6, just before the pool. At .022 it lies above the paving's .013, and the paving
    // above the lawn, so that they do not flicker.
    const auto aisle = kit.At({0, .022f, -18});
    kit.Tiled({-1, 0, -11}, {2, 0, 0}, {0, 0, 20.6f}, 2, 0xe87c98, Patterns::Medallion());
  }
  for (const float side : {-1, 1}) {
    for (const float yaw : {66.f, 78.f, 92.f}) {
      const Vector3 at = Toward(180 + side * yaw, 13.2f);
      FlowerBed(kit, at, 1.15f);
      if (yaw == 78) CherryTree(kit, at.WithY(.3f), .95f);
    }
  }
}

// Flowers around the pavement, which one walks through.
void Meadow(Kit& kit) {
  const auto seeded = kit.Seeded("meadow");
  LawnFlowers(kit, {-18, -16}, {18, 19}, [](Vector3 at) {
    // The paving of Ground in world coordinates, with a margin of .2 to .3: it covers X ±12.6 and
    // Z from -7.6 to 5.8. This has to follow when the paving moves.
    const bool isPaved = std::abs(at.X) < 12.9f && at.Z > -7.9f && at.Z < 6;
    const bool isStage = Vector3::Distance(at, Stage) < ShellRadius + .8f;
    return !isPaved && !isStage && std::abs(at.X) > 2 && Vector3::Distance(at, Middle) < Edge - 1;
  });
}

// What one sees through the gate: the street from which people come.
void Street(Kit& kit) {
  const auto backdrop = kit.Shown(Reach::Backdrop);
  // It lies .02 below the lawn and reaches .1 under its edge at Z = -20, so no gap shows between
  // them.
  kit.Tiled({-20, -.02f, -34}, {40, 0, 0}, {0, 0, 14.1f}, 2, 0xdcccc4, Patterns::Paving());
  HouseRow(kit, "street", {14, 0, -33}, {-14, 0, -33},
           {{Shops::Coffee, HouseStyle::Cottage, 2, 0xfae6b4},
            {Shops::Florist, HouseStyle::Townhouse, 2, 0xf8c4d0},
            {Shops::Books, HouseStyle::Cottage, 2, 0xb0dcd4}});
}

void Build(Kit& kit) {
  Ground(kit);
  Meadow(kit);
  Shell(kit);
  Boards(kit);
  Screen(kit);
  Pool(kit);
  Rows(kit);
  Ring(kit);
  Lights(kit);
  Gate(kit);
  Street(kit);
  Skyline(kit, {}, {});
}

// The film, and the places from which an event is filmed.
constexpr const char* Life = R"(object birds thing=street/birds.thing at=0,17,0
node forum_screen_1
  ForumVideoController videoPlayer=. audioSource=.
  AudioEmitter minDistance=14 maxDistance=70
  VideoPlayer
  Spectacle
  object screen active=false turn=-90,180,0 scale=0.88,1,0.495
    MeshRenderer shape=plane shader=Unlit shadows=off
object stageCameras
  ForumCameraController
  object front at=0,2.3,1.6 turn=-2,0,0
    VirtualCamera
  object left at=-5.4,2,4.6 turn=1,38,0
    VirtualCamera
  object gallery at=5.75,5.3,3.6 turn=21,-34,0
    VirtualCamera
  object audience at=0,3.4,16.8 turn=12,180,0
    VirtualCamera
)";

const Commission forum("places/forum", [](Work& work) {
  // Appended straight to each mood, so it needs the space in front and the newline at its end.
  const std::string air = " shadowReach=24 fogDensity=0.003\n";
  MakePlace(work, {.Bundle = "Forum",
                   .Name = "forum",
                   .Build = Build,
                   .IsOpenAir = true,
                   .Day = "Environment mood=day" + air,
                   .Dusk = "Environment mood=dusk" + air,
                   .Night = "Environment mood=night" + air,
                   .Life = Life,
                   .BakeReach = 3});
});

}  // namespace
}  // namespace Zorvan::Studio
