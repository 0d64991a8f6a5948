/*
 * Builds a dress from a tucked-in bodice and a flared skirt, with stars, moon and belt painted on
 * one decal.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Part dress("set/dress", [](Tailor& t) {
  constexpr Paint night = 0x454a96;
  Decal& decal = Garment(t, "set_obj", .35, 1.05);
  // The fade begins with the skirt's own colour at .62, so its upper edge does not show.
  decal.Fill(Box({-.36, .35}, {.36, .62}), Fade(.62, night, .38, 0xa888e0));
  for (int i = 0; i < 48; ++i) {
    // Squaring a share below 1 pulls it towards 0, so the stars crowd near the hem: .5 gives .455
    // instead of .505.
    const Vector2 at{-.35f + .7f * i / 48, .405f + .2f * std::pow(Scatter(i), 2.f)};
    decal.Within(at, {.65, 1},
                 [&] { decal.Fill(Star({}, i % 3 ? .006 : .015), i % 3 ? Cream : Gold); });
  }
  decal.Fill(Crescent({0, .88}, .03), Gold);
  decal.Fill(Box({-.36, .715}, {.36, .75}), Gold);
  Bodice(t, night, {.Hem = .7, .IsTuckedIn = true});
  ShirtCollar(t, Cream);
  Sleeves(t, Sleeve::Puffed, night, Cream);
  Skirt(t, night, {.Hem = .38, .Flare = .035});
  Socks(t, Cream, .22);
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
