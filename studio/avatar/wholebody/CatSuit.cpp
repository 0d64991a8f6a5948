/*
 * Dresses the whole body as a cat: head, face and hair first, then the striped suit, the helmet
 * with its ears, hands and shoes, and last a tail on a strand of its own.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Part cat(
    "allinone/cat",
    [](Tailor& t) {
      constexpr Paint fur = 0xf5b15c, stripe = 0xd9823a, pink = 0xffb3c0;
      t.MakeWhole();
      BareHead(t);
      PlainFace(t, 0x3fb27a);
      Hairdo(t).Fringe({.End = 78, .Sides = 100});

      Decal& decal = Garment(t, "suit_obj", .1, 1.05);
      decal.Fill(Oval({0, .8}, {.075, .14}), Cream);
      for (const float y : {.25, .33, .41, .74, .82, .9}) {
        // Stripes under .5 span x .415 to .535 on this side, the higher ones .2 to .48.
        decal.Fill(Oval({y < .5f ? .475f : .34f, y}, {y < .5f ? .06f : .14f, .014}), stripe);
        decal.Fill(Oval({-.34, y}, {.14, .014}), stripe);
      }
      Bodice(t, fur, {.Ease = .016, .Hem = .63});
      Sleeves(t, Sleeve::Long, fur, fur);
      Trousers(t, fur, fur, {.Hem = .1, .Ease = .012});
      CrewNeck(t, 0xe8504f, .015);
      t.Ball({0, .99, .085}, .024, Gold);
      Helmet(t, fur, Cream);
      CatEars(t, fur, pink, .025);
      t.Pair([&] {
        BareHand(t, Cream);
        Shoe(t, Cream, pink, .012);
      });
      t.On({Hips});
      // So high that it stays above the ground when the cat sits there.
      const std::vector<Vector3> tail{
          {0, .63, -.09}, {0, .7, -.2}, {0, .83, -.28}, {0, .98, -.25}};
      // Strand and Loft use the same four points, so the surface lies along what moves it. On
      // comes before the Loft, so that the tail follows the strand and not just the hips.
      t.On(t.Strand("tail", Hips, tail, {1.2, 0, .3, .02}));
      // The tail lies in the plane x 0, so Right is square to it everywhere. The final width of 0
      // closes the tip.
      t.Loft(
          {{tail[0], .022}, {tail[1], .026}, {tail[2], .03}, {tail[3], .032}, {{0, 1.01, -.24}, 0}},
          stripe, {8, 2, {}, 1, [](Vector3) { return Vector3::Right(); }});
    },
    {0x8a5238});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
