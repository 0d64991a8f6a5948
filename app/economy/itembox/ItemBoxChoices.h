#pragma once

#include "app/economy/itembox/ItemBoxPrefs.h"

namespace Zorvan {

// The newest first, or the oldest.
enum class ItemBoxSortType { Descending, Ascending };
enum class ItemBoxItemType { List, Grid };

// How the user likes the item box. An unknown name counts as the first choice.
struct ItemBoxChoices {
  static ItemBoxSortType SortType() {
    return Prefs::ItemBoxSortType.Get() == "Ascending" ? ItemBoxSortType::Ascending
                                                       : ItemBoxSortType::Descending;
  }
  static void SetSortType(ItemBoxSortType type) {
    Prefs::ItemBoxSortType.Set(type == ItemBoxSortType::Ascending ? "Ascending" : "Descending");
  }
  static ItemBoxItemType ItemType() {
    return Prefs::ItemBoxItemType.Get() == "Grid" ? ItemBoxItemType::Grid : ItemBoxItemType::List;
  }
  static void SetItemType(ItemBoxItemType type) {
    Prefs::ItemBoxItemType.Set(type == ItemBoxItemType::Grid ? "Grid" : "List");
  }
};

}  // namespace Zorvan
