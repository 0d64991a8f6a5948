/*
 * Lists the stars with their outfits and turns each star into a separate commission that writes
 * its model. The commissions are built from the list while the program starts, before main uses
 * them. They refer to the stars in the list instead of copying them, so the list must stay in
 * place and unchanged. Apart from that, a part's props and side are turned into the name of the
 * matching variant of a dance.
 */
#include "studio/shows/Cast.h"

#include "engine/model/Glb.h"
#include "studio/shows/Performer.h"

namespace Zorvan::Studio {

// A static inside the function is built at the first call, so initializers that run at program
// start can use it in whatever order they come.
const std::vector<Star>& Stars() {
  static const std::vector<Star> stars{
      {"piko",
       {{"hair/twintails_pink", "eye/starry_rose", "mouth/cheerful", "set/dress",
         "shoes/strap_pink"},
        {"ankle_obj"},
        "001"}},
      {"poko",
       {{"hair/twintails_blond", "eye/starry_blue", "mouth/cheerful", "set/dress",
         "shoes/strap_brown"},
        {"ankle_obj"},
        "004"}},
      {"rei",
       {{"hair/long_lilac", "eye/lashes_violet", "mouth/cheerful", "tops/jacket_red",
         "bottoms/skirt_check", "socks/knee", "shoes/boots"},
        {"arm_obj", "ankle_obj"},
        "002"}},
      {"kai",
       {{"hair/spiky_ginger", "eye/sharp_green", "mouth/grin", "tops/jacket",
         "bottoms/trousers_black", "shoes/sneakers_black"},
        {"arm_obj", "leg_obj"},
        "003"}},
      {"nana",
       {{"hair/buns_black", "eye/bright_amber", "mouth/grin", "tops/tshirt_star", "bottoms/shorts",
         "shoes/sneakers_blue"},
        {},
        "005"}}};
  return stars;
}

// The array follows the order of Holds, so a new value there needs an entry here. A mirrored part
// with a lantern turns "sway" into "sway_lantern_left".
std::string DancedBy(const Part& part, const std::string& dance) {
  static constexpr const char* hands[] = {"", "_mic", "_lantern"};
  return dance + hands[static_cast<int>(part.Holding)] + (part.IsMirrored ? "_left" : "");
}

namespace {

std::vector<Commission> CommissionStars() {
  std::vector<Commission> works;
  for (const Star& star : Stars()) {
    // Holding a reference is fine, as the star lives in the static list and not in this loop.
    const auto dress = [&star](Work& work) {
      work.Write("LanternNight/show/" + star.Name + ".glb", WriteGlb(Costumed(work, star.Wears)));
    };
    // The file is given explicitly because emplace_back constructs the commission inside the
    // standard library, where a default source location would name a library header.
    works.emplace_back("shows/cast/" + star.Name, dress, WardrobeOf(star.Wears),
                       std::source_location::current().file_name());
  }
  return works;
}

const std::vector<Commission> stars = CommissionStars();

}  // namespace
}  // namespace Zorvan::Studio
