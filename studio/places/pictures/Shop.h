/*
 * Describes a shop by a few constants from which its pictures are made, and lists the shops of the
 * city. The methods only read the fields and return a Picture that is painted later, so one
 * constant can serve any number of buildings.
 */
#pragma once

#include "studio/kit/Picture.h"

namespace Zorvan::Studio {

enum class Goods { Counter, Books, Clothes, Games, Bread, Flowers, Records, Groceries };

struct Shop {
  const char* Name;
  const char* NameEn;
  // Written down the tall sign, and compared with the trades in the list of dishes to choose the
  // menu, so a changed spelling can change the dish.
  const char* Trade;
  Paint Colour;
  // The type is qualified because the member has the same name and hides it within the struct.
  Studio::Goods Goods;
  // Swaps the roles of cream and the shop's colour on its signs.
  bool HasPaleSign = false;

  Picture Fascia() const;
  Picture TallSign() const;
  Picture Interior() const;
  // The dish of the day, in chalk.
  Picture Menu() const;
};

namespace Shops {

inline constexpr Shop Coffee{"喫茶みなも", "MINAMO COFFEE", "コーヒー", 0x1f8a7d, Goods::Counter},
    Ramen{"月波らーめん", "TSUKINAMI RAMEN", "らーめん", 0xdc3f45, Goods::Counter},
    Books{"ほしみ書房", "HOSHIMI BOOKS", "本と文具", 0x35549e, Goods::Books, true},
    Bakery{"雲のパン", "CLOUD BAKERY", "焼きたて", 0xe8892b, Goods::Bread},
    Florist{"花の灯", "LANTERN FLOWERS", "花と緑", 0xec6a9c, Goods::Flowers, true},
    Clothes{"そらいろ服店", "SORAIRO CLOTHES", "ふるぎ", 0x2f9fdc, Goods::Clothes},
    Arcade{"星くず遊技場", "STARDUST ARCADE", "ゲーム", 0xd842a8, Goods::Games},
    Sweets{"水月だんご", "SUIGETSU SWEETS", "甘味処", 0x5f9a42, Goods::Bread, true},
    Diner{"ほたる横丁", "FIREFLY DINER", "やきとり", 0xb5402f, Goods::Counter},
    Grocer{"みなも商店", "OPEN ALL NIGHT", "くだもの", 0x14a878, Goods::Groceries},
    Records{"波音レコード", "NAMIOTO RECORDS", "音楽", 0x3b3670, Goods::Records},
    Hats{"三日月帽子", "CRESCENT HATS", "ぼうし", 0x9a5ad0, Goods::Clothes, true},
    Toys{"こぐま玩具", "LITTLE BEAR TOYS", "おもちゃ", 0xf0a020, Goods::Games},
    Crab{"かに舟", "THE CRAB BOAT", "かに料理", 0xe8553a, Goods::Counter, true},
    Tea{"茶房やなぎ", "WILLOW TEA HOUSE", "お茶", 0x4a8a58, Goods::Counter},
    Inn{"川音の宿", "RIVERSONG INN", "お宿", 0x3a4a8c, Goods::Flowers},
    Lanterns{"灯り屋", "LANTERN MAKER", "ちょうちん", 0xd06a2c, Goods::Groceries, true};

}  // namespace Shops

}  // namespace Zorvan::Studio
