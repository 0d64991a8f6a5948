/*
 * Builds the furniture of streets and halls out of simple shapes. A piece usually opens a frame at
 * its foot, sets down a plain unseen Block for the walker to bump into, and then adds what is
 * seen, measured from that frame. Frames, parts, finishes and reaches last as long as the variable
 * that holds them, so the place of such a line decides which shapes it touches. Larger pieces
 * reuse smaller ones: the café table calls Stool, and the car calls Wheel.
 */
#include "studio/places/parts/Furnishings.h"

#include "studio/places/Palette.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {

using namespace Palette;

namespace {

void Wheel(Kit& kit, Vector3 hub, float radius, float width) {
  // Lays the lathe's axis sideways with its upper end away from the car. The sign of hub.X picks
  // the side, so the tyre reaches inwards by `width` and the hub cap looks out.
  const auto axle = kit.At(hub, 0, 0, hub.X > 0 ? -90 : 90);
  kit.Lathe({}, {{radius, -width}, {radius, 0}, {radius * .55f, .02}}, 0x30304a, 12);
  kit.Lathe({}, {{radius * .55f, .02}, {0, .04}}, Stone, 12);
}

}  // namespace

void Bench(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  kit.Block({0, 0, -.1}, {1.6, .85, .38});
  const auto outlined = kit.Part(kit.NextName("bench"));
  // The Block ends at z = .09, so the markers at .33 leave room to stand in front of it.
  for (const float x : {-.4f, .4f}) kit.Mark("seat", {x, 0, .33});
  // Seat slats lie .14 apart and are .12 deep, which leaves gaps of 2 cm. Those of the back rise
  // by .13 and step back by .025 each, to follow the slanting rods below.
  for (float i = 0; i < 3; ++i) {
    kit.Box({0, .38, i * .14f - .14f}, {1.6, .04, .12}, Wood);
    kit.Box({0, .49f + i * .13f, -.23f - i * .025f}, {1.6, .1, .035}, Wood);
  }
  for (const float x : {-.68f, .68f}) {
    kit.Box({x, 0, -.02}, {.06, .38, .4}, Iron);
    kit.Rod({x, .3, -.24}, {x, .85, -.32}, .03f, Iron, 4);
  }
}

void Sofa(Kit& kit, Vector3 foot, float yaw, float width, Paint cloth) {
  const auto here = kit.At(foot, yaw);
  kit.Block({0, 0, -.1}, {width, .85, .7});
  const auto outlined = kit.Part(kit.NextName("bench"));
  // Each marker is at the middle of one half of the seat between the arms: a width of 2 gives -.4
  // and .4.
  for (const float side : {-1, 1}) kit.Mark("seat", {side * (width - .4f) / 4, 0, .42});
  kit.Box({0, .06, -.08}, {width, .22, .72}, cloth.Darker(.2f), .05f);
  kit.Box({0, .2, -.36}, {width, .66, .22}, cloth, .09f);
  kit.Box({0, .26, 0}, {width - .36f, .16, .56}, cloth.Lighter(.12f), .07f);
  for (const float side : {-1, 1}) {
    kit.Box({side * (width / 2 - .09f), .2, -.06}, {.2, .42, .7}, cloth, .09f);
    // The cushions turn towards each other and lean back. They would meet in the middle at a width
    // of .84, so a sofa has to be clearly wider.
    const auto cushion = kit.At({side * (width / 2 - .42f), .41, -.15}, side * -14, -18);
    kit.Box({}, {.36, .34, .13}, side > 0 ? Cream : Gold, .06f);
  }
}

void Stool(Kit& kit, Vector3 foot, Paint seat) {
  kit.Lathe(foot, {{.16, 0}, {.03, .04}, {.03, .36}}, Iron, 6);
  kit.Lathe(foot, {{0, .35}, {.19, .36}, {.19, .4}, {.14, .43}, {0, .43}}, seat, 10);
}

void CafeTable(Kit& kit, Vector3 foot, Paint colour) {
  const auto here = kit.At(foot);
  // One Block serves the table and both stools, whose middles at .68 lie within its half width of
  // .8.
  kit.Block({}, {1.6, .9, .7});
  kit.Lathe({}, {{.22, 0}, {.035, .05}, {.035, .62}}, Iron, 6);
  kit.Drum({0, .62, 0}, .42f, .035f, Cream, 14);
  for (const float side : {-1, 1}) {
    Stool(kit, {side * .68f, 0, 0}, colour);
    // Begins after the stool and ends with each round, so only the cup is limited to the near
    // view.
    const auto near = kit.Shown(Reach::Near);
    kit.Lathe({side * .24f, .655, side * .06f}, {{.03, 0}, {.045, .08}, {0, .07}}, White, 6);
  }
}

void Parasol(Kit& kit, Vector3 foot, Paint colour, Paint stripe) {
  const auto here = kit.At(foot);
  kit.Rod({}, {0, 2.65, 0}, .022f, Cream, 5);
  const auto cloth = kit.Of(Finish::CutOut);
  // Ten gores of 36 degrees, each a lathe of a single segment. The number has to be even for the
  // two colours to alternate all the way around.
  for (int i = 0; i < 10; ++i) {
    const auto turned = kit.At({}, i * 36);
    kit.Lathe({}, {{1.2, 1.96}, {1.2, 2.08}, {.6, 2.4}, {0, 2.58}},
              (i % 2 ? colour : stripe).Glowing(.25f), 1, 36);
  }
}

void VendingMachine(Kit& kit, Vector3 foot, Paint colour) {
  const auto here = kit.At(foot);
  kit.Block({}, {1, 1.8, .7});
  kit.Box({}, {1, 1.8, .7}, colour.Glowing(.25f), .05f);
  // The body ends at z = .35; the panels lie 1 cm before it so as not to flicker.
  kit.Panel({0, .85, .36}, {.84, .84}, Backlit, Signs::Drinks());
  kit.Panel({.14, .44, .36}, {.54, .36}, Backlit, Signs::Poster(1));
  kit.Panel({-.3, .5, .36}, {.16, .26}, Iron);
  kit.Panel({0, .16, .36}, {.7, .2}, Iron);
  kit.Lamp({0, 1.2, 1}, 0xc0e8ff, 1.6f, 3.5f);
}

void MenuBoard(Kit& kit, Vector3 foot, float yaw, const Picture& menu) {
  const auto here = kit.At(foot, yaw);
  kit.Block({}, {.54, .9, .4});
  kit.Extrude({}, {{-.2, 0}, {0, .8}, {.2, 0}}, .54f, Wood);
  for (const float side : {0, 180}) {
    const auto face = kit.At({}, side);
    // Follows the slope of the board: it starts at z = .17, where the wood is at .1625, and ends
    // at .02, where the wood is at .0125.
    kit.Quad({.26, .15, .17}, {-.52, 0, 0}, {0, .6, -.15}, White.Glowing(.2f), menu);
  }
}

void Crates(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot);
  kit.Block({}, {1.7, .9, .6});
  // The top falls by .25 over a depth of .6, about 22 degrees, which is the tilt of the crates on
  // it.
  kit.Extrude({}, {{-.3, 0}, {-.3, .7}, {.3, .45}, {.3, 0}}, 1.7f, Wood);
  for (const float x : {-.55f, 0.f, .55f}) {
    const auto tilted = kit.At({x, .58, 0}, 0, 22);
    const Paint fruit = kit.Roll.Of<Paint>({0xf0503c, 0xffa030, 0x8ccc50, 0xffdc50});
    kit.Box({}, {.5, .09, .6}, 0xe8c088);
    // The fruit below is shown only from near; from afar this mat alone gives the crate its
    // colour.
    kit.Mat({0, .1, 0}, {.44, .54}, fruit.Darker(.2f));
    const auto near = kit.Shown(Reach::Near);
    for (int i = 0; i < 6; ++i) {
      // Whole-number division makes two columns and three rows: i = 3 lands at x = .105, z = 0.
      kit.Ball({i % 2 * .21f - .105f, .14, i / 2 * .18f - .18f}, .1f, fruit, 5);
    }
  }
}

void CapsuleMachines(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot);
  kit.Block({}, {1.4, 1.1, .45});
  for (int i = 0; i < 3; ++i) {
    const auto machine = kit.At({(i - 1) * .47f, 0, 0});
    kit.Box({}, {.42, .66, .4}, Candy(i * 2).Glowing(.2f));
    kit.Egg({0, .44, .2}, {.08, .08, .04}, White, 6);
    kit.Panel({0, .12, .205}, {.16, .14}, Iron);
    // Its lowest point is at .63, so the globe sits 3 cm deep in the box.
    kit.Egg({0, .84, 0}, Vector3::One() * .21f, Backlit, 9, Signs::Drinks());
  }
}

void Bicycle(Kit& kit, Vector3 foot, float yaw, Paint colour) {
  const auto here = kit.At(foot, yaw, 0, 5);
  kit.Block({}, {.3, .9, 1.5});
  const auto near = kit.Shown(Reach::Near);
  for (const float z : {-.48f, .48f}) {
    // A ring of radius .28 around a hub at .3; with the thickness of the tyre it just touches the
    // ground.
    kit.Sweep(
        [z](float t) {
          return Vector3{0, .3f + Cos(t * 360) * .28f, z + Sin(t * 360) * .28f};
        },
        .022f, Ink, 12, 3);
  }
  const Vector3 rear{0, .3, -.48}, crank{0, .28, -.05}, seat{0, .72, -.2}, head{0, .86, .33};
  // Each pair is one tube of the frame. The fourth ends .2 below the head and .05 further forward,
  // which is a point on the fork, the last pair.
  for (const auto& [from, to] : {std::pair{rear, crank},
                                 {rear, seat},
                                 {crank, seat},
                                 {crank, head - Vector3{0, .2, -.05}},
                                 {head, {0, .3, .48}}}) {
    kit.Rod(from, to, .02f, colour, 4);
  }
  kit.Rod(head - Vector3{.22, 0, .05}, head + Vector3{.22, 0, -.05}, .016f, Stone, 4);
  kit.Egg(seat, {.08, .035, .12}, DarkWood, 6);
  kit.Box({0, .62, .52}, {.28, .2, .22}, 0xe8c088);
}

void PostBox(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  kit.Post({}, .27f, 1.3f);
  kit.Lathe({}, {{.28, 0}, {.28, .16}, {.22, .2}, {.22, 1.08}, {.28, 1.1}, {.24, 1.2}, {0, 1.28}},
            Red, 12);
  kit.Box({0, .9, .2}, {.26, .05, .06}, Ink);
  kit.Box({0, .5, .2}, {.18, .24, .05}, Cream);
}

void Car(Kit& kit, Vector3 foot, float yaw, Paint colour) {
  const auto here = kit.At(foot, yaw);
  kit.Block({}, {1.5, 1.5, 3});
  kit.Box({0, .2, 0}, {1.45, .68, 3}, colour, .2f);
  kit.Box({0, .65, -.25}, {1.3, .78, 2.1}, 0x4c6c9c, .2f);
  kit.Box({0, 1.33, -.25}, {1.3, .16, 2.05}, White, .08f);
  // Slightly wider than the glass, so it shows on both sides as the pillar between the windows.
  kit.Box({0, .8, -.25}, {1.32, .56, .12}, colour);
  for (const float z : {-1.5f, 1.5f}) kit.Box({0, .26, z}, {1.2, .12, .1}, Stone);
  for (const float side : {-1, 1}) {
    kit.Egg({side * .46f, .62, 1.47}, {.13, .13, .07}, {0xfff4d0, .9f});
    kit.Egg({side * .46f, .64, -1.48}, {.12, .07, .05}, Red.Glowing(.9f), 6);
    for (const float z : {-.95f, .95f}) Wheel(kit, {side * .74f, .28, z}, .28f, .2f);
  }
}

void Railing(Kit& kit, Vector3 from, Vector3 to, Paint paint, float height) {
  const Vector3 up{0, height, 0};
  // Bays of about 1.8: a length of 5 gives 3 bays and 4 posts. At least one bay is kept, so a
  // short railing has both its end posts and the division below is never by zero.
  const float bays = std::max(1.f, std::round(Vector3::Distance(from, to) / 1.8f));
  for (float i = 0; i <= bays; ++i) {
    kit.Lathe(Vector3::Lerp(from, to, i / bays),
              {{.065, -.1}, {.065, height + .08f}, {0, height + .16f}}, paint, 4);
  }
  kit.Rod(from + up, to + up, .04f, paint, 4);
  {
    const auto cutOut = kit.Of(Finish::CutOut);
    kit.Tiled(from, to - from, up, .9f, paint, Patterns::Rails());
  }
  const auto along = kit.At((from + to) / 2, YawAlong(from, to));
  const float rise = std::abs(to.Y - from.Y);
  // The Block only turns, it does not slope; so it starts at the height of the lower end and is
  // taller by the rise. From 0 up to 1 it reaches from 0 to 2, still 1 above the higher end.
  kit.Block({0, -rise / 2, 0}, {Vector3::Distance(from, to), std::max(height, 1.f) + rise, .16});
}

void Awning(Kit& kit, Vector3 back, float width, float depth, Paint colour, Paint stripe) {
  const auto here = kit.At(back);
  const auto cloth = kit.Of(Finish::CutOut);
  // Setting the lowest bit makes the number odd, so that both edges have `colour`: a width of 2.5
  // gives 6, then 7. It also keeps a very narrow awning from having no stripes.
  const int stripes = static_cast<int>(width / .38f) | 1;
  const float each = width / stripes, drop = depth * .42f;
  for (int i = 0; i < stripes; ++i) {
    const Paint paint = (i % 2 ? stripe : colour).Glowing(.22f);
    const float x = width / 2 - i * each;
    kit.Quad({x, -drop, depth}, {-each, 0, 0}, {0, drop, -depth}, paint);
    kit.Quad({x, -drop - .22f, depth}, {-each, 0, 0}, {0, .22, 0}, paint, Patterns::Scallops());
  }
}

void Signboard(Kit& kit, Vector3 foot, float width, Paint frame, const Picture& picture) {
  // Leaves a border of .06 all around the picture: a width of 2 gives a picture of 2 by .5 in a
  // frame of 2.12 by .62.
  kit.Box(foot, {width + .12f, width / 4 + .12f, .14}, frame);
  kit.Panel(foot + Vector3{0, .06, .08}, {width, width / 4}, Backlit, picture);
}

}  // namespace Zorvan::Studio
