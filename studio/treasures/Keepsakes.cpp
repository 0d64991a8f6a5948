// What is collected and traded in, and the packs of eL.
#include "studio/treasures/Treasure.h"
#include "studio/treasures/Trinkets.h"

namespace Zorvan::Studio {
namespace {

using namespace Trinkets;

// Four points, cut like a gem.
void Spark(Kit& kit, Vector3 center, float radius, Paint light, Paint dark) {
  // Even corners lie at the full radius and odd ones at .4 of it, 45 degrees apart: 0 is the top
  // tip, 1 the waist beside it on the viewer's right. Corner 8 falls on corner 0 again, which
  // closes the last facet.
  const auto corner = [&](int i) {
    return center + Vector3{-Sin(i * 45), Cos(i * 45), 0} * radius * (i % 2 ? .4f : 1);
  };
  for (int i = 0; i < 8; ++i) {
    // Facets alternate between nearly all light and mostly dark, and the four on the viewer's left
    // get a further .35 of the light: facet 1 takes .25 of it, facet 5 about .51.
    const Paint facet = dark.Mixed(light, i % 2 ? .25f : .95f).Mixed(light, i > 3 ? .35f : 0);
    kit.Triangle(corner(i + 1), corner(i), center + Vector3{0, 0, radius * .3f}, facet);
  }
}

const Treasure starFragment("item/star_fragment", [](Kit& kit) {
  Spark(kit, {}, .5f, Paint(0xfff08c, .7f), Paint(0xff9c38, .7f));
  Spark(kit, {-.36, .34, .02}, .17f, Paint(0xffe8f4, .5f), Paint(0xff8cb8, .5f));
  Spark(kit, {.36, -.34, .02}, .14f, Paint(0xe8fcff, .5f), Paint(0x58c4f4, .5f));
});

Picture Ticket(const std::string& name, Paint paper) {
  return {"ticket " + name, 4, 2, [=](Brush& brush) {
            const Paint dark = paper.Darker(.25f);
            std::vector<Vector2> rim;
            // One closed loop: along the left edge from (6, 6), with a notch that starts at y 74,
            // reaches in to x 32 and ends at y 126, then back along the right edge from (394,
            // 194). The sign of side reverses the second half, so the outline doesn't cross
            // itself.
            for (const float side : {-1, 1}) {
              rim.push_back({200 + side * 194, 100 + side * 94});
              for (float turn = 0; turn <= 180; turn += 15) {
                rim.push_back({200 + side * (194 - 26 * Sin(turn)), 100 + side * 26 * Cos(turn)});
              }
              rim.push_back({200 + side * 194, 100 - side * 94});
            }
            brush.Shape(rim, paper);
            brush.Box(6, 6, 388, 14, dark);
            brush.Box(6, 180, 388, 14, dark);
            for (float y = 34; y < 172; y += 18) brush.Box(286, y, 6, 10, 0xfffaf0, 3);
            brush.Dot(160, 100, 66, 0xfffaf0);
            brush.Oval(146, 122, 20, 16, dark, -20);
            brush.Line({{162, 118}, {162, 60}, {192, 78}}, dark, 10);
            brush.Star(334, 100, 30, 0xfffaf0);
          }};
}

const Treasure supportTicket("item/support_ticket", [](Kit& kit) {
  const auto cutOut = kit.Of(Finish::CutOut);
  {
    // The panel's foot lies half its height under the pivot, so the ticket turns about its middle.
    // The block ends this turn before the front one starts; otherwise the two would add up.
    const auto behind = kit.At({0, .1, -.05}, 0, 0, -22);
    kit.Panel({0, -.27, 0}, {1.08, .54}, 0xffffff, Ticket("behind", Sky));
  }
  const auto tilted = kit.At({0, -.04, 0}, 0, 0, 8);
  kit.Panel({0, -.27, 0}, {1.08, .54}, 0xffffff, Ticket("front", Pink));
});

const Treasure stampCard("item/stamp_card", [](Kit& kit) {
  const auto tilted = kit.At({}, 0, 0, 6);
  kit.Box({0, -.54, -.03}, {.9, 1.08, .07}, 0x5058b8, .03f);
  kit.Box({0, -.5, .01}, {.8, 1, .04}, Milk, .015f);
  kit.Box({0, .36, .015}, {.8, .14, .045}, Orange, .015f);
  for (const float x : {-.24f, 0.f, .24f}) Puff(kit, {x, .43, .035}, Star, {.05, .05, .02}, Milk);
  constexpr Paint papers[] = {0xff7860, 0x48b0f0, 0xa080f0, 0xdcd4e4};
  for (int i = 0; i < 4; ++i) {
    // Fills each row from the viewer's left, where +x is: stamp 0 lands at (.18, .13), 1 at (-.18,
    // .13), 2 at (.18, -.29). The division i / 2 has to stay a whole number to give the row.
    const auto place = kit.At({.18f - i % 2 * .36f, .13f - i / 2 * .42f, .04});
    Puff(kit, {}, Round, {.145, .135, .05}, papers[i]);
    for (const float side : {-1, 1})
      kit.Box({0, side * .14f - .02f, .01}, {.13, .04, .04}, i < 3 ? Ink : papers[i].Darker(.3f),
              .01f);
    if (i < 3) Puff(kit, {0, 0, .04}, Star, {.07, .07, .03}, Milk);
  }
});

constexpr Vector3 FromAbove{-.2f, .35f, 1};

void Pile(Kit& kit, Vector3 foot, int count) {
  for (int i = 0; i < count; ++i) {
    // A coin is .26 of its radius thick, here .078, so steps of .085 leave a thin gap between
    // neighbours.
    const auto lying = kit.At(foot + Vector3{kit.Roll(-.02f, .02f), .06f + i * .085f, 0}, 0, -90);
    Coin(kit, {}, .3f);
  }
}

void LeaningCoin(Kit& kit, Vector3 center, float radius, float roll = 0) {
  const auto leaning = kit.At(center, 0, -10, roll);
  Coin(kit, {}, radius);
}

const Treasure oneCoin("shop/el_100", [](Kit& kit) {
  const auto turned = kit.At({}, 14);
  Coin(kit, {}, .5f);
});

const Treasure coins(
    "shop/el_500",
    [](Kit& kit) {
      Pile(kit, {.34, 0, -.2}, 6);
      Pile(kit, {-.34, 0, -.2}, 4);
      LeaningCoin(kit, {0, .34, .2}, .36f);
    },
    FromAbove);

void Pouch(Kit& kit) {
  kit.Lathe({}, {{0, 0}, {.34, 0}, {.5, .1}, {.55, .3}, {.46, .52}, {.3, .66}}, Violet, 36);
  for (const float side : {-1, 1}) {
    const auto frill = [side](float u, float v) {
      // Both sides trace the same cloth, as a cosine ignores the sign of the turn, but in opposite
      // directions, so one surface faces in and the other out. Nine ripples grow from nothing at
      // the neck to .03 at the edge.
      const float turn = side * 360 * u, out = .28f + v * (.13f + .03f * Cos(turn * 9));
      return Vector3{out * Sin(turn), .66f + v * .2f, out * Cos(turn)};
    };
    kit.Surface(72, 3, frill, side < 0 ? Violet.Lighter(.3f) : Violet.Darker(.2f));
  }
  // The ring covers heights .62 to .69 and so hides where the bag ends and the frill begins, both
  // at .66.
  kit.Lathe({0, .62, 0}, {{.3, 0}, {.34, .035}, {.3, .07}}, Gold, 36);
  Puff(kit, {0, .3, .52}, Star, {.2, .2, .08}, Sun);
}

const Treasure fullPouch(
    "shop/el_1200",
    [](Kit& kit) {
      Pouch(kit);
      LeaningCoin(kit, {0, .98, .08}, .25f);
      for (const float side : {-1, 1}) {
        LeaningCoin(kit, {side * .2f, .93, -.06}, .22f, side * -20);
        LeaningCoin(kit, {side * .46f, .22, .56}, .23f);
      }
    },
    FromAbove);

}  // namespace
}  // namespace Zorvan::Studio
