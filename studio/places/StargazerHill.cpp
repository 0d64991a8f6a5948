// A round meadow above the city. From the ropeway in the south a path climbs to a star chart on the
// summit, between the observatory and a tree full of stars; a trail leaves it to the east.
#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Skyline.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// Shapes an open-air hill and passes it on together with its moods, fireflies, birds and sounds.
// One height formula, OnGround, carries the lawn, the paving and what is planted on them, so a
// change to it moves them together. MainPath and Trail are flat curves shared by the paving, the
// lamps beside it and IsWild, which keeps plants off both. Build lays the ground first and ends
// with the station. Angles are in degrees, with yaw 0 to the north and 90 to the east.
constexpr Vector3 Summit{0, 2, 8}, Middle{0, 0, 2}, City{-70, -26, -185};
constexpr float Rim = 24;

float Apart(Vector3 a, Vector3 b) {
  return (a - b).WithY(0).Length();
}

// Height depends on x and z alone, and any Y passed in is replaced. The hill is 2 high within 9 of
// Summit and gone at 24; the land is level to 29 from Middle, then sinks to the city's -26 at 115.
Vector3 OnGround(Vector3 at) {
  const float hill = Summit.Y * (1 - Math::SmoothStep(9, 24, Apart(at, Summit)));
  return at.WithY(hill + City.Y * Math::SmoothStep(29, 115, Apart(at, Middle)));
}

// One full sway of 1.1 to either side while z runs from -19.2 to 3.8. Y stays 0, so callers must
// put the result through OnGround.
Vector3 MainPath(float t) {
  return {Sin(t * 360) * 1.1f, 0, -19.2f + t * 23};
}

// Bends from z 7 to z 2 by t = .6, where x is 19.8, then runs due east, so it meets the fence
// exactly at yaw 90 from Middle, where RimFence leaves its gap.
Vector3 Trail(float t) {
  return {4.2f + t * 26, 0, 7 - 5 * Math::SmoothStep(0, .6f, t)};
}

// The two sines give -1 to 1, which becomes a blend of 0 to 1. Since the colour follows from
// position alone, neighbouring tiles agree along their shared edge and grass blades match the
// ground under them.
Paint GrassAt(Vector3 at) {
  const float patchy = Sin(at.X * 19 + Sin(at.Z * 23) * 70) * Sin(at.Z * 17 + 40);
  return Paint(0x68b45c).Mixed(0xa8d468, .5f + patchy * .5f);
}

void Meadow(Kit& kit) {
  constexpr float Tile = 1.5f;
  for (float z = -30; z < 34; z += Tile) {
    for (float x = -31.5f; x < 31; x += Tile) {
      // A tile is kept or dropped whole, by its centre, so the lawn ends in a ragged edge around
      // 30. The slope below starts at 28 and lies .12 lower, which fills the notches without
      // showing through the lawn.
      if (Apart({x + Tile / 2, 0, z + Tile / 2}, Middle) > 30) continue;
      const auto solid = kit.Solid();
      const auto tile = [&](float u, float v) { return OnGround({x + u * Tile, 0, z + v * Tile}); };
      for (Point& point : kit.Surface(1, 1, tile, {}, Patterns::Lawn()))
        point.Tint = GrassAt(point.Position).Tint;
    }
  }
  const auto backdrop = kit.Shown(Reach::Backdrop);
  const auto slope = [](float u, float v) {
    // Squaring v crowds the rows near the meadow: the first is 1.4 deep, the last 21. The outer
    // edge, at 118, is past the end of the descent and rests at -26.12, just above the plain at
    // -26.2.
    return OnGround(Middle + Toward(u * 360, 28 + v * v * 90)) - Vector3{0, .12, 0};
  };
  kit.Surface(32, 8, slope, 0x68a85c);
  kit.Lathe({0, City.Y - .2f, 0}, {{480, 0}, {240, 0}, {100, 0}}, 0x68a078, 24);
}

void Pave(Kit& kit, const Kit::Path& path, float width, float pieces) {
  const auto solid = kit.Solid();
  for (float i = 0; i < pieces; ++i) {
    const auto piece = [&](float u, float v) {
      const float t = (i + v) / pieces;
      // The direction comes from two points .01 apart, so a path is also asked for t slightly
      // above 1 and must not stand still anywhere.
      const Vector3 right = Vector3::Cross(Vector3::Up(), path(t + .01f) - path(t)).Normalized();
      // Each corner is dropped onto the ground by itself, so the paving follows the hill across
      // its width too; the extra .03 keeps it clear of the lawn.
      return OnGround(path(t) + right * (u - .5f) * width) + Vector3{0, .03, 0};
    };
    kit.Surface(2, 2, piece, 0xe8dcd0, Patterns::Flagstones());
  }
}

// Tests points .03 apart along both paths. The limits of 1.7 and 1.3 exceed half the paved widths,
// 1.3 and .85, by enough to cover the gaps between samples; widen them if Build paves wider.
bool IsWild(Vector3 at) {
  for (float t = 0; t <= 1; t += .03f) {
    if (Apart(at, MainPath(t)) < 1.7f || Apart(at, Trail(t)) < 1.3f) return false;
  }
  return Apart(at, Summit) > 5.3f && at.Z > -18;
}

void Wildflowers(Kit& kit) {
  for (int i = 0; i < 3000; ++i) {
    // The square root spreads points evenly over the disc: a roll of .25 lands at 13.5, half the
    // radius, which encloses a quarter of the area. Without it the flowers would crowd the middle.
    const Vector3 at = OnGround(Middle + Toward(kit.Roll(0, 360), 27 * std::sqrt(kit.Roll(0, 1))));
    if (!IsWild(at)) continue;
    // Depends on position, not on chance, so bluebells gather in patches. At x = 0, z = 10 the
    // product is -.5 and they grow; at z = 5 it is .97 and they don't.
    const bool isDrift = Sin(at.X * 24 + 90) * Sin(at.Z * 21) < -.12f;
    if (isDrift) {
      Tuft(kit, at, {1.05, .42}, White.Glowing(.3f), Greenery::Bluebells());
    } else if (i % 8 == 0) {
      Tuft(kit, at, {.8, .42}, White, Greenery::Flowers());
    } else {
      const auto near = kit.Shown(Reach::Near);
      Tuft(kit, at, {.5, kit.Roll(.25f, .42f)}, GrassAt(at).Lighter(.08f), Greenery::Blades());
    }
  }
}

void Telescope(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  kit.Post({}, .4f, 2.2f);
  for (const float leg : {60, 180, 300}) kit.Rod(Toward(leg, .5f), {0, 1.1, 0}, .035f, Wood);
  kit.Ball({0, 1.12, 0}, .11f, Iron);
  // From here on pieces share the tilt about a pivot 1.25 up. The second profile starts at radius
  // .13 and height .7, where the tube ends, so the two must change together.
  const auto aimed = kit.At({0, 1.25, 0}, 0, 55);
  kit.Post({0, -.5, 0}, .18f, 1.5f);
  kit.Lathe({}, {{0, -.7}, {.04, -.7}, {.04, -.5}, {.1, -.48}, {.13, .7}}, 0x4854a8, 10);
  kit.Lathe({}, {{.13, .7}, {.17, .7}, {.17, .95}, {0, .9}}, Gold.Glowing(.3f), 10);
}

void Orrery(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot);
  kit.Post({}, .75f, 4);
  kit.Lathe({}, {{.75, 0}, {.7, .25}, {.3, .4}, {.2, 1.3}, {.4, 1.5}, {0, 1.55}}, Stone, 14);
  const auto heart = kit.At({0, 3, 0});
  kit.Lamp({}, 0xffe0a8, 3, 9);
  // The name must match the one in Turning at the end of the file. The pedestal is made before
  // this line and so stays out of the turning part.
  const auto turning = kit.Part("orrery");
  PlumpStar(kit, {}, .55f, Gold.Glowing(1));
  for (int i = 0; i < 3; ++i) {
    // The rings tilt by 90, 52 and 14 degrees and shrink from 1.45 to 1.23 and 1.01, so they nest
    // without touching. The ball uses the same frame and radius, which puts it on its ring.
    const auto tilted = kit.At({}, i * 60, 90 - i * 38);
    const float radius = 1.45f - i * .22f;
    kit.Sweep([=](float t) { return Toward(t * 360, radius); }, .04f, Gold.Glowing(.6f), 28);
    kit.Ball(Toward(70 + i * 110, radius), .17f, Candy(i * 2).Glowing(1), 10);
  }
}

void StarTerrace(Kit& kit) {
  StoneRings(kit, Summit, 3.6f, {0xe8dcd0, 0x8c94d0, 0xe8dcd0});
  // Offsets below are from Summit with height 0. That fits because the ground is level within 9 of
  // it, and the farthest piece, the orrery, stands at 7.
  const auto here = kit.At(Summit);
  Decal(kit, {}, {7.4, 7.4}, White.Glowing(.5f), Signs::StarChart());
  Orrery(kit, {0, 0, 7});
  Telescope(kit, {-2.6, 0, 5.2}, -20);
  Telescope(kit, {3.2, 0, 4.6}, 15);
  for (const float yaw : {135, 230, 275}) Bench(kit, Toward(yaw, 5.6f), yaw + 180);
}

void StarTree(Kit& kit, Vector3 foot) {
  Tree(kit, foot, 2.3f);
  const auto here = kit.At(foot);
  // Steps of 137.5 degrees keep the stars from lining up in spokes, whatever their number.
  for (int i = 0; i < 26; ++i) {
    const auto hung =
        kit.At(Toward(i * 137.5f, kit.Roll(1.6f, 4)).WithY(kit.Roll(3.4f, 5.2f)), kit.Roll(0, 180));
    kit.Rod({}, {0, 2.2, 0}, .008f, Cream, 3);
    PlumpStar(kit, {}, kit.Roll(.16f, .28f), Candy(i).Lighter(.15f).Glowing(1));
    if (i % 4 == 0) kit.Lamp({}, 0xffe8b8, 1.8f, 7);
  }
}

void Camp(Kit& kit, Vector3 at) {
  // The tent stands on sloping ground but is built level, so its cloth, flap and flagpole start
  // below 0 to leave no gap on the downhill side.
  const auto here = kit.At(OnGround(at), 60);
  kit.Post({}, 1.5f, 2.7f);
  kit.Lathe({}, {{1.7, -.3}, {.8, 1.3}, {.06, 2.7}}, {0xffe8c0, .55f}, 8);
  kit.Triangle({.5, -.1, 1.6}, {-.5, -.1, 1.6}, {0, 1.5, .74}, {0xffb060, .9f});
  for (const float yaw : {0, 120, 240})
    kit.Rod({0, 2.4, 0}, Toward(yaw, .25f).WithY(3.2f), .025f, Wood, 4);
  kit.Rod({3.6, -.5, 1.6}, {3.6, 2.2, 1.6}, .035f, Wood);
  Garland(kit, {0, 2.7, 0}, {3.6, 2.2, 1.6}, .3f, Hanging::Flags, 9);
  kit.Lamp({0, 1, 2.4}, Warm, 2.4f, 6);
}

// Rails all round, but for the station and the trail.
void RimFence(Kit& kit) {
  for (float yaw = 2.5f; yaw < 360; yaw += 5) {
    const Vector3 from = OnGround(Middle + Toward(yaw, Rim)),
                  to = OnGround(Middle + Toward(yaw + 5, Rim));
    kit.Lathe(from, {{.07, -.2}, {.07, .95}, {0, 1.02}}, Wood, 5);
    // The post above is set before this skip, so the trail's gap keeps one on both sides. Steps of
    // 5 from 2.5 are exact in a float, which makes the comparison with 87.5 reliable. The second
    // test uses the middle of the span and opens 172.5 to 187.5 for the station.
    if (yaw == 87.5f || std::abs(yaw + 2.5f - 180) < 8) continue;
    for (const float height : {.4f, .8f})
      kit.Rod(from + Vector3{0, height, 0}, to + Vector3{0, height, 0}, .04f, Wood.Lighter(.2f), 4);
    Fence(kit, {from, to});
  }
  // Encloses the trail beyond the gap, out to x = 29 and back. The z values are the posts' own: 2
  // plus or minus 24 * sin(2.5), about 1.05.
  Fence(kit, {{Rim, 0, .95}, {29, 0, .95}, {29, 0, 3.05}, {Rim, 0, 3.05}});
  const auto arch = kit.At(OnGround({Rim, 0, 2}), 270);
  for (const float x : {-1.15f, 1.15f}) kit.Box({x, -.2, 0}, {.18, 3.3, .18}, DarkWood);
  Signboard(kit, {0, 2.45, .1}, 2.4f, DarkWood,
            Signs::Board("みなも広場へ", "TRAIL TO MINAMO PLAZA", Cream, 0x2c6c50));
  kit.Lamp({0, 2, 1}, Warm, 2, 5);
}

void Woods(Kit& kit) {
  for (float yaw = 0; yaw < 360; yaw += 5.5f) {
    // Keeps the view open towards the city, near yaw 201, and towards the peak, near yaw 0.
    // DeltaAngle is needed for the wrap: 350 counts as 10 away from 0.
    const bool isView =
        std::abs(Math::DeltaAngle(yaw, 205)) < 40 || std::abs(Math::DeltaAngle(yaw, 0)) < 22;
    if (isView || std::abs(yaw - 90) < 5) continue;
    Pine(kit, OnGround(Middle + Toward(yaw, kit.Roll(26, 29))), kit.Roll(1.1f, 1.9f));
    const auto backdrop = kit.Shown(Reach::Backdrop);
    Pine(kit, OnGround(Middle + Toward(yaw + 3, kit.Roll(32, 40))), kit.Roll(1.8f, 2.6f));
  }
  Pine(kit, OnGround({33, 0, 2}), 2);
  for (const Vector3 at : {Vector3{-5.6, 0, -3}, {7, 0, -8}, {-17, 0, 9}})
    CherryTree(kit, OnGround(at), 1.1f);
  for (int i = 0; i < 26; ++i) {
    const Vector3 at = OnGround(Middle + Toward(i * 137.5f, kit.Roll(19, 23)));
    if (!IsWild(at)) continue;
    kit.Post(at, .6f, 1);
    i % 3 ? Bush(kit, at + Vector3{0, .4, 0}, .8f, i % 2) : kit.Egg(at, {.9, .6, .7}, 0xb8b4c8, 6);
  }
}

void Distance(Kit& kit) {
  Peak(kit, {-30, City.Y, 380}, 230, 132);
  Balloon(kit, {-4, 34, 96}, Candy(0), Cream);
  Balloon(kit, {12, 40, 160}, Candy(2), Gold);
  Balloon(kit, {-70, 14, -60}, Candy(3), Cream);
  for (float yaw = -110; yaw < 150; yaw += 24) {
    // Leaves out yaw -14 and 10, where the mountains would crowd the peak.
    if (std::abs(yaw) < 20) continue;
    Mountain(kit, Toward(yaw, kit.Roll(270, 340)).WithY(City.Y), kit.Roll(100, 140),
             kit.Roll(42, 70), 0x3c8c78, 0x70a8b8);
  }
  for (int i = 0; i < 220; ++i) {
    // The square root gives the towers even spacing. Height falls with distance: the limit is
    // about 60 at the centre and 15 at the outermost, still above the minimum of 10.
    const float out = 7.6f * std::sqrt(i + .5f), width = kit.Roll(7, 11);
    FarTower(kit, City + Toward(i * 137.5f, out), {width, kit.Roll(10, 62 - out * .42f), width},
             Candy(i).Mixed(0xe4ecff, .75f), 20);
  }
  const auto turned = kit.At(City + Vector3{-55, 0, 75}, 225);
  BigWheel(kit, {}, 24);
}

void Build(Kit& kit) {
  Meadow(kit);
  Pave(kit, MainPath, 2.6f, 11);
  Pave(kit, Trail, 1.7f, 15);
  for (int i = 0; i < 6; ++i) {
    const float side = i % 2 ? 1 : -1;
    StarLamp(kit, OnGround(MainPath(.36f + i * .11f) + Vector3{side * 2.1f, 0, 0}), side * -90,
             i % 3 ? Gold : Paint(0x90d8ff));
    if (i % 2) StarLamp(kit, OnGround(Trail(i * .13f) + Vector3{0, 0, 1.3}), 180, Gold);
  }
  Wildflowers(kit);
  StarTerrace(kit);
  Observatory(kit, OnGround({7.5, 0, 17}), 215);
  StarTree(kit, OnGround({-8, 0, 14.5}));
  Camp(kit, {-14, 0, -1});
  Bench(kit, OnGround({-9.4, 0, -13}), 205);
  StarLamp(kit, OnGround({-11, 0, -12}), 115, Gold);
  RimFence(kit);
  Woods(kit);
  Distance(kit);
  // Needs no OnGround, as the land here is at height 0. The frame lasts to the end of Build, so
  // anything added after it would be placed relative to the station.
  const auto station = kit.At({0, 0, -19});
  RopewayStation(kit, Signs::Board("星見の丘駅", "ROPEWAY TO MINAMO PLAZA", 0x38409c, Cream),
                 {-20, -20, -110});
}

const Commission hill("places/hill", [](Work& work) {
  const std::string air = " shadowReach=36 fogDensity=0.0022";
  // The text opens with a line break, which ends the Environment line it is appended to. Day has
  // no fireflies and therefore adds its own.
  const std::string fireflies = R"(
object fireflies at=0,2.2,2
  ParticleSystem picture=glow isAdditive=true shape=box boxSize=36,2.5,36 emissionRate=26 prewarm=true startLifetime=5,8 startSpeed=0,0.1 startSize=0.05,0.09 startColor=#d8ff80,#ffe8a0 colorOverLifetime=#ffffff00,#ffffff,#ffffff00 flutter=0.4
)";
  MakePlace(work, {.Bundle = "Hill",
                   .Name = "hill",
                   .Build = Build,
                   .IsOpenAir = true,
                   .Day = "Environment mood=day" + air + "\n",
                   .Dusk = "Environment mood=dusk" + air + fireflies,
                   .Night =
                       "Environment mood=night skyClouds=0 skyStars=1 skyMilkyWay=1" + air + fireflies,
                   .Life = "object birds thing=street/birds.thing at=0,15,6\n",
                   .Sounds = {{"field/ropeway.ogg", {0, 2, -22}, 3, 14},
                              {"field/star_chimes.ogg", {-8, 5, 14.5}, 4, 14}},
                   .Turns = Place::Turning{"orrery", Vector3::Up(), 40}});
});

}  // namespace
}  // namespace Zorvan::Studio
