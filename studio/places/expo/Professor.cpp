// Professor Zenmai, who shows visitors around: what he wears, and his face for when he speaks.
#include "engine/graphics/Texture.h"
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Mannequin.h"
#include "studio/avatar/kit/Part.h"
#include "studio/news/Extra.h"

namespace Zorvan::Studio::Tailoring {
namespace {

// Models the hair, whiskers, goggles and coat of one figure, each a name with a function that
// shapes it on a Tailor, and then commissions a portrait that wears them. The portrait finds the
// pieces by name, not by variable. A new name for a piece therefore has to go into the outfit or
// the Wear call, and into the list that closes the commission, where the same names stand under
// avatar/.
constexpr Paint Snow = 0xf2f0f6, Brass = 0xe0a848;

// It has not been combed since his last experiment.
const Part hair("hair/inventor",
                [](Tailor& t) {
                  Hairdo hair(t);
                  hair.Back({.End = 116, .Tuck = .42, .Flick = .03});
                  // The sign of the azimuth mirrors the hair: 70 becomes -70 on the other side, so
                  // five entries give ten puffs.
                  for (const float side : {-1, 1}) {
                    for (const auto& [azimuth, polar, size] : {std::array{70.f, 74.f, .056f},
                                                               {92, 86, .066f},
                                                               {116, 92, .062f},
                                                               {80, 100, .05f},
                                                               {138, 78, .05f}})
                      hair.Puff(Hairdo::Scalp(side * azimuth, polar, .004f),
                                Vector3{size, size * 1.05f, size}, 10);
                    hair.Lock(side * 30, side * 74, .05f, {76, .4f, .02f});
                  }
                  // Each tuft fans out as it rises, since x is scaled by 1.2, 1.7 and 2.2: the one
                  // that starts at .055 ends at .121, while the one at .005 hardly leaves the
                  // middle.
                  for (const float x : {-.05f, .005f, .055f})
                    hair.Tuft({{x, .185f, .03f},
                               {x * 1.2f, .222f, .035f},
                               {x * 1.7f, .236f, .012f},
                               {x * 2.2f, .228f, -.03f}},
                              .017f);
                  hair.CastShadow();
                },
                {Snow});

// Round spectacles over a moustache that answers the door before he does.
const Accessory whiskers(
    "face/whiskers", "eye_attach",
    [](Tailor& t) {
      OnHead(t);
      t.Pair([&] {
        t.Hoop({.078f, -.052f, .186f}, {.052f, 0, -.014f}, {0, .052f, .004f}, {.0048f, .0048f},
               Brass);
        // The cord starts where the rim ends, at .078 + .052 = .13, and runs back along the head
        // to z = 0.
        t.Cord({{.13f, -.045f, .17f}, {.182f, -.035f, .1f}, {.185f, -.035f, 0}}, .004f, Brass);
        // The last section has no thickness, so the moustache runs out into a point.
        t.Loft({{{.002f, -.103f, .2f}, .012f, .01f},
                {{.03f, -.108f, .2f}, .021f, .016f},
                {{.064f, -.116f, .19f}, .019f, .014f},
                {{.098f, -.1f, .172f}, .011f, .009f},
                {{.118f, -.078f, .158f}, 0}},
               t.Main, {10, 2, {}});
        t.Blob({.03f, -.178f, .138f}, {.04f, .038f, .036f}, t.Main, 10);
      });
      // The bridge lies on the middle line, so it stays out of the pair. It reaches x = .027, and
      // the rim's inner edge is at .078 - .052 = .026: move one and the other has to follow.
      t.Hoop({0, -.047f, .201f}, {.027f, 0, 0}, {0, .01f, 0}, {.0045f, .0045f}, Brass, .5f);
      t.Blob({0, -.192f, .146f}, {.042f, .05f, .036f}, t.Main, 12);
    },
    {Snow});

const Accessory goggles(
    "head/goggles", "head_attach",
    [](Tailor& t) {
      OnHead(t);
      // The band climbs .03 over its .2 of depth: it stands at .088 + .03 = .118 in front, close
      // to the goggles at .128, and at .058 behind.
      t.Hoop({0, .088f, .005f}, {.208f, 0, 0}, {0, .03f, .2f}, {.012f, .007f}, 0x7c4e38);
      t.Pair([&] {
        // Rim, glass and glint are given relative to this tilted frame, so they turn together.
        t.Within({.062f, .128f, .186f}, {-28, 16, 0}, [&] {
          t.Hoop({}, {.046f, 0, 0}, {0, .046f, 0}, {.011f, .013f}, Brass);
          t.Cushion(Oval({}, {.042f, .042f}), .008f, 0x70d8e8);
          t.Cord({{-.018f, .004f, .011f}, {.004f, .022f, .011f}}, .0045f, Cream);
        });
      });
    },
    {Brass});

const Part coat("set/lab_coat", [](Tailor& t) {
  constexpr Paint white = 0xfffcf6, vest = 0x8c5cb8, trousers = 0x6c5448;
  Decal& decal = Garment(t, "set_obj", .4f, 1.05f);
  // Vest, shirt front and buttons are filled in the order in which they cover one another.
  decal.Fill(Box({-.05f, .4f}, {.05f, 1.05f}), vest);
  decal.Fill({{0, .9f}, {.06f, 1.05f}, {-.06f, 1.05f}}, Cream);
  for (const float y : {.86f, .8f, .74f}) decal.Fill(Oval({0, y}, {.009f, .009f}), Gold);
  decal.Pair([&] {
    // The coat's edge follows the vest's at x = .05 up to .9 and then opens to .07 at the neck.
    decal.Stroke({{.07f, 1.05f}, {.05f, .9f}, {.05f, .4f}}, .006f, 0xd8d0dc);
    decal.Stroke({{.1f, .68f}, {.17f, .68f}}, .007f, 0xd8d0dc);
    decal.Stroke({{.1f, .68f}, {.1f, .6f}, {.17f, .6f}, {.17f, .68f}}, .005f, 0xd8d0dc);
  });
  // His tools look out of the breast pocket.
  decal.Fill(Box({-.13f, .86f}, {-.08f, .9f}), 0xe8e0e8);
  // Both tools start at .895, just below the pocket's upper edge at .9, so no gap shows between
  // them and the pocket.
  decal.Fill(Box({-.12f, .895f}, {-.113f, .93f}), 0xe8504f);
  decal.Fill(Box({-.102f, .895f}, {-.095f, .92f}), 0x3f9fe0);
  Bodice(t, white, {.Ease = .01f, .Hem = .645f});
  Skirt(t, white, {.Hem = .42f, .Flare = .012f});
  ShirtCollar(t, white);
  Bow(t, {0, .985f, .105f}, .05f, 0xe8604c);
  Sleeves(t, Sleeve::Wide, white, 0xe8e0e8);
  Trousers(t, trousers, trousers.Darker(.2f));
  Socks(t, 0xe8604c, .2f);
});

const Commission portrait(
    "people/zenmai",
    [](Work& work) {
      const auto figure = Dressed({{"hair/inventor", "eye/gentle_blue", "eyebrow/bold",
                                    "mouth/ch004_smile", "set/lab_coat"},
                                   {"arm_obj"},
                                   "002"},
                                  {}, work, nullptr);
      // Accessories are put on after the figure is dressed, each at the attachment point it was
      // made for.
      figure->Wear("avatar/face/whiskers", "eye_attach");
      figure->Wear("avatar/head/goggles", "head_attach");
      // Pose and face have to be set before the photograph is taken.
      figure->Strike(Acting::Standing().Look({0, -6, 4}).Face(Acting::Bright));
      work.Write("Maps/npc/zenmai.png",
                 figure->Photograph({{0, 1.21f, .03f}, .4f, 10})->EncodePng());
    },
    {"ch004_bdy_001", "avatar/skin/ch004_skn_002", "avatar/hair/inventor", "avatar/eye/gentle_blue",
     "avatar/eyebrow/bold", "avatar/mouth/ch004_smile", "avatar/set/lab_coat",
     "avatar/face/whiskers", "avatar/head/goggles"});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
