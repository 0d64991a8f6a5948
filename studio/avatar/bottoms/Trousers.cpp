/*
 * Turns a cut into a tailoring function, so that the garments in the table differ just in
 * measurements and colours.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

Tailor::Description Cut(TrouserCut cut) {
  // Copies the cut, since the function is called after Cut has returned.
  return [=](Tailor& t) {
    PaintSeams(Garment(t, "bottoms_obj", .4, .75), t.Trim.Faded(.7));
    Trousers(t, t.Main, t.Main.Lighter(.35), cut);
  };
}

// Hem is a height: .41 gives longer legs than .47.
const Part parts[] = {
    {"bottoms/ch004_jeans", Cut({}), {0x5d86c2, 0xf3d9a0}},
    {"bottoms/trousers_black", Cut({}), {0x474659, 0x777690}},
    {"bottoms/trousers_khaki", Cut({.Ease = .006}), {0x8f9a68, 0x5c6640}},
    {"bottoms/shorts", Cut({.Hem = .44}), {0x6f96cc, 0xf3d9a0}},
    {"bottoms/shorts_sand", Cut({.Hem = .41, .Ease = .002}), {0xd9c191, 0x9a8050}},
    {"bottoms/shorts_pink", Cut({.Hem = .47}), {0xf08fb0}},
};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
