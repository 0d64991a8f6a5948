// The rooms of a meet-and-greet: where its guests wait, where they meet the performer, and where
// they bring their presents.
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Music.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Panorama.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

constexpr Paint Rose = 0xf890b0, Blush = 0xffe0e8, Lilac = 0xb8a4f4, Mint = 0x98dccc;

// Two eggs lean 42 degrees towards each other, crossing low down to make the point of the heart.
// The named locals hold the moved and scaled frame until the scope ends.
void Heart(Kit& kit, Vector3 center, float size, Paint paint, float depth = .17f) {
  const auto here = kit.At(center);
  // The depth shrinks with the size too: the floor hearts, .03 deep at size .4, come out at .012.
  const auto scaled = kit.Scaled(size);
  for (const float side : {-1, 1}) {
    const auto half = kit.At({side * .17f, .04f, 0}, 0, 0, side * -42);
    kit.Egg({}, {.27f, .46f, depth}, paint, 14);
  }
}

// Waves of colour with hearts, behind whoever is photographed.
Picture PartyWall() {
  return {"party wall", 4, 2, [](Brush& brush) {
            brush.Ground(0xffd8e4);
            brush.Fade(-9, -9, 420, 220, 0xffeaf0, 0xf8b4cc);
            // Fourteen rays of 12.8 degrees start 25.7 degrees apart, so ray and gap are about
            // equally wide and together close the circle. A reach of 330 takes them past the
            // farthest corner, which is about 229 from their centre.
            for (int i = 0; i < 14; ++i) {
              const float turn = i * 25.7f;
              brush.Shape({{200, 112},
                           {200 + Cos(turn) * 330, 112 + Sin(turn) * 330},
                           {200 + Cos(turn + 12.8f) * 330, 112 + Sin(turn + 12.8f) * 330}},
                          White.Faded(.42f));
            }
            for (int i = 0; i < 34; ++i) {
              const float x = brush.Roll(8, 392), y = brush.Roll(8, 192), r = brush.Roll(4, 9);
              const Paint paint = Candy(i).Lighter(.2f);
              // Odd turns draw a heart from two dots and a triangle, even turns a plain dot. At r
              // = 8 the dots of radius 4.96 sit 4 to each side, so they overlap, and the tip hangs
              // 12 below y.
              if (i % 2) {
                brush.Dot(x - r * .5f, y, r * .62f, paint);
                brush.Dot(x + r * .5f, y, r * .62f, paint);
                brush.Shape(
                    {{x - r * 1.06f, y + r * .2f}, {x + r * 1.06f, y + r * .2f}, {x, y + r * 1.5f}},
                    paint);
              } else {
                brush.Dot(x, y, r * .5f, paint);
              }
            }
          }};
}

Picture Schedule() {
  return {"meet schedule", 2, 2, [](Brush& brush) {
            brush.Ground(0x3c3474);
            brush.Text("本日のふれあい会", 100, 24, 19, 0xffe28a, 184);
            brush.Text("MEET & GREET TODAY  ·  JAPAN TIME", 100, 42, 10, White, 184);
            // As in masterMeegreeSections.
            const char* lines[] = {"6:00", "13:00", "19:00", "1:00"};
            // Names and hours are matched by index, so both lists need four entries in the same
            // order.
            const char* names[] = {"朝の部  MORNING", "昼の部  AFTERNOON", "夜の部  EVENING",
                                   "深夜の部  NIGHT"};
            // Rows are 34 apart and 29 high, which leaves a gap of 5. The last has y = 172 and
            // ends at 187, inside the picture's 200.
            for (int i = 0; i < 4; ++i) {
              const float y = 70 + i * 34.f;
              brush.Box(12, y - 14, 176, 29, Candy(i).Faded(.85f), 7);
              brush.Text(lines[i], 42, y, 17, White, 56);
              brush.Text(names[i], 128, y, 11, White, 108);
            }
          }};
}

// The yaw must turn the doorway into the room: 0 for the wall at -z, 90 for the one at -x, 180 for
// the one at +z.
void Door(Kit& kit, Vector3 at, float yaw, Paint frame) {
  const auto wall = kit.At(at, yaw);
  Doorway(kit, frame);
}

// --- Where they wait.

constexpr Vector3 LoungeSize{13, 4.6f, 14};

// The floor's corners are half of LoungeSize written out as numbers, so a new size must be entered
// in both places.
void Waiting(Kit& kit) {
  Floor(kit, {-6.5f, -7}, {6.5f, 7}, 0, 0xf0d0b0, Patterns::Planks(), 1.8f);
  Hall(kit, LoungeSize, {.Wall = 0xffe8e0, .Dado = Rose, .Ceiling = 0xfff4ee, .Cove = 0xffd0a8});
  Door(kit, {0, 0, LoungeSize.Z / 2}, 180, Rose);
  Door(kit, {-LoungeSize.X / 2, 0, 1}, 90, Lilac);
  Door(kit, {0, 0, -LoungeSize.Z / 2}, 0, Violet);
  {
    // From here +z points away from the wall into the room, and +x runs towards the room's -x.
    // Small z offsets below keep things just clear of the wall.
    const auto north = kit.At({0, 0, LoungeSize.Z / 2}, 180);
    for (const float side : {-1, 1}) {
      FramedPicture(kit, {side * 4.1f, 1.1f, .03f}, {2.6f, 1.75f}, Gold,
                    Signs::Poster(side > 0 ? 2 : 0));
      Heart(kit, {side * 2.1f, 3.6f, .25f}, .62f, Rose.Glowing(.55f));
      PottedPalm(kit, {side * 2.2f, 0, .6f}, 1.15f);
      kit.Lamp({side * 4, 2.4f, 1.4f}, Warm, 1.5f, 4);
    }
    Heart(kit, {0, 4.05f, .3f}, .7f, Paint(0xff6c90).Glowing(.6f));
  }
  {
    const auto east = kit.At({LoungeSize.X / 2, 0, 0}, -90);
    // The frame's front lies at .02 + .05 = .07, so the schedule at .08 stands just before it. It
    // leaves .11 of gold above and below, and .13 at the sides.
    kit.Box({0, 1.02f, .02f}, {2.5f, 2.46f, .1f}, Gold, .05f);
    kit.Panel({0, 1.13f, .08f}, {2.24f, 2.24f}, Backlit, Schedule());
    for (const float side : {-1, 1})
      Sofa(kit, {side * 3.2f, 0, .65f}, 0, 2.5f, side > 0 ? Rose : Lilac);
    FlowerPot(kit, {-1.55f, 0, .5f}, 1);
    FlowerPot(kit, {1.55f, 0, .5f}, 1);
    kit.Lamp({0, 2.3f, 1.6f}, 0xfff0e0, 1.6f, 4.5f);
  }
  {
    // The frame's middle is at z = -3.8, which leaves the rest of this wall to the door at z = 1.
    const auto west = kit.At({-LoungeSize.X / 2, 0, -3.8f}, 90);
    VendingMachine(kit, {-.75f, 0, .5f}, 0xf0709c);
    VendingMachine(kit, {.4f, 0, .5f}, 0x58b8e0);
  }
  Rug(kit, {0, 0, -.2f}, 2.5f, Blush, Rose);
  for (const float side : {-1, 1}) {
    const auto turned = kit.At({side * 3.1f, 0, -4.4f}, 20);
    CafeTable(kit, {}, side > 0 ? Mint : Gold);
  }
  // Each garland ends 2.4 farther along z than it starts, so it crosses the room aslant. The row
  // at -3.6 carries flags, the one at .8 stars.
  for (const float z : {-3.6f, .8f}) {
    Garland(kit, {-6.4f, 4.1f, z}, {6.4f, 4.1f, z + 2.4f}, .7f,
            z < 0 ? Hanging::Flags : Hanging::Stars, 22);
    for (const float x : {-3.2f, 3.2f})
      PendantLamp(kit, {x, LoungeSize.Y, z}, 1.15f, Candy(x < 0 ? 0 : 3));
  }
}

// --- Where they meet.

constexpr Vector3 BoothSize{8.6f, 4.2f, 9.6f};

// As in the lounge, the floor's corners repeat half of BoothSize and must change with it.
void Meeting(Kit& kit) {
  Floor(kit, {-4.3f, -4.8f}, {4.3f, 4.8f}, 0, 0xffe8dc, Patterns::Chequers(), 1.6f);
  Hall(kit, BoothSize, {.Wall = Blush, .Dado = 0xf8a8c0, .Ceiling = 0xfff0f4, .Cove = 0xffc0d0});
  {
    const auto north = kit.At({0, 0, BoothSize.Z / 2}, 180);
    kit.Panel({0, 1.04f, .05f}, {7.4f, 2.66f}, Backlit, PartyWall());
    kit.Box({0, .98f, .05f}, {7.6f, .08f, .12f}, Gold);
    {
      // The inner braces end this setting before the glowing rim is made, so it covers the stage
      // alone.
      const auto solid = kit.Solid();
      kit.Lathe({0, 0, 1.5f}, {{1.75f, 0}, {1.7f, .14f}, {0, .14f}}, White, 32);
    }
    kit.Lathe({0, 0, 1.5f}, {{1.78f, .05f}, {1.78f, .1f}, {1.7f, .16f}}, Rose.Glowing(.7f), 32);
    // The height .14 is the top of the stage and must follow it. The wall's frame is turned round,
    // so x = .45 lies at -.45 in the room.
    kit.Mark("performer", {.45f, .14f, 1.5f});
    // An arch of balloons.
    for (int i = 0; i <= 26; ++i) {
      const auto fading = kit.Of(Finish::CutOut);
      const float turn = i * 180 / 26.f;
      const Vector3 at{Cos(turn) * 2.5f, .35f + Sin(turn) * 2.75f, .55f + kit.Roll(-.08f, .1f)};
      // Two balloons to a step, one .1 behind and one .1 before the arch's line, give it
      // thickness.
      for (int ball = 0; ball < 2; ++ball) {
        const Vector3 apart{kit.Roll(-.14f, .14f), kit.Roll(-.12f, .12f), ball * .2f - .1f};
        kit.Egg(at + apart, Vector3{1, 1.14f, 1} * kit.Roll(.17f, .27f),
                Candy(i + ball * 2).Lighter(.25f).Glowing(.18f), 10);
      }
    }
    for (const float side : {-1, 1}) {
      kit.Post({side * 2.4f, 0, .55f}, .4f, 2.4f);
      Heart(kit, {side * 3.3f, 3.3f, .3f}, .6f, Paint(0xff7c9c).Glowing(.5f));
      FlowerPot(kit, {side * 3.6f, 0, .6f}, 1.2f);
    }
    kit.Lamp({0, 2.9f, 2.4f}, 0xfff0e8, 2.2f, 6);
  }
  // Hearts on the floor tell where to stand.
  for (const float x : {-1.1f, 1.1f}) {
    // The pitch of 90 lays the upright heart flat on the floor.
    const auto mark = kit.At({x, 0, .9f}, 0, 90);
    Heart(kit, {}, .4f, Rose, .03f);
  }
  for (const float side : {-1, 1}) {
    // Turning by side * -90 makes both side walls face inwards, so one description furnishes the
    // two.
    const auto wall = kit.At({side * BoothSize.X / 2, 0, -.6f}, side * -90);
    FramedPicture(kit, {0, 1.5f, .03f}, {2.9f, 1.45f}, Gold, Panorama());
    Sofa(kit, {0, 0, .62f}, 0, 2.3f, side > 0 ? Mint : Lilac);
    // The two walls run their x in opposite directions, so multiplying by side puts both palms at
    // the same end: z = -.6 + 2.6 = 2 in the room.
    PottedPalm(kit, {side * 2.6f, 0, .6f}, 1.05f);
  }
  Door(kit, {0, 0, -BoothSize.Z / 2}, 0, Rose);
  // The two garlands mirror each other in x and cross over the middle of the room at z = -.5.
  Garland(kit, {-4.2f, 3.7f, -2.4f}, {4.2f, 3.7f, 1.4f}, .55f, Hanging::Stars, 13);
  Garland(kit, {4.2f, 3.7f, -2.4f}, {-4.2f, 3.7f, 1.4f}, .55f, Hanging::Stars, 13);
  kit.Lamp({0, 3, -1.8f}, 0xffe4d8, 1.8f, 5.5f);
}

// --- Where they bring their presents.

constexpr Vector3 GiftSize{10, 4.4f, 11};

// The foot is the middle of the underside, so a parcel rests at foot.Y whatever its height. The
// lid takes the next candy colour, which differs from the box's.
void Parcel(Kit& kit, Vector3 foot, Vector3 size, float yaw, int colour) {
  const auto here = kit.At(foot, yaw);
  kit.Box({}, size, Candy(colour).Lighter(.12f), .03f);
  kit.Box({0, size.Y - .07f, 0}, {size.X + .04f, .1f, size.Z + .04f}, Candy(colour + 1), .02f);
  // The ribbons are boxes that pass right through the parcel. They are .05 longer than it, where
  // the lid is only .04 wider, so they show on the lid's sides as well.
  kit.Box({}, {.09f, size.Y + .035f, size.Z + .05f}, White, .01f);
  kit.Box({}, {size.X + .05f, size.Y + .03f, .09f}, White, .01f);
  for (const float side : {-1, 1})
    kit.Egg({side * .1f, size.Y + .08f, 0}, {.11f, .07f, .05f}, White, 8);
}

// Steps of 137.5 degrees keep successive parcels from lining up, and the first goes in the middle.
void Heap(Kit& kit, Vector3 foot, float reach, int count) {
  const auto here = kit.At(foot);
  for (int i = 0; i < count; ++i) {
    const float size = kit.Roll(.34f, .62f);
    // The square root spreads parcels evenly over the area; without it they would crowd towards
    // the centre. For a reach of .85, those nearer than .425 are raised to .42 as an upper layer.
    const float away = i ? reach * std::sqrt(kit.Roll(.05f, 1)) : 0;
    Parcel(kit, Toward(i * 137.5f, away).WithY(away < reach * .5f ? .42f : 0),
           {size, size * kit.Roll(.7f, 1.1f), size * .9f}, kit.Roll(-40, 40), i);
  }
  // Parcels are placed by their middles and can be .62 wide, so the post reaches about half a
  // parcel farther than the heap.
  kit.Post({}, reach + .3f, 1);
}

void Gifting(Kit& kit) {
  Floor(kit, {-5, -5.5f}, {5, 5.5f}, 0, 0xe8d0f0, Patterns::Chequers(), 1.8f);
  Hall(kit, GiftSize, {.Wall = 0xe4dcfc, .Dado = Lilac, .Ceiling = 0xf8f4ff, .Cove = 0xd8c0ff});
  {
    const auto north = kit.At({0, 0, GiftSize.Z / 2}, 180);
    {
      const auto solid = kit.Solid();
      // The last argument sweeps only 180 degrees, giving a half-round stage with its flat side on
      // the wall. Its height of .16 is repeated by the sofa and flower pots that stand on it.
      kit.Lathe({}, {{3.6f, 0}, {3.6f, .16f}, {0, .16f}}, 0xfff0dc, 32, 180);
    }
    for (float yaw = -84; yaw < 85; yaw += 9)
      kit.Ball(Toward(yaw, 3.62f).WithY(.09f), .05f, Bulb, 6);
    // The curtain runs across as u goes from 0 to 1 and up with v. Sin takes degrees, so 3000
    // makes a little over eight folds, swinging z between .21 and .39.
    const auto folds = [](float u, float v) {
      return Vector3{(.5f - u) * 6.6f, v * 4.1f, .3f + Sin(u * 3000) * .09f};
    };
    // Sixty steps cut the 3000 degrees into 50 each; far fewer would flatten the folds.
    kit.Surface(60, 6, folds, 0xe8588c);
    kit.Block({0, 0, .2f}, {6.6f, 4.1f, .4f});
    kit.Box({0, 3.72f, .28f}, {7.1f, .34f, .5f}, Gold, .08f);
    Sofa(kit, {0, .16f, 1.3f}, 0, 2.7f, Gold);
    Heart(kit, {0, 3, .62f}, 1.25f, Paint(0xffb0c8).Glowing(.7f));
    for (const float side : {-1, 1}) {
      PlumpStar(kit, {side * 1.75f, 2.85f, .6f}, .34f, Gold.Glowing(.8f));
      FlowerPot(kit, {side * 2.3f, .16f, 1.3f}, 1.1f);
    }
    kit.Lamp({0, 3, 2.8f}, 0xffe8e0, 2.2f, 6.5f);
  }
  for (const float side : {-1, 1}) {
    Heap(kit, {side * 3.7f, 0, 1.7f}, .85f, 9);
    const auto wall = kit.At({side * GiftSize.X / 2, 0, -1.6f}, side * -90);
    FramedPicture(kit, {0, 1.5f, .03f}, {2.7f, 1.8f}, Gold, Signs::Poster(side > 0 ? 1 : 2));
    {
      const auto solid = kit.Solid();
      kit.Box({0, 0, .55f}, {2.6f, .8f, .7f}, 0xfff4ec, .05f);
    }
    // This block starts at .8, on the table top, and covers the height where the presents lie.
    kit.Block({0, .8f, .5f}, {2.6f, .7f, .8f});
    // The four stand at x = -.93, -.31, .31 and .93, with heights of .34 and .5 in turn. The
    // colour offset gives the two tables different sequences.
    for (int i = 0; i < 4; ++i)
      Parcel(kit, {i * .62f - .93f, .8f, .55f}, {.42f, .34f + i % 2 * .16f, .4f}, kit.Roll(-20, 20),
             i + (side > 0 ? 2 : 0));
    PottedPalm(kit, {side * 2.9f, 0, .6f}, 1.1f);
    kit.Lamp({0, 2.4f, 1.6f}, Warm, 1.4f, 4.5f);
  }
  Rug(kit, {0, 0, -1.2f}, 1.8f, 0xffe0f0, Lilac);
  Door(kit, {0, 0, -GiftSize.Z / 2}, 0, Lilac);
  // The mark lies .75 inside the wall with the door, at z = -4.75, and becomes the node exit_1
  // that the room's life text names.
  kit.Mark("exit", {0, 0, -GiftSize.Z / 2 + .75f});
  Garland(kit, {-4.9f, 3.9f, -3}, {4.9f, 3.9f, 1.6f}, .6f, Hanging::Flags, 22);
  Garland(kit, {4.9f, 3.9f, -3}, {-4.9f, 3.9f, 1.6f}, .6f, Hanging::Flags, 22);
}

// What the three rooms share is set here: one bundle, no sky and no sunlight. The name decides the
// output path, so "meet_booth" is written below Meeting/area/meet_booth.
void MakeRoom(Work& work, std::string name, void (*build)(Kit&), std::string life = {}) {
  MakePlace(
      work,
      {.Bundle = "Meeting",
       .Name = std::move(name),
       .Build = build,
       .Day = "Environment mood=room sky=none sunLight=0,0,0 ambientIntensity=1.25 shadowReach=0\n",
       .Life = std::move(life),
       .BakeReach = 1.6f,
       .FarDistance = 0});
}

const Commission waiting("places/meet_waiting",
                         [](Work& work) { MakeRoom(work, "meet_waiting", Waiting); });
const Commission meeting("places/meet_booth", [](Work& work) {
  // performer_1 is the first mark called "performer" in Meeting; renaming the mark means changing
  // this text too. The indented line belongs to that node.
  MakeRoom(work, "meet_booth", Meeting, "node performer_1\n  Spectacle\n");
});
const Commission gifting("places/meet_gifts", [](Work& work) {
  MakeRoom(work, "meet_gifts", Gifting, R"(node exit_1
  SphereCollider center=0,0.8,-0.3 radius=0.9 trigger=true
  GiftingRoomExit
  object gate thing=portal/gate.thing
)");
});

}  // namespace
}  // namespace Zorvan::Studio
