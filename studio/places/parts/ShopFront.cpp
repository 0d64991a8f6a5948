/*
 * Dresses the ground floor of a house: window and door set back in the wall, pillars and a lintel
 * round them, then an eave or an awning, a sign and the goods on the pavement. One roll decides on
 * which side the door is, and the opening and the wares both follow from it. `isOld` picks between
 * two styles throughout, and the shop's own data supplies the pictures, the colour and the kind of
 * goods.
 */
#include "studio/places/parts/ShopFront.h"

#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Roofs.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/pictures/Windows.h"

namespace Zorvan::Studio {

using namespace Palette;

namespace {

constexpr float WindowHeight = 2.55f, DoorWidth = 1.15f;

// The height is three times the width, and both callers build on that: the flag's .46 gives a
// cloth from .62 to 2.0 on a pole of 2.05, and the tall sign's casing is sized from width * 3.
void BothFaces(Kit& kit, Vector3 foot, float width, float thickness, Paint paint,
               const Shop& shop) {
  for (const float yaw : {90, -90}) {
    const auto face = kit.At(foot, yaw);
    kit.Panel({0, 0, thickness / 2}, {width, width * 3}, paint, shop.TallSign());
  }
}

void Flag(Kit& kit, Vector3 foot, const Shop& shop) {
  const auto near = kit.Shown(Reach::Near);
  kit.Rod(foot, foot + Vector3{0, 2.05, 0}, .018f, White, 4);
  kit.Drum(foot, .13f, .1f, Stone, 6);
  const auto cloth = kit.Of(Finish::CutOut);
  BothFaces(kit, foot + Vector3{0, .62, .25}, .46f, .008f, White.Glowing(.25f), shop);
}

// `doorSide` is 1 or -1.
void WindowAndDoor(Kit& kit, const Shop& shop, float open, float doorSide, Paint trim, bool isOld) {
  // Window and door share the opening without a gap. With `open` at 5 and the door on the +x side,
  // the window is 3.85 wide around -.575 and ends at 1.35, where the door begins and runs to 2.5.
  // `open` has to be larger than DoorWidth.
  const float width = open - DoorWidth, middle = -doorSide * DoorWidth / 2;
  const float door = doorSide * (open - DoorWidth) / 2, z = .02f - ShopRecess;
  const Paint frame = isOld ? DarkWood : Paint(0x5a4450);
  kit.Panel({middle, .1, z}, {width, WindowHeight - .1f}, Backlit, shop.Interior());
  kit.Panel({door, .1, z}, {DoorWidth, WindowHeight - .1f}, Backlit,
            isOld ? Windows::Lattice() : Windows::GlassDoor());
  kit.Box({0, 0, -.15}, {open, .1, .8}, Stone);
  kit.Box({middle, .1, -.08}, {width, .34, .2}, trim);
  for (const float share : {-.5f, 0.f, .5f}) {
    kit.Box({middle + share * (width - .08f), .44, -.08}, {.07, WindowHeight - .44f, .07}, frame);
  }
  if (!isOld) return;
  const auto cloth = kit.Of(Finish::CutOut);
  kit.Panel({door * .7f, 1.8, .12}, {2.1, .72}, shop.Colour.Lighter(.22f).Glowing(.45f),
            Signs::Curtain());
}

// `at` is in front of the window, `corner` beside the door.
void Wares(Kit& kit, const Shop& shop, Vector3 at, Vector3 corner, bool isOld) {
  // Each kind returns from its own case, and there is no default: a new kind of goods puts nothing
  // on the pavement until it gets a case here.
  switch (shop.Goods) {
    case Goods::Counter:
    case Goods::Bread:
      // The angle changes its sign with the side of the door, so the board is mirrored along with
      // the front.
      MenuBoard(kit, corner.WithZ(.75f), kit.Roll(35, 70) * (corner.X > 0 ? -1 : 1), shop.Menu());
      return Planter(kit, at, 1.4f, isOld ? DarkWood : Wood);
    case Goods::Flowers:
      Planter(kit, at, 1.8f, Cream);
      FlowerPot(kit, at + Vector3{.5, 0, .5}, .7f);
      FlowerPot(kit, at + Vector3{-.4, 0, .5}, .6f);
      return FlowerPot(kit, corner, 1.1f);
    case Goods::Groceries:
      Crates(kit, at.WithZ(.6f));
      return Flag(kit, corner, shop);
    case Goods::Games:
      CapsuleMachines(kit, at);
      return Flag(kit, corner, shop);
    case Goods::Records:
      // Adding at.X * .4 moves the machine further from the middle on whichever side the window
      // is: from -1.8 to -2.52.
      VendingMachine(kit, at + Vector3{at.X * .4f, 0, .1}, kit.Roll.Of<Paint>({Red, 0x3c8ce8}));
      return Flag(kit, corner, shop);
    case Goods::Books:
      Bicycle(kit, at.WithZ(.55f), 90, Candy(kit.Roll.Below(6)));
      return Flag(kit, corner, shop);
    case Goods::Clothes:
      Planter(kit, at, 1.4f, shop.Colour.Lighter(.5f));
      return FlowerPot(kit, corner);
  }
}

}  // namespace

void ShopFront(Kit& kit, const Shop& shop, float width, Paint trim, bool isOld) {
  const float open = width - 1, doorSide = kit.Roll.OneIn(2) ? 1 : -1;
  const bool isNeon = shop.Goods == Goods::Games || shop.Goods == Goods::Records;
  WindowAndDoor(kit, shop, open, doorSide, trim, isOld);
  for (const float side : {-1, 1}) {
    // The pillars end .01 short of the full width, so those of adjoining fronts don't touch, and
    // reach .01 into the opening, so no slit is left beside it.
    kit.Box({side * (width / 2 - .26f), 0, -.16}, {.5, ShopHeight, .8}, trim);
    kit.Lamp({side * width / 4, 1.7, 1.1}, isNeon ? Paint(0xe090ff) : Warm, 2.3f, 5.5f);
    if (isOld) {
      const Vector3 lantern{side * (width / 2 - .55f), 2.75, .75};
      PaperLantern(kit, lantern, 0xf04428, 1.25f);
      kit.Rod(lantern, lantern.WithY(2.85f), .012f, Iron, 3);
    }
  }
  kit.Box({0, WindowHeight, -.18}, {open, ShopHeight - WindowHeight, .72}, trim);
  if (isOld) {
    Eave(kit, {0, 3.25, .1}, width, 1.15f, .55f, Slate);
    Signboard(kit, {0, 3.1, .7}, 3.4f, DarkWood, shop.Fascia());
  } else {
    const Paint cloth = shop.Colour.Lighter(.12f);
    Awning(kit, {0, 2.88, .18}, open, 1.15f, cloth,
           kit.Roll.OneIn(4) ? cloth.Lighter(.25f) : Cream);
    Signboard(kit, {0, 2.9, .25}, 3.5f, shop.Colour.Darker(.4f), shop.Fascia());
  }
  // The signs are opposite, which keeps the goods before the window and leaves the doorway free.
  // At a width of 6 with the door on the +x side, `at` is -1.3 and `corner` is 2.7.
  Wares(kit, shop, {-doorSide * (width / 2 - 1.7f), 0, .46}, {doorSide * (width / 2 - .3f), 0, .6},
        isOld);
}

void TallSign(Kit& kit, Vector3 foot, float width, const Shop& shop) {
  const Vector3 middle = foot + Vector3{0, 0, width / 2 + .35f};
  kit.Box(middle - Vector3{0, .05, 0}, {.2, width * 3 + .1f, width + .1f}, Iron);
  // The bracket spans the middle third of the sign's height. It starts .05 inside the wall and
  // ends .35 out, within the casing, which begins at .3.
  kit.Box(foot + Vector3{0, width, .15}, {.08, width, .4}, Iron);
  BothFaces(kit, middle, width, .22f, Backlit, shop);
  kit.Lamp(middle + Vector3{foot.X > 0 ? -.8f : .8f, 1.3, .3}, shop.Colour, 3.5f, 4.5f);
}

}  // namespace Zorvan::Studio
