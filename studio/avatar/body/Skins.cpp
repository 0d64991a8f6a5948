/*
 * Registers two works for each skin number: one paints the pictures for body and head, the other
 * photographs a mannequin that wears them. The work is done in the constructor of Skin, so
 * building the array is enough, and the objects themselves hold no data. The names tie the two
 * works together.
 */
#include "engine/graphics/Texture.h"
#include "studio/avatar/kit/Mannequin.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

// A skin has no model. Its row names "avatar/skin/ch004_skn_<number>", from which the app forms the
// keys of these two pictures.
struct Skin {
  Skin(const std::string& number, Paint colour) {
    const std::string name = "avatar/skin/ch004_skn_" + number;
    // Copies its captures, because it can run after the constructor's parameters and locals are
    // gone.
    Commission{name, [=](Work& work) {
                 for (const auto& [code, paint] :
                      {std::pair{"bdy_", &PaintBodySkin}, {"hed_", &PaintHeadSkin}}) {
                   const auto swatch = [=](Tailor& t) { t.Piece("skin"), paint(t, colour); };
                   // Number 002 gives ch004_bdy_002_col.png and ch004_hed_002_col.png.
                   work.Write("Avatar/avatar/skin/ch004_" + (code + number) + "_col.png",
                              Tailor::Swatch(swatch, {}));
                 }
               }};

    std::vector<std::string> after = Mannequin::Plain();
    // The photograph wears the pictures of this skin, so it must wait for them as well as for the
    // plain outfit.
    after.push_back(name);
    Commission{name + "/picture",
               [=](Work& work) {
                 Mannequin mannequin(work);
                 mannequin.WearOutfit(Mannequin::Plain());
                 mannequin.WearSkin(number);
                 mannequin.Strike(Acting::Standing());
                 work.Write("Avatar/avatar/skin/" + number + ".png",
                            mannequin.Photograph({{0, 1.2, 0}, .28, 10})->EncodePng());
               },
               after};
  }
};

// The first has the same colour as the base body is painted with.
const Skin skins[] = {{"001", FairSkin}, {"002", 0xeebf98}, {"003", 0xa06a46},
                      {"004", 0xffe6de}, {"005", 0xf8d2b2}, {"006", 0xc48a60}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
