/*
 * Paints a shop's fascia, tall sign and the view through its window. The signs take a copy of the
 * Shop, while the interior needs its goods alone: it paints the room, lets Wares choose what
 * stands in it, then adds lamps and reflections on top. Most goods go through Shelves, which calls
 * back for each place on its boards. Random rolls vary sizes and colours within fixed positions.
 */
#include "studio/places/pictures/Shop.h"

#include "studio/places/Palette.h"

namespace Zorvan::Studio {

using namespace Palette;

namespace {

constexpr Paint Shelf = 0x8a5238;

Paint AnyColour(Brush& brush) {
  return brush.Roll.OneIn(7) ? Cream : Candy(brush.Roll.Below(6)).Darker(brush.Roll(0, .25f));
}

// Three shelves; `ware` paints what stands at x on a shelf at y.
void Shelves(Brush& brush, float step, auto ware) {
  // Shelves lie at 84, 120 and 156. The shadow comes before the goods so that they stand in front
  // of it, and the board after them so that it covers their feet.
  for (float y = 84; y < 170; y += 36) {
    brush.Box(-10, y - 30, 320, 8, Ink.Faded(.1f));
    for (float x = 8 + step / 2; x < 296 - step / 2; x += step) ware(x, y);
    brush.Box(-10, y, 320, 5, Shelf);
  }
  for (const float x : {0, 148, 295}) brush.Box(x, 50, 5, 112, Shelf);
}

void Counter(Brush& brush) {
  for (float x = 10; x < 180; x += 11) {
    for (const float y : {72, 100}) {
      // Subtracting the height from the shelf's y keeps the bottles standing on the board however
      // tall they are.
      const float height = brush.Roll(11, 19);
      brush.Box(x, y - height, 7, height, AnyColour(brush).Darker(.2f), 3);
    }
  }
  for (const float y : {72, 100}) brush.Box(4, y, 182, 4, Shelf);
  brush.Box(200, 48, 88, 56, 0x2f4a44, 3);
  for (float y = 58; y < 100; y += 10) brush.Box(208, y, brush.Roll(40, 70), 3, Cream);
  // Starts at -2 so that the boards run past the left edge; i % 2 is -1 for -1, which still counts
  // as true, so the two shades keep alternating.
  for (int i = -2; i < 52; ++i) brush.Box(i * 6, 126, 6, 44, i % 2 ? Shelf : Shelf.Lighter(.1f));
  brush.Box(-10, 121, 320, 7, 0xf8d8a0);
  for (float x = 26; x < 300; x += 50) {
    brush.Box(x + brush.Roll(4, 16), 113, 13, 8, White, 3);
    brush.Box(x - 1.5f, 154, 3, 32, Ink);
    brush.Oval(x, 186, 10, 2, Ink);
    brush.Box(x - 12, 149, 24, 7, Red, 3);
  }
}

void Clothes(Brush& brush) {
  for (float x = 26; x < 300; x += 50) {
    // The second colour is darkened further to set it off from the top, and serves for both the
    // skirt and the hat.
    const Paint top = AnyColour(brush), bottom = AnyColour(brush).Darker(.4f);
    brush.Box(x - 1.5f, 70, 3, 112, 0x6a4a40);
    brush.Oval(x, 182, 12, 3, 0x6a4a40);
    brush.Oval(x, 70, 8, 9, White);
    brush.Oval(x, 63, 15, 3.5f, bottom);
    brush.Box(x - 8, 54, 16, 10, bottom, 4);
    brush.Shape({{x - 11, 118}, {x + 11, 118}, {x + 19, 156}, {x - 19, 156}}, bottom);
    brush.Box(x - 19, 81, 38, 19, top, 8);
    brush.Box(x - 12, 82, 24, 40, top, 4);
  }
}

void Games(Brush& brush) {
  for (float x = 8; x < 290; x += 49) {
    brush.Box(x, 60, 41, 120, AnyColour(brush), 5);
    brush.Star(x + 20, 70, 7, White);
    brush.Box(x + 4, 82, 33, 46, 0xd8fbff, 3);
    brush.Line({{x + 20, 82}, {x + 20, 98}, {x + 14, 104}}, Iron, 1.5f);
    // The lowest roll puts a prize's bottom at 123 + 5 = 128, just on the lower edge of the
    // window.
    for (int i = 0; i < 4; ++i)
      brush.Dot(x + 9 + i * 7.5f, brush.Roll(114, 123), 5, AnyColour(brush));
    brush.Box(x, 134, 41, 8, Ink);
  }
}

// Each kind of goods has its case and there is no default, so a new value of Goods needs one here
// or its shelves stay empty. The lambdas may hold the brush by reference because Shelves calls
// them before it returns.
void Wares(Brush& brush, Goods goods) {
  switch (goods) {
    case Goods::Counter:
      return Counter(brush);
    case Goods::Clothes:
      return Clothes(brush);
    case Goods::Games:
      return Games(brush);
    case Goods::Books:
      return Shelves(brush, 7.5f, [&](float x, float y) {
        const float height = brush.Roll(16, 26);
        // One place in nine stays empty, as a gap in the row.
        if (!brush.Roll.OneIn(9)) brush.Box(x - 3, y - height, 6.5f, height, AnyColour(brush), 1);
      });
    case Goods::Bread:
      return Shelves(brush, 28, [&](float x, float y) {
        // Only the top shelf, at 84, is above 100, so it holds cakes and the two below hold
        // loaves.
        const bool isCake = y < 100;
        brush.Box(x - 11, y - 17, 22, 17, isCake ? AnyColour(brush).Lighter(.5f) : 0xc87830, 7);
        if (isCake) return brush.Dot(x, y - 19, 3.5f, Red);
        for (const float cut : {-5, 0, 5}) brush.Oval(x + cut, y - 11, 4, 1.1f, 0xffe8b8, -60);
      });
    case Goods::Flowers:
      return Shelves(brush, 28, [&](float x, float y) {
        const Paint bloom = Candy(brush.Roll.Below(5));
        brush.Oval(x, y - 16, 12, 8, 0x4c9c54);
        brush.Box(x - 6, y - 10, 12, 10, Cream, 2);
        for (int i = 0; i < 6; ++i) {
          brush.Dot(x + brush.Roll(-9, 9), y - brush.Roll(16, 27), 3.6f, bloom.Lighter(i * .08f));
        }
      });
    case Goods::Records:
      return Shelves(brush, 28, [&](float x, float y) {
        brush.Box(x - 12, y - 25, 24, 25, AnyColour(brush), 1);
        brush.Dot(x, y - 12.5f, 9, Ink);
        brush.Dot(x, y - 12.5f, 3.5f, AnyColour(brush));
      });
    case Goods::Groceries:
      return Shelves(brush, 35, [&](float x, float y) {
        const Paint fruit =
            brush.Roll.Of<Paint>({0xf0503c, 0xffa030, 0x8ccc50, 0xffdc50, 0x9c60c8});
        // Odd fruits sit 7 higher than even ones, which makes two layers; the crate is painted
        // afterwards and hides the lower part of the heap.
        for (int i = 0; i < 7; ++i) brush.Dot(x - 12 + i * 4, y - 11 - i % 2 * 7, 5, fruit);
        brush.Box(x - 16, y - 9, 32, 9, 0xe8c088, 2);
      });
  }
}

}  // namespace

Picture Shop::Fascia() const {
  // The painter keeps a copy of the shop, so it does not depend on this object still being there.
  // The copy shares the text pointers, which therefore have to outlive the picture.
  return {std::string("fascia ") + NameEn, 4, 1, [shop = *this](Brush& brush) {
            const Paint ground = shop.HasPaleSign ? Cream : shop.Colour;
            const Paint ink = shop.HasPaleSign ? shop.Colour : Cream;
            brush.Ground(ground);
            brush.Dot(48, 50, 33, ink);
            // Takes the first three bytes, which is one kana or kanji in UTF-8. A name that starts
            // with a Latin letter would give three letters instead.
            brush.Text(std::string_view(shop.Name, 3), 48, 50, 42, ground);
            brush.Text(shop.Name, 238, 38, 49, ink, 296);
            brush.Text(shop.NameEn, 238, 80, 20, ink);
          }};
}

Picture Shop::TallSign() const {
  return {std::string("tall sign ") + NameEn, 1, 3, [shop = *this](Brush& brush) {
            const Paint ink = shop.HasPaleSign ? shop.Colour : White;
            // The ground keeps the shop's colour even for a pale sign, where it shows as a margin
            // of 5 around the cream.
            brush.Ground(shop.Colour);
            if (shop.HasPaleSign) brush.Box(5, 5, 90, 290, Cream, 12);
            brush.Frame(5, 5, 90, 290, Cream, 3.5f, 12);
            brush.Column(shop.Trade, 50, 150, 68, ink, 268);
          }};
}

Picture Shop::Interior() const {
  // Only the goods go into the name and the painter, so shops with the same goods have the same
  // interior.
  return {
      "interior " + std::to_string(static_cast<int>(Goods)), 3, 2, [goods = Goods](Brush& brush) {
        const bool isNeon = goods == Goods::Games || goods == Goods::Records;
        brush.Ground(0xb07850);
        brush.Fade(-10, -10, 320, 176, isNeon ? 0xc9a0ff : 0xffe4a8, isNeon ? 0x5a3fb0 : 0xd89458);
        brush.Box(-10, -10, 320, 24, Paint(0x6a3c30).Faded(.5f));
        Wares(brush, goods);
        for (float x = 50; x < 300; x += 100) {
          // Five faint discs of radius 14 to 38 lie on top of one another, so the glow is
          // strongest near the lamp.
          for (float halo = 14; halo < 44; halo += 6) brush.Dot(x, 28, halo, White.Faded(.1f));
          brush.Box(x - 1, 0, 2, 22, Ink);
          brush.Oval(x, 28, 11, 9, White);
        }
        // Slanted streaks over everything else, like reflections in the window pane.
        for (const float x : {70, 210}) brush.Oval(x, 100, 190, 12, White.Faded(.07f), -63);
      }};
}

}  // namespace Zorvan::Studio
