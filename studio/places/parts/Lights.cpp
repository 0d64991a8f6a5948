/*
 * Builds lamps, garlands and glowing ornaments. What shines to the eye is a glowing shape, while
 * the light cast around it comes from a separate kit lamp, so the two must be moved together.
 * Garland computes the line and hands each point and direction to Hang, which picks the thing;
 * stars there and on the crook share one plump shape.
 */
#include "studio/places/parts/Lights.h"

#include "studio/places/Palette.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {

using namespace Palette;

namespace {

// Like a leaf, what hangs at the height of the camera fades right before it.
Kit::Scope Airy(Kit& kit) { return kit.Of(Finish::CutOut); }

// The length of `along` matters for flags, as it is half their width; stars use only its
// direction. `Nothing` matches no branch and adds nothing.
void Hang(Kit& kit, Vector3 at, Vector3 along, Hanging what, int index) {
  constexpr Paint paper[] = {0xf85838, 0xffd088, 0xff88a0, 0xffd088};
  if (what == Hanging::Lanterns) PaperLantern(kit, at, paper[index % 4], .75f);
  if (what == Hanging::Bulbs) kit.Egg(at - Vector3{0, .08, 0}, {.05, .06, .05}, {0xffd078, 1}, 6);
  if (what == Hanging::Stars) {
    const auto turned = kit.At(at, YawAlong({}, along));
    const auto airy = Airy(kit);
    PlumpStar(kit, {0, -.14, 0}, .14f, Candy(index).Lighter(.15f).Glowing(1));
  }
  if (what == Hanging::Flags) {
    const auto cloth = kit.Of(Finish::CutOut);
    kit.Triangle(at - along, at + along, at - Vector3{0, .42, 0}, Candy(index).Glowing(.3f));
  }
}

}  // namespace

void PaperLantern(Kit& kit, Vector3 top, Paint colour, float size) {
  const auto airy = Airy(kit);
  kit.Egg(top - Vector3{0, .27f * size, 0}, Vector3{.2, .27, .2} * size, colour.Glowing(1),
          size > 1 ? 12 : 8, Signs::Lantern());
}

void Garland(Kit& kit, Vector3 from, Vector3 to, float sag, Hanging what, int count) {
  const auto line = [&](float t) {
    // 4t(1 - t) is 1 halfway, so `sag` is the drop there in full; at both ends it is 0.
    return Vector3::Lerp(from, to, t) - Vector3{0, sag * 4 * t * (1 - t), 0};
  };
  kit.Sweep(line, .013f, Iron, 8, 3);
  for (int i = 0; i < count; ++i) {
    // Half steps keep things off the ends: four hang at .125, .375, .625 and .875. With a count of
    // 0 the loop never runs, so nothing is divided by it.
    const float t = (i + .5f) / count;
    Hang(kit, line(t), (line(t + .01f) - line(t)).Normalized() * .17f, what, i);
    // One lamp serves three things, from the second on: nine bulbs get lamps at 1, 4 and 7, and a
    // single one gets none.
    if (what != Hanging::Flags && i % 3 == 1) kit.Lamp(line(t) - Vector3{0, .7, 0}, Warm, .5f, 7);
  }
}

void StreetLamp(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  kit.Post({}, .14f, 4);
  kit.Lathe({}, {{.17, 0}, {.13, .15}, {.1, .8}, {.055, .9}, {.045, 4.3}, {0, 4.6}}, Iron, 7);
  kit.Rod({-.55, 4.1, 0}, {.55, 4.1, 0}, .03f, Iron, 4);
  for (const float x : {-.55f, .55f}) {
    kit.Ball({x, 3.78, 0}, .2f, Bulb);
    kit.Lathe({x, 3.86, 0}, {{0, 0}, {.3, 0}, {.08, .16}, {0, .28}}, Iron, 8);
  }
  // Two panels back to back, each .004 out from the shared plane, so that they don't coincide.
  for (const float side : {0, 180}) {
    const auto face = kit.At({.31, 2.3, 0}, side);
    kit.Panel({0, 0, .004}, {.48, 1}, White.Glowing(.3f), Signs::Banner());
  }
  kit.Lamp({0, 3.3, .3}, Warm, 3.4f, 8.5f);
}

void Bollard(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot);
  kit.Post({}, .1f, .9f);
  kit.Lathe({}, {{.1, 0}, {.07, .55}, {.12, .6}, {0, .6}}, Iron, 8);
  kit.Ball({0, .7, 0}, .13f, Bulb, 10);
  kit.Lamp({0, 1.2, 0}, Warm, 2.2f, 5.5f);
}

void LanternPost(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot);
  kit.Post({}, .14f, 2.8f);
  kit.Box({}, {.3, .25, .3}, Stone);
  kit.Box({}, {.13, 2.1, .13}, DarkWood);
  const auto turned = kit.At({0, 2.1, 0}, 45);
  const auto airy = Airy(kit);
  kit.Lathe({}, {{0, 0}, {.24, 0}, {.24, .05}}, DarkWood, 4);
  kit.Lathe({}, {{.2, .05}, {.27, .46}}, Bulb, 4);
  kit.Lathe({}, {{0, .46}, {.46, .44}, {.14, .62}, {0, .74}}, Slate, 4);
  kit.Lamp({0, .2, 0}, Warm, 2.8f, 6.5f);
}

void StarLamp(Kit& kit, Vector3 foot, float yaw, Paint colour) {
  const auto here = kit.At(foot, yaw);
  constexpr float Height = 3;
  kit.Post({}, .1f, Height);
  kit.Lathe({}, {{.12, -.2}, {.1, .12}, {.04, .3}, {.035, Height}}, Iron, 6);
  kit.Sweep(
      [](float t) {
        // Half a circle of radius .32 and 10 degrees more, so the tip bends down to about 2.94 at
        // z .63. The star's upper point reaches 2.98 there and meets it.
        return Vector3{0, Height + Sin(t * 190) * .32f, (1 - Cos(t * 190)) * .32f};
      },
      .03f, Iron, 7, 4);
  kit.Lamp({0, 1.75, .63}, colour, 3, 6.5f);
  const auto turned = kit.At({0, Height - .27f, .63}, 90);
  const auto airy = Airy(kit);
  PlumpStar(kit, {}, .25f, colour.Glowing(1));
}

void Crescent(Kit& kit, Vector3 center, float radius, Paint paint) {
  const auto thickness = [=](float t) { return radius * (.004f + .27f * Sin(t * 180)); };
  const auto spine = [=](float t) {
    // The spine runs from 95 degrees through 0 to -155 and is thickest at -30. Drawing it in by
    // its own thickness keeps the outer edge on the full radius while the horns thin out.
    const float turn = 145 - t * 250;
    return center + Vector3{Cos(turn - 50), Sin(turn - 50), 0} * (radius - thickness(t));
  };
  kit.Sweep(spine, thickness, paint, 22, 10);
}

void LightBeam(Kit& kit, float length, Paint colour) {
  constexpr int Columns = 6, Sheets = 4;
  const auto light = kit.Of(Finish::Light);
  const float top = kit.Here().Position.Y;
  for (int sheet = 0; sheet < Sheets; ++sheet) {
    const auto at = [=](float u, float v) {
      return Toward(sheet * 180.f / Sheets, (2 * u - 1) * (.2f + .9f * v)).WithY(-v * length);
    };
    int index = 0;
    for (Point& point : kit.Surface(Columns, 2, at, colour)) {
      // Relies on points coming row by row, seven in each: indices 0, 3 and 6 give -1, 0 and 1.
      // The strength is thus 0 at a sheet's sides, and also from .6 above height 0 downwards. The
      // kit must stand above 0, as `top` divides.
      const float aside = index++ % (Columns + 1) * 2.f / Columns - 1;
      const float high = std::max(0.f, point.Position.Y - .6f) / top;
      const float strength = .2f * high * (1 - aside * aside) * (1 - aside * aside);
      point.Tint = Color::Lerp(Color::Black(), colour.Tint, strength);
    }
  }
}

void PlumpStar(Kit& kit, Vector3 center, float radius, Paint paint) {
  const auto corner = [&](int i) {
    // Even corners are points and odd ones notches. Corner 10 falls on corner 0 and closes the
    // star.
    return center + Vector3{Sin(i * 36), Cos(i * 36), 0} * radius * (i % 2 ? .52f : 1);
  };
  const Vector3 bulge{0, 0, radius * .32f};
  for (int i = 0; i < 10; ++i) {
    const Paint facet = paint.Darker(i % 2 * .1f);
    kit.Triangle(corner(i), corner(i + 1), center + bulge, facet);
    // The back takes its corners in the opposite order, so that it faces the other way.
    kit.Triangle(corner(i + 1), corner(i), center - bulge, facet);
  }
}

}  // namespace Zorvan::Studio
