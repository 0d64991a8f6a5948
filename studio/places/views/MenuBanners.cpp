// The wide pictures of the move menu, with each place's name in either language.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/kit/Brush.h"
#include "studio/places/PlaceStill.h"

namespace Zorvan::Studio {
namespace {

// Takes one still of each of four places and writes it twice, lettered in Japanese and in English.
// Make turns a Banner into a commission; when that runs, PlaceStill supplies the picture, and
// Lettered puts it on a new canvas with a dark fade and the name, so the two languages share the
// picture but not the lettering.
constexpr int Width = 1024, Height = 352;

struct Banner {
  // The table below fills these by position, so a swapped pair of strings would still compile.
  std::string Path, Bundle, Place, Hour;
  Vector3 Eye, Target;
  std::string Japanese, English;
};

std::string Lettered(const Texture& picture, const std::string& name) {
  constexpr Paint Night = 0x17152e;
  Painter painter(Width, Height);
  Brush brush(painter);
  painter.Draw(picture, {0, 0, Width, Height});
  // Goes from clear at y 202 to 80 percent dark at the lower edge. It must follow the picture and
  // precede the white name, which needs the dark ground.
  brush.Fade(0, Height - 150, Width, 150, Night.Faded(0), Night.Faded(.8f));
  brush.Text(name, Width / 2.f, Height - 56, 60, 0xffffff);
  return painter.ToTexture()->EncodePng();
}

Commission Make(Banner banner) {
  // Copies the banner, since the parameter does not outlive this call.
  const auto make = [=](Work& work) {
    PlaceStill still(work, banner.Bundle, banner.Place, banner.Hour);
    const auto picture = still.Take({.Width = Width,
                                     .Height = Height,
                                     .Eye = banner.Eye,
                                     .Target = banner.Target,
                                     .FieldOfView = 30});
    work.Write(banner.Path + "_ja.png", Lettered(*picture, banner.Japanese));
    work.Write(banner.Path + "_en.png", Lettered(*picture, banner.English));
  };
  return {"banners/" + banner.Place, make, {"places/" + banner.Place}};
}

const Commission all[] = {
    Make({"Maps/menu/plaza",
          "Plaza",
          "plaza",
          "day",
          {-2, 1.9, -3},
          {0, 2.8, 14},
          "みなも広場",
          "Minamo Plaza"}),
    Make({"Maps/menu/riverside",
          "Riverside",
          "riverside",
          "dusk",
          {-.8, 2, 86.4},
          {0, 2.8, 104},
          "水辺の通り",
          "Riverside Street"}),
    Make({"Maps/menu/expo",
          "Expo",
          "expo",
          "dusk",
          {-1, 2, -19},
          {0, 3.4f, 0},
          "みなも万博",
          "Minamo Expo"}),
    Make({"Maps/menu/hill",
          "Hill",
          "hill",
          "night",
          {-1, 3.4, -2},
          {0, 4.8, 14},
          "星見の丘",
          "Stargazer Hill"}),
};

}  // namespace
}  // namespace Zorvan::Studio
