// The faces of the people who live in the city, for when they speak. What they wear in the streets
// stands in masterNpcAvatars.txt.
#include "engine/graphics/Texture.h"
#include "studio/avatar/kit/Mannequin.h"
#include "studio/news/Extra.h"

namespace Zorvan::Studio {
namespace {

// Photographs a row of dressed figures, one picture per person. Each entry of the table at the end
// constructs a Portrait, whose constructor gathers the keys of the pieces needed and hands
// Commission a function that dresses, poses and photographs the figure. An Accessory is kept apart
// from the Outfit because it is worn in a second step, at an attach point of its own. An empty Key
// means that there is none.
struct Accessory {
  std::string Key;
  std::string AttachPoint;
};

// Has no fields: constructing one is its whole effect, and the array of them exists only to run
// the constructors.
struct Portrait {
  Portrait(const std::string& name, Outfit outfit, Accessory accessory = {}) {
    // The pieces the picture is made of, listed for Commission. A skin of "004" gives
    // avatar/skin/ch004_skn_004. Whatever the figure wears should appear here as well, since the
    // list is put together by hand beside the dressing code and nothing compares the two.
    std::vector<std::string> after{"ch004_bdy_001", "avatar/skin/ch004_skn_" + outfit.Skin};
    // Parts are written without their "avatar/" prefix: hair/bob_navy becomes
    // avatar/hair/bob_navy.
    for (const std::string& part : outfit.Parts) after.push_back("avatar/" + part);
    // An accessory's key already carries its prefix and goes in unchanged. The outfit's Hat is not
    // looked at, so headwear in this table has to come as an accessory.
    if (!accessory.Key.empty()) after.push_back(accessory.Key);
    // Captures copies, because `name`, `outfit` and `accessory` end with the constructor;
    // references would dangle if the function ran later.
    const auto shoot = [=](Work& work) {
      const auto figure = Dressed(outfit, {}, work, nullptr);
      // The same test as for the list above, so that somebody without an accessory, such as sora,
      // goes through neither step.
      if (!accessory.Key.empty()) figure->Wear(accessory.Key, accessory.AttachPoint);
      // Smiling leaves everybody their own mouth; a laugh looks the same on all.
      figure->Strike(Acting::Standing().Look({0, -6, 4}).Face(Acting::Glad));
      // The name is the file name here and part of the commission's name below, so two entries
      // with the same one would write to the same file.
      work.Write("Maps/npc/" + name + ".png",
                 figure->Photograph({{0, 1.21, .03}, .4, 10})->EncodePng());
    };
    // A temporary that is gone at the end of this statement, so its constructor has to pass on or
    // copy whatever must outlast it.
    Commission{"people/" + name, shoot, after};
  }
};

// Each entry gives a name, an outfit and, if wanted, an accessory with its attach point. The
// outfit's braces hold the parts first and the skin number last. To add a person, add an entry;
// the constructor derives the keys and the path from it.
const Portrait portraits[] = {
    {"hina",
     {{"hair/ponytail_blond", "eye/lashes_blue", "mouth/cheerful", "set/uniform"},
      {"arm_obj"},
      "004"},
     {"avatar/head/beret", "head_attach"}},
    {"koharu",
     {{"hair/buns_ginger", "eye/bright_amber", "mouth/cheerful", "tops/tshirt_heart"}, {}, "004"},
     {"avatar/head/headband", "head_attach"}},
    {"gen",
     {{"hair/swept_grey", "eye/gentle_brown", "eyebrow/bold", "mouth/calm", "set/happi"},
      {"arm_obj"},
      "002"},
     {"avatar/head/straw_hat", "head_attach"}},
    {"nagi",
     {{"hair/bob_navy", "eye/gentle_violet", "mouth/calm", "tops/cardigan"}, {"arm_obj"}, "001"},
     {"avatar/face/glasses", "eye_attach"}},
    {"haru",
     {{"hair/spiky_blond", "eye/bright_green", "mouth/grin", "tops/jacket_red"},
      {"arm_obj"},
      "005"},
     {"avatar/back/backpack", "back_attach"}},
    {"tomo",
     {{"hair/wavy_lilac", "eye/sharp_amber", "mouth/calm", "tops/sweater_green"},
      {"arm_obj"},
      "006"},
     {"avatar/neck/scarf", "neck_attach"}},
    {"luca",
     {{"hair/curls_pink", "eye/starry_rose", "mouth/grin", "tops/tshirt_star"}, {}, "003"},
     {"avatar/head/headphones", "head_attach"}},
    {"uta",
     {{"hair/long_navy", "eye/lashes_rose", "mouth/cat", "set/dress"}, {}, "004"},
     {"avatar/ear/ch004_drops", "ear_attach_L"}},
    {"tetsu",
     {{"hair/short_black", "eye/sharp_brown", "eyebrow/bold", "mouth/grin", "set/happi"},
      {"arm_obj"},
      "003"},
     {"avatar/head/cap", "head_attach"}},
    {"ume",
     {{"hair/buns_grey", "eye/gentle_brown", "eyebrow/short", "mouth/ch004_smile",
       "tops/cardigan_camel"},
      {"arm_obj"},
      "001"},
     {"avatar/face/glasses", "eye_attach"}},
    {"sora", {{"hair/curls_black", "eye/gentle_brown", "tops/hoodie_yellow"}, {"arm_obj"}, "005"}},
    {"minato",
     {{"hair/ponytail_navy", "eye/gentle_blue", "mouth/calm", "tops/sweater_red"},
      {"arm_obj"},
      "002"},
     {"avatar/head/cap", "head_attach"}},
    {"rin",
     {{"hair/bob_black", "eye/sharp_green", "mouth/smirk", "tops/shirt"}, {"arm_obj"}, "001"},
     {"avatar/neck/bow_tie", "neck_attach"}},
    {"hoshino",
     {{"hair/wavy_navy", "eye/starry_blue", "mouth/calm", "tops/hoodie_mint"}, {"arm_obj"}, "004"},
     {"avatar/face/glasses", "eye_attach"}},
    {"yuki",
     {{"hair/long_lilac", "eye/starry_violet", "mouth/ch004_smile", "tops/hoodie"},
      {"arm_obj"},
      "004"},
     {"avatar/ear/ch004_stars", "ear_attach_L"}},
    {"taki",
     {{"hair/ponytail_ginger", "eye/bright_green", "mouth/cheerful", "tops/jacket"},
      {"arm_obj"},
      "006"},
     {"avatar/back/backpack", "back_attach"}},
    {"midori",
     {{"hair/curls_ginger", "eye/gentle_green", "mouth/ch004_smile", "set/overall"}, {}, "005"},
     {"avatar/head/straw_hat", "head_attach"}},
    {"tsuyu",
     {{"hair/ponytail_black", "eye/bright_blue", "mouth/cheerful", "tops/tshirt_heart"}, {}, "001"},
     {"avatar/head/cat_ears", "head_attach"}},
    {"kanade",
     {{"hair/swept_pink", "eye/sharp_violet", "mouth/smirk", "tops/jacket"}, {"arm_obj"}, "003"},
     {"avatar/head/headphones", "head_attach"}},
    {"ren",
     {{"hair/swept_blond", "eye/gentle_amber", "mouth/grin", "tops/cardigan_camel"},
      {"arm_obj"},
      "002"},
     {"avatar/neck/bow_tie", "neck_attach"}},
    {"koyomi",
     {{"hair/twintails_ginger", "eye/bright_green", "mouth/cheerful", "tops/cardigan"},
      {"arm_obj"},
      "004"},
     {"avatar/head/beret", "head_attach"}},
    {"shiori",
     {{"hair/buns_black", "eye/lashes_violet", "mouth/calm", "set/dress"}, {}, "004"},
     {"avatar/face/glasses", "eye_attach"}},
    {"genzo",
     {{"hair/inventor", "eye/gentle_brown", "eyebrow/bold", "mouth/ch004_smile", "set/happi"},
      {"arm_obj"},
      "006"},
     {"avatar/neck/scarf", "neck_attach"}},
    {"suzu",
     {{"hair/twintails_pink", "eye/bright_rose", "mouth/cheerful", "tops/tshirt_heart"}, {}, "004"},
     {"avatar/neck/bow_tie", "neck_attach"}},
    {"jin",
     {{"hair/curls_lilac", "eye/sharp_amber", "mouth/grin", "tops/jacket_red"}, {"arm_obj"}, "003"},
     {"avatar/head/cap", "head_attach"}}};

}  // namespace
}  // namespace Zorvan::Studio
