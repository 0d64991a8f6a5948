/*
 * Paints the menu board that stands for a shop. Menu looks up the first dish that fits the shop's
 * trade, and the dish brings its own texts, price and drawing function. The drawings keep to the
 * upper part of the board, as the name, the English and the price are written below them from 135
 * down.
 */
#include "studio/places/Palette.h"
#include "studio/places/pictures/Shop.h"

namespace Zorvan::Studio {

using namespace Palette;

namespace {

constexpr Paint Blackboard = 0x2f4a44, Chalk = 0xf4f0e4;

// Drawn around (100, 84), some 90 wide.
void Cup(Brush& brush) {
  // The handle comes first so that the cup covers the half of the ring that would show inside it.
  brush.Ring(132, 84, 13, Chalk, 5);
  brush.Box(66, 64, 62, 46, Chalk, 14);
  brush.Oval(97, 67, 28, 6, 0x9a6440);
  for (const float x : {84, 97, 110}) brush.Line({{x, 54}, {x + 5, 47}, {x, 40}}, Chalk, 3);
}

void Bowl(Brush& brush, Paint soup, Paint bowl) {
  brush.Shape({{54, 76}, {146, 76}, {132, 104}, {116, 116}, {84, 116}, {68, 104}}, bowl);
  brush.Oval(100, 76, 46, 11, Chalk);
  // Smaller than the oval beneath it, so a pale rim stays visible around the soup.
  brush.Oval(100, 76, 41, 8, soup);
}

void Noodles(Brush& brush) {
  Bowl(brush, 0xf0c070, Red);
  for (float x = 72; x < 104; x += 7) brush.Line({{x, 72}, {x + 7, 78}, {x + 14, 73}}, Cream, 2.5f);
  brush.Dot(118, 74, 7, Chalk);
  brush.Dot(118, 74, 4, 0xffb030);
  for (const float x : {120, 130}) brush.Line({{x, 70}, {x + 24, 38}}, 0xd09058, 4);
}

void Bun(Brush& brush) {
  // Four discs and the box below share one colour and merge into a single outline.
  for (const Vector2 puff : {Vector2{72, 92}, {92, 78}, {114, 80}, {130, 94}})
    brush.Dot(puff.X, puff.Y, 20, 0xe8a858);
  brush.Box(58, 92, 86, 22, 0xe8a858, 11);
  for (const float x : {80, 100, 120}) brush.Line({{x, 74}, {x - 8, 92}}, 0xfff0cc, 5);
}

void Skewers(Brush& brush, Paint first, Paint second, Paint third) {
  for (const float y : {68, 100}) {
    brush.Line({{50, y + 8}, {154, y - 8}}, 0xd8a868, 4);
    // The pieces follow the slope of the stick, which rises 16 over 104 units: 24 to either side
    // of the middle makes about 4.
    brush.Dot(76, y + 4, 13, first);
    brush.Dot(100, y, 13, second);
    brush.Dot(124, y - 4, 13, third);
  }
}

void CrabOnRice(Brush& brush) {
  Bowl(brush, Chalk, 0x4c70b8);
  brush.Oval(100, 66, 26, 16, Red);
  for (const float side : {-1, 1}) {
    brush.Line({{100 + side * 22, 62}, {100 + side * 38, 48}}, Red, 5);
    brush.Dot(100 + side * 40, 44, 8, Red);
    brush.Dot(100 + side * 8, 56, 3, Ink);
  }
}

void Pie(Brush& brush) {
  brush.Shape({{52, 74}, {132, 52}, {148, 86}, {58, 104}}, 0xf08a2c);
  brush.Shape({{58, 104}, {148, 86}, {148, 98}, {58, 116}}, 0xd8a058);
  // The crust runs along the right edge of the top, from (132, 52) to about (148, 86).
  for (const float x : {132, 140, 148}) brush.Dot(x, 52 + (x - 132) * 2.1f, 9, 0xe8b468);
  brush.Dot(92, 70, 11, Chalk);
}

void CandyApple(Brush& brush) {
  brush.Line({{100, 88}, {100, 118}}, 0xd8a868, 5);
  brush.Dot(92, 74, 22, Red);
  brush.Dot(108, 74, 22, Red);
  brush.Oval(88, 66, 8, 4, Chalk, 35);
}

struct Dish {
  // Being a string_view, it is compared by its text; two plain pointers would be compared by
  // address.
  std::string_view Trade;
  const char* Name;
  const char* English;
  const char* Price;
  // A plain function pointer, so an entry can use a lambda only if it captures nothing.
  void (*Draw)(Brush&);
};

const Dish dishes[] = {
    {"らーめん", "月見らーめん", "MOON RAMEN", "¥850", Noodles},
    {"焼きたて", "雲パン", "CLOUD BUN", "¥220", Bun},
    {"甘味処", "三色だんご", "DUMPLINGS", "¥300",
     [](Brush& brush) { Skewers(brush, 0xff9cb8, Chalk, 0x8cc860); }},
    {"やきとり", "やきとり", "CHICKEN SKEWERS", "¥380",
     [](Brush& brush) { Skewers(brush, 0xc87838, 0x8cc860, 0xc87838); }},
    {"かに料理", "かに丼", "CRAB ON RICE", "¥1480", CrabOnRice},
    {"パイ", "かぼちゃパイ", "PUMPKIN PIE", "¥360", Pie},
    {"おかし", "りんご飴", "CANDY APPLE", "¥280", CandyApple},
    {"お茶", "抹茶", "GREEN TEA", "¥520", [](Brush& brush) { Bowl(brush, 0x8cc050, 0xb07858); }},
    {"", "みなもブレンド", "HOUSE COFFEE", "¥450", Cup}};

}  // namespace

Picture Shop::Menu() const {
  // An empty trade fits every shop and the first match wins, so such an entry has to come last. It
  // also guarantees a match: without it, a trade that is not listed would dereference the end of
  // the array.
  const Dish& dish = *std::ranges::find_if(dishes, [this](const Dish& one) {
    return one.Trade.empty() || one.Trade == Trade;
  });
  // Holding the dish by reference is fine because the array lasts as long as the program does.
  return {std::string("menu ") + dish.English, 2, 2, [&dish](Brush& brush) {
            brush.Ground(0xc08a5c);
            brush.Box(10, 8, 180, 184, Blackboard, 4);
            brush.Text("本日のおすすめ", 100, 25, 18, 0xffd0dc, 164);
            dish.Draw(brush);
            brush.Text(dish.Name, 100, 135, 27, Chalk, 166);
            brush.Text(dish.English, 100, 155, 12, Chalk, 166);
            brush.Text(dish.Price, 100, 176, 25, 0xffe27a);
          }};
}

}  // namespace Zorvan::Studio
