// What the shop sells together is shown together.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio {
namespace {

// A work and the picture that it makes, without the suffix.
struct Item {
  std::string Work;
  std::string Picture;
};

Item Worn(const std::string& name) {
  return {"avatar/" + name + "/picture", "Avatar/avatar/" + name};
}
Item Emote(const std::string& name) {
  return {"motion/" + name + "/picture", "Avatar/emote/" + name};
}
Item Piece(const std::string& name) {
  return {"rooms/interior/" + name, "Room/interior/" + name};
}
// One work makes all the styles, so the name only chooses among its pictures.
Item Style(const std::string& name) {
  return {"rooms/styles", "Room/room/" + name};
}

// From the upper left to the lower right, the last in front.
Commission Set(const std::string& name, std::vector<Item> items) {
  constexpr float Size = 256;
  // Copies the name and the items, since the commission carries this function out of Set.
  const auto make = [=](Work& work) {
    const float size = items.size() > 2 ? Size * .56f : Size * .64f;
    Painter painter(Size, Size);
    for (std::size_t i = 0; i < items.size(); ++i) {
      const bool isLow = items.size() > 2 ? i > 1 : i > 0, isAlone = items.size() == 3 && i == 2;
      // Two pictures are 163.84 wide and stand at (0, 0) and (92.16, 92.16), so they overlap.
      // Three or four are 143.36 wide, and the third of three is centred below at x 56.32. A fifth
      // would land on the third, so a set holds four at most.
      const Rect place{(Size - size) * (isAlone ? .5f : i % 2), isLow ? Size - size : 0, size,
                       size};
      // Push and Pop keep the rounded clip to this one picture; without them it would cut the next
      // one too.
      painter.Push();
      painter.Clip(place, 20);
      painter.Draw(*Texture::Decode(work.Read(items[i].Picture + ".png")), place);
      painter.Pop();
    }
    work.Write("Basics/shop/" + name + ".png", painter.ToTexture()->EncodePng());
  };
  std::vector<std::string> works;
  for (const Item& item : items) works.push_back(item.Work);
  // unique only drops equal neighbours, so the sort has to come first. Two cushions leave one work
  // here but are still drawn twice, because make goes through the items.
  std::ranges::sort(works);
  works.erase(std::ranges::unique(works).begin(), works.end());
  return {"treasures/shop/" + name, make, works};
}

// Each name becomes a file in Basics/shop, where the banners and the coin pictures are written
// too, so it has to differ from theirs.
const Commission sets[] = {
    Set("flower_outfit", {Worn("neck/bow_tie"), Worn("bottoms/skirt_dots")}),
    Set("flower_room", {Style("wall_blossom"), Piece("flower_stand")}),
    Set("lantern_outfit", {Worn("set/happi"), Worn("handheld/fan")}),
    Set("music_outfit", {Worn("head/headphones"), Worn("tops/jacket_red")}),
    Set("music_emotes", {Emote("dance"), Emote("cheer")}),
    Set("star_signs", {Worn("freckles/ch004_star"), Worn("handback/tattoo")}),
    Set("wings_and_scarf", {Worn("back/wings"), Worn("neck/scarf")}),
    Set("sailor_outfit", {Worn("tops/sailor"), Worn("socks/knee"), Worn("bottoms/skirt_check"),
                          Worn("shoes/strap_pink")}),
    Set("station_outfit", {Worn("set/uniform"), Worn("waist/pouch")}),
    Set("walk_outfit", {Worn("head/cap"), Worn("tops/tshirt_star"), Worn("bottoms/shorts"),
                        Worn("shoes/sneakers_blue")}),
    Set("tatami_room",
        {Style("floor_tatami"), Piece("paper_lantern"), Piece("cushion"), Piece("cushion")}),
    Set("concert_room", {Piece("speaker"), Piece("speaker"), Piece("microphone")}),
};

}  // namespace
}  // namespace Zorvan::Studio
