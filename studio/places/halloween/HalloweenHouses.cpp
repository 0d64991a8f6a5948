/*
 * Lists the houses of the lane in one table and builds them in turn. A row gives the foot, the
 * yaw, the width, the colors of wall and roof, and then whatever differs from the defaults of
 * CrookedHouse: shop, floors, hat, depth. Whether a house shows its back is not in the table; the
 * loop works it out from where the house stands.
 */
#include "studio/places/halloween/CrookedHouse.h"
#include "studio/places/halloween/Halloween.h"

namespace Zorvan::Studio::Halloween {

namespace {

// Houses keep pointers to these shops, so they have to stay alive while the houses are built.
constexpr Shop Pies{"かぼちゃパイ", "PUMPKIN PIES", "パイ", 0xf08a2c, Goods::Bread},
    Hats{"魔女の帽子屋", "WITCH HATS", "ぼうし", 0x8c5cd8, Goods::Clothes, true},
    Books{"おばけ古書", "GHOST BOOKS", "古い本", 0x3c6cac, Goods::Books, true},
    Cafe{"黒猫喫茶", "BLACK CAT CAFE", "コーヒー", 0x54408c, Goods::Counter},
    Brooms{"ほうき工房", "BROOM MAKER", "ほうき", 0xb8742c, Goods::Groceries, true},
    Potions{"月夜の薬局", "MOONLIGHT POTIONS", "くすり", 0x2c9c84, Goods::Groceries},
    Toys{"がいこつ玩具", "BONE TOYS", "おもちゃ", 0xe05c84, Goods::Games},
    Sweets{"いたずら飴", "TRICK CANDY", "おかし", 0xe8486c, Goods::Bread, true},
    Flowers{"夜の花屋", "NIGHT FLOWERS", "花", 0x9c5cc8, Goods::Flowers, true};

// The pale colors are for walls, the darker ones below for roofs.
constexpr Paint Mauve = 0xb89cdc, Apricot = 0xf0b488, Sage = 0x9cc4b0, Rose = 0xe09cb4,
                Straw = 0xecd09c, Mist = 0xa4b4e0;
constexpr Paint Plum = 0x6c4c9c, Teal = 0x34748c, Wine = 0x9c4468, Midnight = 0x4c5cac;

}  // namespace

void Houses(Kit& kit) {
  constexpr float west = -StreetHalf, east = StreetHalf;
  // Yaw turns the front to the street: 90 looks towards +x, 270 towards -x, 180 towards -z.
  // Neighbors stand wall to wall: the first is 7 wide around -30.6 and ends at -27.1, where the
  // next, 6.6 wide around -23.8, begins. A changed width therefore means moving the houses beside
  // it.
  const CrookedHouse all[] = {// The street.
                              {{west, 0, -30.6f}, 90, 7, Apricot, Plum, &Sweets},
                              {{west, 0, -23.8f}, 90, 6.6f, Mist, Wine, &Books, 1, true},
                              {{west, 0, -13.1f}, 90, 7.3f, Rose, Teal, &Pies, 2},
                              {{west, 0, -5.8f}, 90, 7.3f, Straw, Plum, &Hats, 1, true},
                              {{east, 0, -30.4f}, 270, 7.1f, Sage, Wine, &Potions, 1, true},
                              {{east, 0, -23.2f}, 270, 7.1f, Mauve, Midnight, &Cafe, 2},
                              {{east, 0, -16.1f}, 270, 7.1f, Straw, Teal, &Toys},
                              {{east, 0, -5.6f}, 270, 6.9f, Apricot, Midnight, &Brooms, 2},
                              {{0, 0, Gate - 2.4f}, 0, 8, Mauve, Wine, &Flowers, 2, true},
                              // The lanes.
                              {{-SquareHalf, 0, -17.4f}, 90, 6.2f, Sage, Midnight},
                              {{-SquareHalf, 0, -11.1f}, 90, 6.2f, Mauve, Wine, nullptr, 1, true},
                              {{-SquareHalf, 0, -4.9f}, 90, 6.2f, Apricot, Teal},
                              {{-SquareHalf, 0, 1.3f}, 90, 6.2f, Mist, Plum, &Flowers},
                              {{SquareHalf, 0, -9}, 270, 7, Rose, Plum},
                              {{SquareHalf, 0, -1.9f}, 270, 7, Sage, Wine, &Cafe, 1, true},
                              {{-13.4f, 0, WestLane}, 0, 4.2f, Straw, Wine, nullptr, 1, true, 5},
                              {{13.4f, 0, EastLane}, 0, 4.2f, Mist, Teal, nullptr, 1, false, 5},
                              // The square's north, and the ends of the gardens.
                              {{-SquareHalf, 0, 20}, 90, 7.8f, Rose, Midnight, &Sweets, 2},
                              {{SquareHalf, 0, 19.7f}, 270, 7.2f, Straw, Plum, &Books, 2},
                              {{-8.2f, 0, North}, 180, 7.2f, Mauve, Teal, &Potions, 1, true},
                              {{8.2f, 0, North}, 180, 7.2f, Apricot, Wine, &Hats, 1},
                              {{0, 0, North}, 180, 8.8f, Mist, Plum, &Pies, 3, true},
                              {{-GardenEnd, 0, 10.2f}, 90, 7, Straw, Wine, nullptr, 1},
                              {{GardenEnd, 0, 9}, 270, 6, Mist, Midnight, nullptr, 1, true}};
  // Takes a copy, because the table is constant and HasBack is still to be set.
  for (CrookedHouse house : all) {
    // True for four houses, those at -13.1 and -5.8 in the west and at -16.1 and -5.6 in the east.
    // The exact comparison works because their x is StreetHalf itself or its negative; a house
    // moved off that line would lose its back door, rear windows and rear gable.
    const bool isInTheMiddle = std::abs(house.Foot.X) == StreetHalf && house.Foot.Z > -17;
    house.HasBack = isInTheMiddle;
    // Each house seeds itself from its foot, so the order of the rows does not change how it
    // looks.
    house.Build(kit);
  }
}

}  // namespace Zorvan::Studio::Halloween
