// Enamel pins that people wear beside their name, where they are as small as a letter.
#include "studio/treasures/Treasure.h"
#include "studio/treasures/Trinkets.h"

namespace Zorvan::Studio {
namespace {

using namespace Trinkets;

// Gives every pin the same mount: a gold rim, a disc of enamel and a gleam on it, with the motif
// built last. Pin keeps no fields; its constructor does all the work and passes the result to a
// Treasure.
struct Pin {
  Pin(const std::string& name, Paint enamel, std::function<void(Kit&)> motif,
      std::source_location where = std::source_location::current()) {
    // Copies the name, the paint and the motif, so that the recipe still holds them after the
    // constructor has returned.
    const auto build = [=](Kit& kit) {
      {
        // The block ends the life of `facing`, so that the quarter turn belongs to the rim alone.
        const auto facing = kit.At({}, 0, 90);
        kit.Lathe({},
                  {{0, -.14}, {.46, -.14}, {.5, -.1}, {.5, 0}, {.47, .04}, {.43, .04}, {.41, 0}},
                  Gold, 64);
      }
      Puff(kit, {}, Round, {.42, .42, .02}, enamel.Lighter(.3f), enamel.Darker(.08f));
      {
        const auto glass = kit.Of(Finish::Glass);
        // Runs from 100 to 166 degrees on a circle of .355, well inside the enamel's .42.
        const auto gleam = [](float t) {
          const float turn = 100 + t * 66;
          return Vector3{-.355f * Cos(turn), .355f * Sin(turn), .02};
        };
        // The sine is 0 at both ends and 1 halfway, so the stroke swells from .002 to .022 and
        // thins out again.
        kit.Sweep(
            gleam, [](float t) { return .002f + .02f * Sin(t * 180); },
            Paint(0xffffff, .6f).Faded(.5f), 20, 8);
      }
      // Motifs count their depth from here, the front of the enamel, and not from the middle of
      // the pin.
      const auto above = kit.At({0, 0, .02});
      motif(kit);
    };
    // As a default argument, `where` is the line on which the pin itself is declared, so it has to
    // be handed on.
    Treasure("badge/" + name, build, {-.14f, .12f, 1}, where);
  }
};

const Pin firstStep("first_step", 0x38b898, [](Kit& kit) {
  const auto stepping = kit.At({0, -.02, 0}, 0, 0, 10);
  Puff(kit, {-.12, .03, 0}, Round, {.13, .2, .09}, Rouge);
  Puff(kit, {.06, -.07, .01}, Round, {.22, .12, .09}, Rouge);
  Puff(kit, {.2, -.1, .03}, Round, {.1, .085, .08}, Milk);
  Puff(kit, {-.12, .19, .03}, Round, {.11, .04, .06}, Ink);
  kit.Box({0, -.23, .02}, {.56, .1, .14}, Milk, .045f);
  // The three laces go down the slope of the shoe, from (.01, .09) over (.06, .04) to (.11, -.01).
  for (const float lace : {0, 1, 2}) {
    const auto tied = kit.At({.01f + lace * .05f, .09f - lace * .05f, .08}, 0, 0, -50);
    kit.Egg({}, {.055, .014, .02}, Milk, 10);
  }
  Puff(kit, {-.13, .02, .08}, Star, {.07, .07, .03}, Sun);
});

const Pin stargazer("stargazer", 0x4450b8, [](Kit& kit) {
  // An arc of 260 degrees, thick in the middle and thin at its ends, makes the crescent; the star
  // sits in the gap that is left.
  const auto moon = [](float t) {
    const float turn = 40 + t * 260;
    return Vector3{-.02f + .21f * Cos(turn), .21f * Sin(turn), .02};
  };
  kit.Sweep(
      moon, [](float t) { return .006f + .075f * Sin(t * 180); }, Sun, 30, 12);
  Puff(kit, {.12, .06, .01}, Star, {.15, .15, .07}, Milk);
});

const Pin goodCompany("good_company", 0xff9cb0, [](Kit& kit) {
  Face(kit, {.15, -.07, 0}, .19f, 0x7cccf4);
  // Lies .03 further forward, as the two faces overlap.
  Face(kit, {-.15, -.07, .03}, .19f, Sun);
  Puff(kit, {0, .22, 0}, Heart, {.1, .1, .05}, Rouge);
});

const Pin familiarFace("familiar_face", 0x48a8f0, [](Kit& kit) {
  // Ten rays, 36 degrees apart: each is moved outwards within its own turn.
  for (float turn = 0; turn < 360; turn += 36) {
    const auto ray = kit.At({}, 0, 0, turn);
    Puff(kit, {0, .315, 0}, Round, {.035, .06, .03}, Milk);
  }
  Face(kit, {}, .25f, Sun);
});

const Pin goodCustomer("good_customer", 0x8c78ec, [](Kit& kit) {
  // Half a circle, whose ends at height .1 vanish in the bag's brim, which reaches from .05 to
  // .14.
  kit.Sweep(
      [](float t) {
        return Vector3{.1f * Cos(180 * t), .1f + .16f * Sin(180 * t), .03};
      },
      .022f, Milk, 14, 8);
  kit.Box({0, -.26, 0}, {.42, .38, .1}, Orange, .04f);
  kit.Box({0, .05, 0}, {.46, .09, .12}, Orange.Lighter(.35f), .03f);
  Puff(kit, {0, -.1, .05}, Star, {.14, .14, .05}, Milk);
});

const Pin giver("giver", 0xc070dc, [](Kit& kit) {
  kit.Box({0, -.27, 0}, {.42, .3, .1}, Sun, .03f);
  kit.Box({0, 0, 0}, {.5, .11, .13}, Sun.Lighter(.25f), .03f);
  // A little taller than box and lid together and .01 further forward, or it would lie level with
  // the lid's front and not show clearly.
  kit.Box({0, -.275, .01}, {.1, .39, .13}, Rouge, .02f);
  Bow(kit, {0, .18, .08}, .22f, Rouge);
});

const Pin homeMaker("home_maker", 0x78cc78, [](Kit& kit) {
  kit.Box({-.15, .08, 0}, {.08, .2, .06}, Milk, .015f);
  kit.Box({0, -.28, 0}, {.4, .34, .08}, Milk, .03f);
  Puff(kit, {0, .08, .02}, Gable, {.36, .27, .12}, 0xf05848);
  kit.Box({0, -.28, .02}, {.13, .2, .08}, 0xb9794a, .03f);
  Puff(kit, {0, .1, .1}, Heart, {.08, .08, .05}, Milk);
});

const Pin fortuneSeeker("fortune_seeker", 0xe85868, [](Kit& kit) {
  const auto tilted = kit.At({}, 0, 0, 8);
  const auto smaller = kit.Scaled(.92f);
  kit.Box({0, -.32, 0}, {.34, .62, .03}, Milk, .012f);
  // One wide and two high, like the panel of .28 by .56, so that the signs are not stretched.
  const Picture slip{"slip", 1, 2, [](Brush& brush) {
                       brush.Text("大", 50, 54, 84, 0xe03850);
                       brush.Text("吉", 50, 146, 84, 0xe03850);
                     }};
  const auto cutOut = kit.Of(Finish::CutOut);
  // At .02 it is just in front of the card, whose face is at .015.
  kit.Panel({0, -.29, .02}, {.28, .56}, 0xffffff, slip);
});

}  // namespace
}  // namespace Zorvan::Studio
