// The regulars of the Song House and the city's own performers, as their profiles show them;
// songHouseSingers.txt and performers.txt in city/content have their names and clothes. Their
// pictures lie beside the songs, which the city delivers one by one.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/avatar/kit/Mannequin.h"
#include "studio/news/Extra.h"

namespace Zorvan::Studio {
namespace {

// Makes square profile pictures of singers, each a photographed figure on a gradient of its own
// colour. As a SingerPortrait is constructed, it lists the pieces the outfit needs and gives
// Commission the function that dresses, poses, photographs and paints. The table at the end exists
// to run these constructors.
constexpr float Side = 256;

struct SingerPortrait {
  SingerPortrait(const std::string& name, std::uint32_t backdrop, Outfit outfit) {
    std::vector<std::string> after{"ch004_bdy_001", "avatar/skin/ch004_skn_" + outfit.Skin};
    for (const std::string& part : outfit.Parts) after.push_back("avatar/" + part);
    // Hat is a field apart from Parts, so it needs a line of its own to get into the list;
    // "head/headphones" becomes avatar/head/headphones.
    if (!outfit.Hat.empty()) after.push_back("avatar/" + outfit.Hat);
    // Copies the arguments, which do not outlive the constructor.
    const auto shoot = [=](Work& work) {
      const auto figure = Dressed(outfit, {}, work, nullptr);
      figure->Strike(Acting::Standing().Look({0, -6, 4}).Face(Acting::Glad));
      const Color colour = Color::Rgb(backdrop);
      Painter painter(static_cast<int>(Side), static_cast<int>(Side));
      // Runs from the colour moved 45 percent towards white to the colour itself. It has to be
      // painted before the figure, which it would otherwise cover.
      painter.FillGradient({0, 0, Side, Side}, Color::Lerp(colour, Color::White(), .45f), colour);
      painter.Draw(*figure->Photograph({{0, 1.17f, .03f}, .31f, 10}), {0, 0, Side, Side});
      work.Write("Songs/" + name + ".png", painter.ToTexture()->EncodePng());
    };
    Commission{"people/" + name, shoot, after};
  }
};

// The name serves as both file name and commission name, so it must be unique. Entries may stop
// early: singer_1 names only parts and leaves the rest to Outfit's defaults, from which its skin
// key is then built. Only performer_4 goes on to the hat.
const SingerPortrait singers[] = {
    {"singer_1",
     0x8fb8f5,
     {{"hair/long_navy", "eye/lashes_rose", "mouth/cat", "tops/tshirt_heart"}}},
    {"singer_2",
     0xf5cf7a,
     {{"hair/short_black", "eye/bright_green", "eyebrow/bold", "mouth/calm", "tops/jacket_red"},
      {"arm_obj"}}},
    {"singer_3",
     0x9be0c8,
     {{"hair/twintails_pink", "eye/bright_amber", "mouth/cheerful", "set/dress"}, {}, "004"}},
    {"singer_4",
     0xf3a58e,
     {{"hair/spiky_blond", "eye/gentle_brown", "mouth/grin", "tops/sweater_green"},
      {"arm_obj"},
      "002"}},
    {"singer_5",
     0xf7b6cf,
     {{"hair/buns_lilac", "eye/lashes_violet", "mouth/ch004_smile", "tops/sailor"}, {}, "004"}},
    {"singer_6",
     0xb9d88a,
     {{"hair/bob_navy", "eye/gentle_violet", "eyebrow/bold", "mouth/calm", "tops/cardigan"},
      {"arm_obj"},
      "005"}},
    {"singer_7",
     0xc3b1f2,
     {{"hair/ponytail_blond", "eye/starry_violet", "mouth/cheerful", "tops/hoodie"}, {"arm_obj"}}},
    {"performer_1",
     0xf7b6cf,
     {{"hair/twintails_pink", "eye/lashes_violet", "mouth/cheerful", "tops/sailor"}}},
    {"performer_2",
     0x8fb8f5,
     {{"hair/curls_black", "eye/gentle_brown", "mouth/ch004_smile", "tops/hoodie_yellow"},
      {"arm_obj"},
      "005"}},
    {"performer_3",
     0x9a8fd8,
     {{"hair/long_lilac", "eye/starry_violet", "mouth/ch004_smile", "set/dress"}}},
    {"performer_4",
     0x7fc4c9,
     {{"hair/long_brown", "eye/lashes_violet", "mouth/cheerful", "tops/jacket_red"},
      {"arm_obj"},
      "001",
      "head/headphones"}}};

}  // namespace
}  // namespace Zorvan::Studio
