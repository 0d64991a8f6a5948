/*
 * Sews the base body with its head, hair, limbs and underwear, writes it as a model, and
 * separately photographs a mannequin for the face's picture. Piece opens a named part and what is
 * sewn next belongs to it, so the order of calls in BaseBody decides which part the shapes end up
 * in.
 */
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Mannequin.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

constexpr Paint Underwear = 0xe8ecf5;

void Limbs(Tailor& t) {
  // Opens the piece before it paints, since the skin is painted onto the open piece, and sews just
  // the right side, which Pair mirrors. Each piece needs its own coat of skin.
  const auto skinPiece = [&](const char* name, const std::function<void()>& rightSide) {
    t.Piece(name, Fabric::BodySkin);
    PaintBodySkin(t, FairSkin);
    t.Pair(rightSide);
  };
  skinPiece("arm_obj", [&] { BareArm(t); });
  skinPiece("hand_obj", [&] { BareHand(t); });
  // Stops at height .2, where the ankle piece begins, so that the two meet; change both numbers
  // together.
  skinPiece("leg_obj", [&] { OnLeg(t), Bare(t.Loft(LegRings(.58, .2), FairSkin, {10, 0})); });
  skinPiece("ankle_obj", [&] { OnLeg(t), Bare(t.Loft(LegRings(.2, .06), FairSkin, {10, 0})); });
  skinPiece("foot_obj", [&] { Bare(FootShape(t, FairSkin)); });
}

void BaseBody(Tailor& t) {
  t.MakeWhole();
  BareHead(t);
  PlainFace(t, 0xb0703a);
  Hairdo hair(t);
  hair.Fringe({.End = 68, .Sides = 100});
  hair.Back({.End = 116, .Tuck = .5});
  Limbs(t);
  t.Piece("torso_obj");
  Bodice(t, Underwear, {.Ease = -.002, .Hem = .68});
  Sleeves(t, Sleeve::Short, Underwear, Underwear);
  t.Piece("hip_obj");
  Trousers(t, Underwear.Darker(.25), Underwear, {.Hem = .49});
}

const Commission body("ch004_bdy_001", [](Work& work) {
  // BaseBody never reads this paint itself; it reaches the kit's functions through the tailor.
  work.Write("Avatar/ch004_bdy_001.glb", WriteGlb(Tailor::Sew(BaseBody, {0x8a5238})));
});

// The list at the end names the works that the plain outfit needs finished before it can be
// photographed.
const Commission picture(
    "avatar/face/round/picture",
    [](Work& work) {
      Mannequin mannequin(work);
      mannequin.WearOutfit(Mannequin::Plain());
      mannequin.Strike(Acting::Standing());
      work.Write("Avatar/avatar/face/round.png",
                 mannequin.Photograph({{0, 1.2, 0}, .32, 0})->EncodePng());
    },
    Mannequin::Plain());

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
