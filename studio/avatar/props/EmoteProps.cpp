/*
 * Registers six props by name, each with a function that builds it on a Tailor. Every builder
 * calls InFist first and then gives its shapes in small coordinates around the origin.
 */
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Prop lightStick("light_stick", [](Tailor& t) {
  InFist(t);
  t.Cord({{0, -.05, 0}, {0, .05, 0}}, .014, Cream);
  t.Cord({{0, .055, 0}, {0, .26, 0}}, .019, Paint(0xff7ac0, 1));
});

const Prop fireworkTube("firework_tube", [](Tailor& t) {
  InFist(t);
  t.Cord({{0, -.06, 0}, {0, .06, 0}}, .012, 0xc89a5c);
  for (int band = 0; band < 5; ++band) {
    // Each band's top is the next one's bottom, so no gap shows: band 0 spans .055 to .091 and
    // band 4 ends at .235. The first starts just under the rod's end at .06.
    const float y = .055f + band * .036f;
    t.Loft({Level(y + .036, 0), Level(y + .036, .028), Level(y, .028), Level(y, 0)},
           band % 2 ? Cream : 0xe8504f, {10, 0});
  }
  t.Cushion(Star({0, .27}, .045, 8, .45), .012, Paint(0xffe07a, 1));
});

const Prop microphone("hand_microphone", [](Tailor& t) {
  InFist(t);
  t.Loft({Level(.075, 0), Level(.075, .021), Level(-.07, .013), Level(-.07, 0)}, 0x3a3550, {10, 0});
  t.Cord({{0, .07, 0}, {0, .082, 0}}, .024, Gold);
  t.Ball({0, .108, 0}, .032, 0xd9dbe6);
});

// It lies between both palms.
const Prop heart("heart_cushion", [](Tailor& t) {
  InFist(t);
  t.Within({-.078, -.012, .012}, {90, 0, 0}, [&] {
    t.Within({}, {0, 0, 7}, [&] { t.Cushion(Heart({}, .082), .036, Paint(0xff5f8a, .35)); });
  });
});

const Prop popper("popper", [](Tailor& t) {
  InFist(t);
  const Paint bands[] = {0xff6f91, Gold, 0x5ab8f0, Gold};
  for (int band = 0; band < 4; ++band) {
    // Neighbouring bands share a ring, so the cone widens without a break: step 0 gives .006 at
    // -.05, step 4 gives .054 at .142.
    const auto at = [](int step) { return Level(-.05f + step * .048f, .006f + step * .012f); };
    t.Loft({{at(band + 1).At, 0}, at(band + 1), at(band), {at(band).At, 0}}, bands[band], {10, 0});
  }
  t.Cord({{0, -.05, 0}, {0, -.09, -.01}, {-.02, -.11, -.03}}, .003, Cream);
});

// Open on both palms, for who reads at a shelf.
const Prop book("book", [](Tailor& t) {
  InFist(t);
  t.Within({-.043, -.059, .011}, {-29, 275, 272}, [&] {
    // Both halves are .12 wide and meet at x 0, the edge about which they tilt 10 degrees in
    // opposite directions.
    for (const float from : {-.12f, 0.f}) {
      t.Within({}, {0, from < 0 ? 10.f : -10.f, 0}, [&] {
        t.Cushion(Box({from, -.085}, {from + .12f, .085}), .008, 0x4f7dc0);
        t.Within({0, 0, .008}, {}, [&] {
          t.Cushion(Box({from + .006f, -.077}, {from + .114f, .077}), .012, Cream);
        });
      });
    }
  });
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
