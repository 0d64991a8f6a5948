/*
 * Dresses the whole body as a robot: head and face first, then the shell with its painted panel,
 * then helmet, antenna, and mirrored ears, hands and boots.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Part robot("allinone/robot", [](Tailor& t) {
  constexpr Paint shell = 0xdfe8f0, teal = 0x4ec4c8, joint = 0x5a6080;
  t.MakeWhole();
  BareHead(t, 0xc8f4ee);
  Eyes(t, 0x38a8e8, {.Sparkles = true});
  Mouth(t, PaintSmile);

  Decal& decal = Garment(t, "shell_obj", .1, 1.05);
  decal.Fill(Box({-.07, .78}, {.07, .93}), joint);
  // The heart and the lights lie on the panel, so they are painted after it.
  decal.Fill(Heart({0, .87}, .032), 0xff7f9a);
  for (const float x : {-.04, 0., .04}) decal.Fill(Oval({x, .803}, {.009, .009}), Gold);
  for (const float y : {.32, .35, .38}) decal.Fill(Box({.39, y}, {1, y + .014f}), joint);
  Bodice(t, shell, {.Ease = .014});
  Waistband(t, teal);
  CrewNeck(t, joint, .016);
  Sleeves(t, Sleeve::Long, shell, teal);
  Trousers(t, shell, shell);
  Helmet(t, shell, teal);
  t.Cord({{0, .23, 0}, {0, .33, 0}}, .008, joint);
  // The ball reaches down to .317 and so swallows the rod's end at .33.
  t.Ball({0, .345, 0}, .028, Paint(0xff7f6a, .9));
  t.Pair([&] {
    OnHead(t);
    t.Blob({.235, -.03, 0}, {.035, .07, .07}, teal, 12, .7);
    BareHand(t, joint);
    BootShaft(t, teal, joint, .2);
    Shoe(t, teal, joint);
  });
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
