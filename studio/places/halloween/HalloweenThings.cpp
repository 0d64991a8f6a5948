/*
 * Makes the things that the square, the street and the gardens are furnished with: pumpkins,
 * ghosts, trees, hats, stones, candles, a cauldron and lamps. Most begin by moving the kit to the
 * foot and then, where a size is given, scaling it, so that the rest can be written at natural
 * size around the origin. Curved shapes are functions of u and v or of t, which the kit samples
 * with the given number of steps. Larger things are put together from smaller ones: a scarecrow
 * wears a Pumpkin and a WitchHat, and a GhostLine hangs up Ghosts.
 */
#include "studio/places/halloween/HalloweenThings.h"

#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/halloween/HalloweenPictures.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Patterns.h"

namespace Zorvan::Studio::Halloween {

using namespace Palette;

namespace {

// HalloweenSquare.cpp writes this .8 out for the second face and the vines of the great pumpkin,
// so change it there too.
constexpr float Squat = .8f;

// On a ball of radius 1 that is a little pressed; `turn` is 0 in front.
Vector3 OnPumpkin(float turn, float way, float radius) {
  // `way` climbs from 0 at the bottom to 1 at the top. With radius 1, way .5 is 1 out and .8 high,
  // and the top is at 1.6. A radius other than 1 changes the width in full but the height only by
  // half.
  const float out = std::pow(Sin(way * 180), .8f) * radius;
  return {Sin(turn) * out, Squat * (1 - Cos(way * 180)) * (1 + (radius - 1) * .5f),
          Cos(turn) * out};
}

// At its natural size, 1.
void PumpkinBody(Kit& kit, Paint paint, int ribs, int rows, int stemSides = 5) {
  // Two columns to a rib are the fewest that show it: one falls in the groove, where the sine is
  // 0, and the next on the crest, where it is 1.
  kit.Surface(
      ribs * 2, rows,
      [&](float u, float v) {
        const float groove = std::abs(Sin(u * 180 * ribs));
        // The ribs go from .9 to 1 out. At the very top the skin is pulled down by .12, which
        // makes the dent where the stem begins.
        return OnPumpkin(180 - u * 360, v, .9f + groove * .1f) - Vector3{0, v > .99f ? .12f : 0, 0};
      },
      paint);
  const auto stem = [](float t) { return Vector3{t * t * .26f, 1.42f + t * .42f, t * .05f}; };
  // stemSides / 2 is a whole number: the usual 5 sides give 2 steps, 3 give 1 and 8 give 4.
  kit.Sweep(
      stem, [](float t) { return .15f - t * .07f; }, 0x7c9448, stemSides / 2, stemSides);
}

}  // namespace

void PlainPumpkin(Kit& kit, Vector3 foot, float radius, Paint paint) {
  // The place must come before the scale, or the foot would be scaled as well.
  const auto here = kit.At(foot, kit.Roll(0, 360), kit.Roll(-7, 7));
  const auto scaled = kit.Scaled(radius);
  if (radius > .3f) kit.Post({}, .85f, 1.2f);
  // Up to .3 it gets fewer ribs, rows and stem sides and no post, since such pumpkins are small
  // and many.
  radius > .3f ? PumpkinBody(kit, paint, 6, 5) : PumpkinBody(kit, paint, 5, 4, 3);
}

void Pumpkin(Kit& kit, Vector3 foot, float radius, float yaw, int face) {
  const auto here = kit.At(foot, yaw);
  const auto scaled = kit.Scaled(radius);
  // Only a pumpkin as large as the one in the square gets the fine mesh and the strong lamp.
  const bool isGreat = radius > 1.5f;
  if (radius > .3f) kit.Post({}, .95f, 1.5f);
  PumpkinBody(kit, Orange.Glowing(.24f),
              isGreat        ? 12
              : radius > .3f ? 7
                             : 5,
              isGreat ? 10 : 5, isGreat ? 8 : 4);
  const auto cutOut = kit.Of(Finish::CutOut);
  kit.Surface(
      isGreat ? 12 : 5, isGreat ? 8 : 2,
      [](float u, float v) { return OnPumpkin(54 - u * 108, .25f + v * .5f, 1.025f); },
      White.Glowing(1), PumpkinFace(face));
  // Stands in front of the face and not inside. The last figure grows with the pumpkin: radius .48
  // gives 4.04.
  kit.Lamp({0, .9f, 1.7f}, Candle, isGreat ? 5 : 1.5f, isGreat ? 13 : 2.6f + radius * 3);
}

void PumpkinPile(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  // One roll decides the side for both little pumpkins, so they stay together next to the carved
  // one.
  const float side = kit.Roll.OneIn(2) ? 1 : -1;
  Pumpkin(kit, {}, kit.Roll(.36f, .46f), kit.Roll(-14, 14), kit.Roll.Below(Faces));
  PlainPumpkin(kit, {side * .62f, 0, -.08f}, kit.Roll(.22f, .29f), 0xf0a850);
  const auto near = kit.Shown(Reach::Near);
  PlainPumpkin(kit, {side * .5f, 0, .36f}, kit.Roll(.13f, .18f), 0xf4ecd8);
}

// Hangs down from `top`, which suits a line: the body reaches about .86 below it at size 1.
void Ghost(Kit& kit, Vector3 top, float size, float yaw) {
  const auto here = kit.At(top, yaw);
  const auto scaled = kit.Scaled(size);
  kit.Surface(
      10, 4,
      [](float u, float v) {
        const float turn = 180 - u * 360, drop = 1 - v;
        // Five waves around the hem. Ten columns put one on every crest and every trough, so
        // another number of columns would blur them.
        const float hem = drop * drop * (1 + .16f * Cos(turn * 5)) * .12f;
        // The square root rounds the head until drop is about .31; there the min stops it, and
        // below only the hem widens the sheet.
        const float out = std::sqrt(std::min(1.f, drop * 3.2f)) * .27f + hem;
        return Vector3{Sin(turn) * out, -drop * .86f - hem * .4f * Cos(turn * 5), Cos(turn) * out};
      },
      {0xf4f0ff, .62f});
  const auto cutOut = kit.Of(Finish::CutOut);
  kit.Surface(
      2, 1,
      [](float u, float v) {
        const float turn = 50 - u * 100;
        return Vector3{Sin(turn) * .31f, -.5f + v * .36f, Cos(turn) * .31f};
      },
      White.Glowing(.6f), GhostFace());
}

void GhostLine(Kit& kit, Vector3 from, Vector3 to, float sag, int count) {
  Garland(kit, from, to, sag, Hanging::Nothing);
  for (int i = 0; i < count; ++i) {
    // Things hang in the middle of equal parts, so none is at an end: with three, t is 1/6, 1/2
    // and 5/6. A count of 0 leaves the bare string.
    const float t = (i + .5f) / count;
    // Lowers the straight line by a parabola that is 0 at the ends and the full sag in the middle.
    // With sag .3, t 1/6 gives about .17.
    const Vector3 at = Vector3::Lerp(from, to, t) - Vector3{0, sag * 4 * t * (1 - t), 0};
    // Ghosts take the odd places. Lanterns take the even ones and change colour: orange at 0 and
    // 4, violet at 2 and 6.
    if (i % 2) {
      Ghost(kit, at, kit.Roll(.62f, .82f), (kit.Roll.OneIn(3) ? 0 : 180) + kit.Roll(-25, 25));
      kit.Lamp(at - Vector3{0, 1, 0}, 0xc8b8ff, .6f, 5);
    } else {
      PaperLantern(kit, at, i % 4 ? 0xa878ff : 0xff8838);
      kit.Lamp(at - Vector3{0, .9f, 0}, i % 4 ? Paint(0xb090ff) : Candle, .9f, 6);
    }
  }
}

void Maple(Kit& kit, Vector3 foot, float size) {
  const auto here = kit.At(foot, kit.Roll(0, 360));
  const auto scaled = kit.Scaled(size);
  constexpr Paint bark = 0x7c5c64;
  kit.Post({}, .24f, 3.2f);
  kit.Sweep(
      [](float t) {
        return Vector3{Sin(t * 200) * .16f, t * 3.2f - .1f, Sin(t * 120) * .1f};
      },
      [](float t) { return .27f - t * .17f; }, bark, 6, 7);
  for (int i = 0; i < 7; ++i) {
    const bool isLow = i < 5;
    const Vector3 fork{.1f, 1.5f + i * .12f, .05f};
    // Five low crowns stand 72 degrees apart; the last two, at 750 and 900 degrees, come out at 30
    // and 180 and fill the top.
    const Vector3 tip = Toward(i * (isLow ? 72 : 150), isLow ? 1.45f : .5f)
                            .WithY((isLow ? 3 : 4.1f) + kit.Roll(-.3f, .3f));
    if (isLow) {
      const auto fading = kit.Of(Finish::CutOut);
      kit.Sweep(
          [&](float t) {
            // The bough sags by up to .25 halfway but still ends exactly at the crown.
            return Vector3::Lerp(fork, tip, t) - Vector3{0, t * (1 - t), 0};
          },
          [](float t) { return .1f - t * .06f; }, bark, 3, 4);
    }
    kit.Foliage(tip, {1.2f, .85f, 1.2f}, {0xd84c34, .16f}, {0xffb848, .2f}, 22, Greenery::Leaves());
    if (isLow) {
      const auto near = kit.Shown(Reach::Near);
      kit.Ball(tip - Vector3{0, .95f, 0}, .07f, Bulb, 5);
    }
  }
  for (const float side : {-1.4f, 1.4f}) kit.Lamp({side, 1.9f, 0}, 0xffa060, 2, 6.5f);
}

void GnarledTree(Kit& kit, Vector3 foot, float size, float yaw) {
  const auto here = kit.At(foot, yaw);
  const auto scaled = kit.Scaled(size);
  constexpr Paint bark = 0x6c587c;
  kit.Post({}, .55f, 3.2f);
  const auto trunk = [](float t) {
    return Vector3{Sin(t * 260) * .3f, t * 3.1f - .1f, Sin(t * 150) * .2f};
  };
  kit.Sweep(
      trunk, [](float t) { return .42f - t * .25f; }, bark, 8, 8);
  for (int i = 0; i < 6; ++i) {
    const auto fading = kit.Of(Finish::CutOut);
    // Boughs leave the trunk from half its height to its tip, each shorter than the one below,
    // from 1.7 down to 1.
    const Vector3 fork = trunk(.5f + i * .1f);
    const Vector3 way = Toward(i * 137.5f + 20, 1.7f - i * .14f);
    const auto bough = [&](float t) {
      return fork + way * t +
             Vector3{Sin(t * 360 + i * 70) * .16f, t * t * 1.1f + Sin(t * 180) * .3f, 0};
    };
    kit.Sweep(
        bough, [](float t) { return .13f * (1 - t) + .015f; }, bark, 5, 4);
    // Holds until the end of this round of the loop, so the lantern and its lamp below are covered
    // by it as well as the twigs.
    const auto near = kit.Shown(Reach::Near);
    for (const float from : {.45f, .7f}) {
      const Vector3 knot = bough(from);
      // The two twigs of a bough turn to opposite sides, by 80 and -60 degrees.
      const Vector3 twig = Toward(i * 137.5f + (from < .5f ? 80 : -60), .55f).WithY(.45f);
      kit.Sweep(
          [&](float t) {
            return knot + twig * t + Vector3{0, Sin(t * 180) * .1f, 0};
          },
          [](float t) { return .05f * (1 - t) + .008f; }, bark, 2, 3);
    }
    // Only boughs 0, 2 and 4 carry a lantern; the first is orange, the others violet.
    if (i % 2) continue;
    const Vector3 hook = bough(.8f);
    kit.Rod(hook, hook - Vector3{0, .3f, 0}, .01f, Iron, 3);
    PaperLantern(kit, hook - Vector3{0, .3f, 0}, i ? 0xa878ff : 0xff8838, .8f);
    kit.Lamp(hook - Vector3{0, 1, 0}, i ? Paint(0xb898ff) : Candle, 1.5f, 5);
  }
  // A sleepy hollow.
  for (const float x : {-.14f, .14f})
    kit.Egg({x, 1.28f, .36f}, {.08f, .1f, .05f}, {0xffe070, 1}, 7);
}

void WitchHat(Kit& kit, Vector3 foot, float radius, float height, Vector2 bend, Paint cloth,
              Paint band) {
  const auto here = kit.At(foot);
  const auto crown = [&](float u, float v) {
    // The radius shrinks to 0 at v 1, so the top is one point whatever u is. High powers of v keep
    // the bend and the droop near the tip, which ends at .88 of the height.
    const float turn = 180 - u * 360, out = radius * (1 - v) * (1 - v * .25f);
    const float lean = std::pow(v, 2.2f);
    return Vector3{Sin(turn) * out + bend.X * lean, v * height - std::pow(v, 6.f) * height * .12f,
                   Cos(turn) * out + bend.Y * lean};
  };
  constexpr int bands = 3;
  // Eighteen patches, six around and three up, each with the whole picture of shingles. Sharing
  // `crown` makes them meet without a seam.
  for (int part = 0; part < 6; ++part) {
    for (int row = 0; row < bands; ++row) {
      kit.Surface(
          2, 2, [&](float u, float v) { return crown((part + u) / 6, (row + v) / bands); }, cloth,
          Shingles());
    }
  }
  kit.Surface(
      12, 2,
      [&](float u, float v) {
        // The brim begins at 1.32 of the radius and ends at .98, a little inside the crown, which
        // hides the joint.
        const float turn = 180 - u * 360, out = radius * (1.32f - v * .34f);
        return Vector3{Sin(turn) * out,
                       (1 - v) * (1 - v) * -.28f + .02f + .05f * Cos(turn * 3) * (1 - v),
                       Cos(turn) * out};
      },
      cloth.Darker(.12f));
  kit.Surface(
      12, 1,
      [&](float u, float v) {
        // The underside. The turn runs the other way from that of the brim, so that the surface
        // faces down.
        const float turn = u * 360 - 180, out = radius * (.3f + v * 1.02f);
        return Vector3{Sin(turn) * out, -.27f * v, Cos(turn) * out};
      },
      cloth.Darker(.45f));
  kit.Surface(
      12, 1,
      [&](float u, float v) {
        // The band follows the crown from .03 to .13 of its way and is pushed out by .05, so that
        // it lies over the shingles.
        const Vector3 at = crown(u, .03f + v * .1f);
        return at + Vector3{at.X, 0, at.Z}.Normalized() * .05f;
      },
      band.Glowing(.35f));
  PlumpStar(kit, crown(.5f, 1) + Vector3{0, .1f, 0}, radius * .1f, Gold.Glowing(1));
}

void Scarecrow(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw, 0, 4);
  kit.Post({}, .3f, 2.6f);
  kit.Block({0, 1.3f, 0}, {2.3f, .5f, .4f});
  kit.Rod({}, {0, 2, 0}, .06f, Wood);
  kit.Rod({-1, 1.45f, 0}, {1, 1.55f, 0}, .05f, Wood);
  kit.Lathe({0, .75f, 0}, {{.4f, 0}, {.3f, .5f}, {.22f, .85f}, {0, .9f}}, 0x5c6cc0, 9);
  for (const float side : {-1.f, 1.f}) {
    kit.Sweep(
        [&](float t) {
          return Vector3{side * (.1f + t * .72f), 1.5f, 0};
        },
        [](float t) { return .13f + t * .04f; }, 0x5c6cc0, 2, 7);
    for (int straw = 0; straw < 4; ++straw)
      kit.Rod({side * .82f, 1.5f, 0}, {side * 1.08f, 1.32f + straw * .1f, straw * .04f - .06f},
              .02f, 0xffdc80, 3);
  }
  kit.Lathe({0, 1.52f, 0}, {{.27f, 0}, {.3f, .06f}, {.24f, .14f}}, 0xe84c4c, 9);
  Pumpkin(kit, {0, 1.62f, 0}, .34f, 0, 3);
  // WitchHat has fixed measures of its own, such as the .28 drop of the brim, so the whole hat is
  // scaled instead of given a small radius. The foot is divided by the same .3 to cancel that, and
  // the hat sits 2.12 up, on the pumpkin's head.
  const auto hat = kit.Scaled(.3f);
  WitchHat(kit, Vector3{0, 2.12f, 0} / .3f, 1, 2, {.5f, 0}, 0xc89450, 0x6c4cb0);
}

void Headstone(Kit& kit, Vector3 foot, float yaw, int words) {
  const auto here = kit.At(foot, yaw, kit.Roll(-6, 3), kit.Roll(-7, 7));
  const Paint stone = Paint(0xb0acc8).Mixed(0x94a8b0, kit.Roll(0, 1));
  kit.Block({}, {.9f, 1, .4f});
  kit.Box({0, -.05f, 0}, {.95f, .16f, .4f}, stone.Darker(.15f));
  const auto face = [&](float z) {
    kit.Surface(
        8, 1,
        [&](float u, float v) {
          const float x = (.5f - u) * .76f;
          // The top is a half circle of radius .38 around height .68. At the edges rounding can
          // take the difference just below 0, whose root would not be a number, hence the max.
          const float top = .68f + std::sqrt(std::max(0.f, .38f * .38f - x * x));
          // The back runs through x the other way, so that it faces backwards.
          return Vector3{z > 0 ? x : -x, .1f + v * (top - .1f), z};
        },
        stone);
  };
  face(.1f);
  face(-.1f);
  kit.Surface(
      10, 1,
      [&](float u, float v) {
        // Closes the round top between the two faces, along the same half circle; the thin boxes
        // below close the straight sides.
        const float turn = 90 - u * 180;
        return Vector3{Sin(turn) * .38f, .68f + Cos(turn) * .38f, .1f - v * .2f};
      },
      stone.Lighter(.12f));
  for (const float side : {-1.f, 1.f})
    kit.Box({side * .37f, .08f, 0}, {.022f, .62f, .2f}, stone.Darker(.1f));
  const auto cutOut = kit.Of(Finish::CutOut);
  // .008 in front of the stone, so that the words do not sink into it.
  kit.Panel({0, .26f, .108f}, {.68f, .68f}, White, Epitaph(words));
}

void CandleGroup(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot, kit.Roll(0, 360));
  for (int i = 0; i < 3; ++i) {
    const Vector3 at = Toward(i * 120, .13f);
    // The candles are .14, .23 and .32 high.
    const float height = .14f + i * .09f;
    kit.Lathe(at, {{.07f, 0}, {.05f, .03f}, {.045f, height}, {0, height}}, {0xfff0dc, .35f}, 7);
    // The flame's half height is .055, so raising it by as much sets it right on the wax.
    kit.Egg(at + Vector3{0, height + .055f, 0}, {.022f, .055f, .022f}, Bulb, 5);
  }
  kit.Lamp({0, .6f, 0}, Candle, 1.3f, 3);
}

void Cauldron(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot);
  kit.Post({}, .75f, 1.2f);
  for (int log = 0; log < 5; ++log) {
    const Vector3 out = Toward(log * 72, .6f);
    kit.Rod(out.WithY(.06f), Vector3{0, .2f, 0}, .07f, Wood.Darker(.2f));
  }
  for (int flame = 0; flame < 6; ++flame)
    kit.Egg(Toward(flame * 60 + 30, .3f).WithY(.2f), {.08f, .2f, .08f}, {0xff9030, 1}, 5);
  // The last two points lead back inside, which gives the rim its thickness. The inner wall ends
  // .7 above the base, at .98, where the brew begins.
  kit.Lathe({0, .28f, 0},
            {{0, 0},
             {.35f, .04f},
             {.6f, .25f},
             {.64f, .5f},
             {.52f, .74f},
             {.6f, .82f},
             {.5f, .84f},
             {.46f, .7f}},
            0x54507c, 14);
  kit.Lathe({0, .98f, 0}, {{.5f, 0}, {.2f, .03f}, {0, .03f}}, {0x88f060, .85f}, 14);
  // The bubbles spiral outwards from .1 to .375, inside the brew's radius of .5, in three sizes
  // from .05 to .1.
  for (int bubble = 0; bubble < 6; ++bubble)
    kit.Ball(Toward(bubble * 137.5f, .1f + bubble * .055f).WithY(1), .05f + bubble % 3 * .025f,
             {0xc0ff90, .9f}, 6);
  kit.Lamp({0, 1.7f, 0}, 0x98f070, 2.6f, 5);
  kit.Lamp({0, .4f, 1}, 0xff9040, 1.8f, 3.5f);
}

void CrookedLamp(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  kit.Post({}, .14f, 3.7f);
  const auto pole = [](float t) {
    // 0 up to t .7, then rising to 1. Squared, it lets the bend start gently, and the tip ends 3.2
    // high and .75 forward.
    const float bow = std::max(0.f, t - .7f) / .3f;
    return Vector3{Sin(t * 300) * .08f, t * 3.7f - bow * bow * .5f, bow * bow * .75f};
  };
  kit.Lathe({}, {{.2f, 0}, {.16f, .16f}, {.08f, .3f}}, Iron, 7);
  kit.Sweep(
      pole, [](float t) { return .065f - t * .03f; }, Iron, 10, 5);
  const Vector3 hook = pole(1);
  kit.Rod(hook, hook - Vector3{0, .16f, 0}, .012f, Iron, 3);
  // The lantern is .78 tall and its foot is .92 under the hook, so the .16 rod just enters the
  // cap. Change the three together.
  const auto hanging = kit.At(hook - Vector3{0, .92f, 0});
  kit.Lathe({}, {{0, 0}, {.17f, .02f}, {.18f, .07f}}, Iron, 6);
  kit.Lathe({}, {{.15f, .07f}, {.2f, .5f}}, {0xffb850, 1}, 6);
  kit.Lathe({}, {{.27f, .49f}, {.2f, .56f}, {.05f, .72f}, {0, .78f}}, Iron, 6);
  kit.Lamp({0, -.3f, 0}, Candle, 3.2f, 8);
}

}  // namespace Zorvan::Studio::Halloween
