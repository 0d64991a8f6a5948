// Under a glass dome it is always night. A moon hangs over a lotus pond; four beds of jungle leave
// room for the door in the south, two tea terraces, and a wisteria arbour in the north.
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
#include "studio/places/pictures/Windows.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// Four beds of 56 degrees take 224 of the circle and leave four gaps of 34. Such a gap is about
// 4.4 wide at the beds' front and 8.8 at the wall.
constexpr float Radius = 15, BedsFrom = 7.5f, BedArc = 56;
constexpr Paint Moonlight = 0xd8ecff;

Picture Craters() {
  return {"craters", 6, 3, [](Brush& brush) {
            brush.Ground(0xffeca8);
            for (int i = 0; i < 46; ++i) {
              // The first 8 craters are large and faint, the other 38 small and strong.
              const float radius = i < 8 ? brush.Roll(26, 42) : brush.Roll(5, 15);
              // Keeping a whole radius from the left and right edges stops craters from being cut
              // where the picture meets itself round the moon. The limits on y keep their centres
              // away from the poles, where the picture is pinched.
              const float x = brush.Roll(radius, 600 - radius), y = brush.Roll(55, 245);
              brush.Dot(x, y, radius, Paint(0xd8b070).Faded(i < 8 ? .45f : .8f));
              // A lighter dot, shifted by 1.5, leaves a darker rim on one side of each small
              // crater.
              if (i >= 8) brush.Dot(x + 1.5f, y + 1.5f, radius * .75f, 0xf8e4ac);
            }
          }};
}

// Heights here count from the moon's middle at 5.3. The rod starts at 1.7, just inside the ball's
// top at 1.75, so no gap shows.
void Moon(Kit& kit) {
  const auto here = kit.At({0, 5.3, 0});
  kit.Rod({0, 1.7, 0}, {0, 10.5, 0}, .02f, Gold, 4);
  kit.Lamp({0, -2, 0}, 0xfff0c8, 2.2f, 13);
  for (int i = 0; i < 16; ++i) {
    const auto hung = kit.At(Toward(i * 137.5f, kit.Roll(2.6f, 6.5f)).WithY(kit.Roll(-.8f, 2.6f)),
                             kit.Roll(-40, 40));
    // Subtracting the star's own height ends all threads at 14.2 above the floor. A star at 6.3
    // gets a thread of 7.9.
    kit.Rod({}, {0, 14.2f - kit.Here().Position.Y, 0}, .006f, Gold, 3);
    PlumpStar(kit, {}, kit.Roll(.14f, .26f), Bulb);
  }
  // What follows belongs to the part "moon", which the commission's Turns names. The ball is made
  // last because a rod or star made after this would turn with it.
  const auto turning = kit.Part("moon");
  kit.Egg({}, Vector3::One() * 1.75f, White.Glowing(.94f), 28, Craters());
}

// Five pale inner petals lean 22 degrees and six darker outer ones 58, so the flower opens
// outwards. Steps of 137.5 degrees keep petals from lying straight behind each other.
void Lotus(Kit& kit, Vector3 at, Paint petal) {
  for (int i = 0; i < 11; ++i) {
    const auto turned = kit.At(at, i * 137.5f, i < 5 ? 22 : 58);
    kit.Egg({0, .13, 0}, {.06, .14, .025}, petal.Lighter(i < 5 ? .4f : 0), 4);
  }
  kit.Lamp(at + Vector3{0, .5, 0}, petal, .8f, 2.2f);
}

void Pond(Kit& kit) {
  // The post has the rim's outer radius but is .9 high, well above the stone's .32.
  kit.Post({}, 3.4f, .9f);
  kit.Lathe({}, {{3.4, 0}, {3.4, .24}, {3.3, .32}, {3.05, .32}, {3, .1}}, Stone, 36);
  for (int i = 0; i < 20; ++i) {
    // The square root spaces the leaves evenly. The outermost lies at about 2.61 and is at most
    // .38 in radius, so it stays within the rim. Each leaf is .001 higher than the last, so
    // overlapping ones don't share a plane.
    const Vector3 at =
        Toward(i * 137.5f, .9f + 1.75f * std::sqrt(i / 20.f)).WithY(.215f + i * .001f);
    const auto turned = kit.At(at, kit.Roll(0, 360));
    // Sweeping 330 of 360 degrees leaves the notch of a lily leaf, and the edge is .02 above the
    // middle.
    kit.Lathe({}, {{kit.Roll(.22f, .38f), .02}, {0, 0}},
              Paint(0x58b870, .3f).Lighter(kit.Roll(0, .2f)), 9, 330);
    // Every third leaf carries a flower, seven in all, placed in the leaf's own frame.
    if (i % 3 == 0) Lotus(kit, {}, {0xffa0d0, .94f});
  }
  // The water finish lasts until the function ends, so leaves and flowers have to be made before
  // it.
  const auto water = kit.Of(Finish::Water);
  // At height .2 the rim's inner face is about 3.02 out. Reaching to 3.1 tucks the water's edge
  // into the stone.
  kit.Lathe({0, .2, 0}, {{3.1, 0}, {1.5, 0}, {0, 0}}, {0x3888c8, .4f}, 24);
}

// Bells that shine, on bowed stalks.
void MoonBells(Kit& kit, Vector3 root, Paint light) {
  for (int i = 0; i < 3; ++i) {
    // A random turn of up to 80 within steps of 120 keeps the stalks at least 40 degrees apart.
    const auto turned = kit.At(root, kit.Roll(0, 80) + i * 120);
    const auto scaled = kit.Scaled(kit.Roll(.7f, 1.35f));
    // The stalk is highest, 1.1, at t = .72, where the sine's angle is 90. At t = 1 it has sunk to
    // about .9 and leans out by .5, and there the bell hangs.
    const auto stalk = [](float t) { return Vector3{0, Sin(t * 125) * 1.1f, t * t * .5f}; };
    kit.Sweep(stalk, .014f, 0x68c078, 5, 3);
    const auto fading = kit.Of(Finish::CutOut);
    kit.Lathe(stalk(1), {{0, -.12}, {.13, -.2}, {.085, -.13}, {.07, -.03}, {0, .01}},
              light.Glowing(1), 6);
  }
  kit.Lamp(root + Vector3{0, 1.1, 0}, light, 1.8f, 4.5f);
}

// It lies around +z.
void Bed(Kit& kit) {
  // From the thicket on the leaves stand higher than the camera.
  constexpr float Soil = .3f, Thicket = BedsFrom + 1.2f;
  // The bed spans 28 degrees to each side of +z; Build turns it into place. The soil at .3 starts
  // behind a kerb that is .25 wide and .4 high.
  kit.Lathe({}, {{Radius, Soil}, {11, Soil}, {BedsFrom + .25f, Soil}}, 0x3c7858, 8, BedArc);
  kit.Lathe({}, {{BedsFrom + .25f, Soil}, {BedsFrom + .25f, .4}, {BedsFrom, .4}, {BedsFrom, 0}},
            Stone, 8, BedArc);
  {
    const auto unseen = kit.Unseen();
    // The unseen shape has two steps: up to 1 from the bed's front, and up to 4 from the thicket
    // at 8.7.
    kit.Lathe({}, {{Radius, 1}, {BedsFrom, 1}, {BedsFrom, 0}}, {}, 8, BedArc);
    kit.Lathe({}, {{Radius, 4}, {Thicket, 4}, {Thicket, 1}}, {}, 8, BedArc);
  }
  for (const float side : {-1, 1}) {
    const auto edge = kit.At({}, side * BedArc / 2);
    // At .41 the side kerbs stand a little above the front one's .4, so the tops don't coincide at
    // the corners. The two blocks below repeat the bed's unseen steps along its sides.
    kit.Box({0, 0, (BedsFrom + Radius) / 2}, {.25, .41, Radius - BedsFrom}, Stone);
    kit.Block({0, 0, (BedsFrom + Radius) / 2}, {.25, 1, Radius - BedsFrom});
    kit.Block({0, 1, (Thicket + Radius) / 2}, {.25, 3, Radius - Thicket});
    Palm(kit, Toward(side * -11, 10.5f + side).WithY(Soil), 1.3f + side * .25f);
    for (const float out : {9.f, 12.f})
      MoonBells(kit, Toward(side * -3, out).WithY(Soil), out < 10 ? 0x88e0ff : 0xd8a8ff);
  }
  Tree(kit, {0, Soil, 12.6}, 1.2f);
  MoonBells(kit, {0, Soil, 8.4}, 0xffd8a0);
  for (int i = 0; i < 44; ++i) {
    // i % 4 picks one of four rows, starting at 8.2, 9.9, 11.6 and 13.3. The angle runs from -24.5
    // to 24.5 degrees, so roots keep 3.5 degrees from the bed's sides.
    const float out = 8.2f + i % 4 * 1.7f + kit.Roll(0, .5f);
    const Vector3 root = Toward((i / 43.f - .5f) * (BedArc - 7), out).WithY(Soil);
    const Paint green = Paint(0x40a878).Mixed(0x98d868, kit.Roll(0, 1));
    // Bushes and flowers fall on multiples of 4, which are all in the front row.
    if (i % 8 == 0) {
      Bush(kit, root + Vector3{0, .3, 0}, .55f, true);
    } else if (i % 4 == 0) {
      Tuft(kit, root, {1.1, .6}, White.Glowing(.4f), Greenery::Flowers());
    } else {
      // The factor grows by row, 1.55, 2.4 and 3.25, so taller plants stand behind lower ones.
      Rosette(kit, root, kit.Roll(.9f, 1.3f) * (i % 4 * .85f + .7f), green.Glowing(.2f), 8,
              kit.Roll.OneIn(2) ? Greenery::Frond() : Greenery::BroadLeaf());
    }
  }
  Bench(kit, {0, 0, BedsFrom - .5f}, 180);
}

void Arbour(Kit& kit) {
  for (float z = 8; z < 14; z += 1.7f) {
    // The hoop runs from x = 2.4 to -2.4 and peaks at 3.8. Both ends are at 2.3, where the upright
    // rods stop.
    const auto hoop = [z](float t) {
      return Vector3{Cos(t * 180) * 2.4f, 2.3f + Sin(t * 180) * 1.5f, z};
    };
    kit.Sweep(hoop, .05f, White, 10, 4);
    for (const float x : {-2.4f, 2.4f}) {
      const auto solid = kit.Solid();
      kit.Rod({x, 0, z}, {x, 2.3, z}, .06f, White);
    }
    for (float t = .06f; t < 1; t += .11f) {
      kit.Foliage(hoop(t), {.4, .15, .6}, 0x3c9870, 0x98d868, 5, Greenery::Leaves());
      const float length = kit.Roll(.8f, 1.3f);
      // The tuft is placed by its lower end, so taking off its length keeps all tops .1 below the
      // hoop. The shift along z fills part of the 1.7 between hoops.
      Tuft(kit, hoop(t) + Vector3{0, -length - .1f, kit.Roll(-.6f, .6f)}, {.85, length},
           Paint(0xb088f8, .75f).Lighter(kit.Roll(0, .5f)), Greenery::Strands());
    }
    kit.Lamp({0, 2, z}, 0xd0a8ff, 1.6f, 5);
  }
  Bench(kit, {0, 0, 13.4}, 180);
}

void TeaTerrace(Kit& kit) {
  for (const Vector3 at : {Vector3{-1.7, 0, 10.2}, {1.7, 0, 12.4}}) {
    CafeTable(kit, at, Violet);
    kit.Ball(at + Vector3{0, .76, 0}, .09f, Bulb);
    kit.Lamp(at + Vector3{0, 1.3, 0}, Warm, 2.2f, 5);
  }
  for (const float z : {9.f, 12.f})
    Garland(kit, {-4.6, 4, z}, {4.6, 4, z + 1}, .8f, Hanging::Bulbs, 14);
  PottedPalm(kit, {-2, 0, 13.8}, 1.3f);
}

// Ivy climbs each post of the wall, and baskets hang between them.
void Creepers(Kit& kit) {
  for (float yaw = 9; yaw < 360; yaw += 18) {
    // Turning by yaw + 180 makes +z point to the middle of the dome, so the positive z below
    // brings things in from the wall.
    const auto post = kit.At(Toward(yaw, Radius - .35f), yaw + 180);
    kit.Foliage({0, 4.9, 0}, {1.3, .4, .3}, {0x3c9870, .25f}, {0x98d868, .25f}, 12,
                Greenery::Leaves());
    for (const float x : {-.8f, 0.f, .8f}) {
      const float length = kit.Roll(1.8f, 3.6f);
      Tuft(kit, {x, 4.8f - length, .1}, {.9, length}, {0x68c078, .3f}, Greenery::Strands());
    }
    HangingBasket(kit, {0, 11.6, 3.2}, kit.Roll(6, 7.4f));
  }
}

void Door(Kit& kit) {
  {
    const auto solid = kit.Solid();
    kit.Box({}, {4.4, 4.8, .5}, White.Glowing(.25f));
  }
  Signboard(kit, {0, 3.6, .3}, 3.4f, Gold,
            Signs::Board("月の温室", "MOON CONSERVATORY", 0x1f8a7d, Cream));
  for (const float side : {-1, 1}) {
    // On the other side stands the mirror.
    if (side < 0) PottedPalm(kit, {side * 2.8f, 0, .8}, 1.4f);
    Bollard(kit, {side * 2.4f, 0, 4});
    // The left mark is made first and becomes fragment_1, the right one fragment_2; the
    // commission's life text relies on those names.
    kit.Mark("fragment", {side * 1.9f, 0, 8.1});
    kit.Post({side * 1.9f, 0, 8.1}, .45f, 1.5f);
    const auto cutOut = kit.Of(Finish::CutOut);
    // Two leaves, each 1.6 wide, meet at x = 0. They lie at .28, just before the box's front at
    // .25.
    kit.Panel({side * .8f, 0, .28}, {1.6, 3.3}, Backlit, Windows::Arched());
  }
}

void Build(Kit& kit) {
  Floor(kit, {-16, -16}, {16, 16}, 0, 0x98c4c4, Patterns::Chequers());
  StoneRings(kit, {}, 3.3f, {0x68b0b0, Stone, Stone, 0x9890d0});
  GlassDome(kit, {}, Radius, 5, true);
  kit.Lathe({}, {{Radius, .7}, {Radius - .4f, .7}, {Radius - .4f, 0}}, Stone, 40);
  {
    const auto unseen = kit.Unseen();
    // The visible stone ends at .7; this unseen wall continues to 9 along the same inner face.
    kit.Lathe({}, {{Radius - .4f, 9}, {Radius - .4f, 0}}, {}, 40);
  }
  Creepers(kit);
  Moon(kit);
  Pond(kit);
  // Frames add up: each quarter turn first fills its gap, then a further 45 degrees leads to the
  // bed. The gap's contents must come before that second turn. At 180 the gap stays open for the
  // door.
  for (float yaw = 0; yaw < 360; yaw += 90) {
    const auto turned = kit.At({}, yaw);
    if (yaw == 0) Arbour(kit);
    if (yaw == 90 || yaw == 270) TeaTerrace(kit);
    const auto between = kit.At({}, 45);
    Bed(kit);
    kit.Lamp({0, 5, 7}, Moonlight, 1.5f, 9);
    kit.Lamp({0, 4, 11}, 0xa0ffd8, 2, 6);
  }
  {
    const auto south = kit.At({0, 0, .7f - Radius});
    Door(kit);
  }
  Skyline(kit, {}, {0});
  // This holds to the end of the function, so only the outer ground and the pines are made under
  // it.
  const auto garden = kit.Shown(Reach::Backdrop);
  // The ground lies .05 below the floor, which overlaps it, so the two don't share a plane.
  kit.Lathe({0, -.05, 0}, {{60, 0}, {15, 0}}, 0x4c8c60, 20);
  for (float yaw = 0; yaw < 360; yaw += 9)
    Pine(kit, Toward(yaw, kit.Roll(20, 27)), kit.Roll(1.4f, 2));
}

const Commission conservatory("places/conservatory", [](Work& work) {
  MakePlace(work, {.Bundle = "Conservatory",
                   .Name = "conservatory",
                   .Build = Build,
                   .Day = "Environment mood=night skyLight=0.16,0.22,0.38 skyClouds=0 skyStars=1 "
                          "skyMoon=0 shadowReach=0\n",
                   .Effects = R"(object pollen at=0,2,0
  ParticleSystem picture=glow isAdditive=true shape=box boxSize=22,4,22 emissionRate=20 prewarm=true startLifetime=5,8 startSpeed=0,0.12 startSize=0.07,0.14 startColor=#a0f0ff,#ffe8b0 colorOverLifetime=#ffffff00,#ffffff,#ffffff00 flutter=0.3
)",
                   .Life = R"(object mirror thing=effect/wall_mirror.thing at=2.9,1.3,-13.7 turn=0,-12,0
node fragment_1
  object light thing=effect/fragment_light.thing
node fragment_2
  object light thing=effect/fragment_light.thing
)",
                   .Sounds = {{"field/pond.ogg", {0, .3, 0}, 3.5, 13}},
                   .Turns = Place::Turning{"moon", Vector3::Up(), 90},
                   .BakeReach = 3});
});

}  // namespace
}  // namespace Zorvan::Studio
