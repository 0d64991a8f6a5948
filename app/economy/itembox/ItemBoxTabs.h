/*
 * Sorts item types into the tabs of the item box by bit masks: MaskOf gives the types of a tab,
 * and the two public functions test a type against them.
 */
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>

#include "app/core/Constants.h"
#include "app/core/util/StringExtensions.h"

namespace Zorvan {

enum class ItemBoxTab { Receive, MyRoom, Avatar, Other };

// Which owned items stand in which tab of the item box. Those of other kinds stand in none.
struct ItemBoxTabs {
  // Receive must stay out: its mask takes every type, so the search below would stop there.
  static constexpr std::array InventoryTabTypes{ItemBoxTab::MyRoom, ItemBoxTab::Avatar,
                                                ItemBoxTab::Other};
  // Counts Receive too, so it is one more than InventoryTabTypes has.
  static constexpr std::size_t Count = 4;

  // Presents may hold anything.
  static constexpr bool IsReceiveTabContent(std::int32_t itemType) {
    return BitMask::Contain(MaskOf(ItemBoxTab::Receive), itemType);
  }
  // A Floor gives MyRoom and a StampCard gives Other. No type is named in two of these masks, so
  // the order of the search does not matter.
  static constexpr std::optional<ItemBoxTab> TryFindInventoryTabType(std::int32_t itemType) {
    for (const ItemBoxTab tab : InventoryTabTypes) {
      if (BitMask::Contain(MaskOf(tab), itemType)) return tab;
    }
    return std::nullopt;
  }

 private:
  static constexpr std::int32_t MaskOf(ItemBoxTab tab) {
    using enum Constants::ItemType;
    if (tab == ItemBoxTab::Receive) return BitMask::EVERYTHING;
    if (tab == ItemBoxTab::MyRoom) return BitMask::GetMask({Interior, Floor, Wall});
    if (tab == ItemBoxTab::Avatar) return BitMask::GetMask({Clothes, Accessory});
    // Reached by any tab not named above, so a new tab needs its own line before this one.
    return BitMask::GetMask({Gift, LiverGift, Material, StampCard});
  }
};

}  // namespace Zorvan
