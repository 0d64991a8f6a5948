#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "app/core/Constants.h"
#include "engine/core/Stream.h"
#include "engine/record/Box.h"
#include "engine/record/List.h"
#include "engine/store/SecretHash.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

struct ItemDetails;
struct MasterItem;

// The items that the selected character owns, as the server listed them last. All lists are in the
// server's order; several items may have the same master item.
class CharacterItemInventory {
 public:
  using Item = Box<ItemDetails>;
  struct ItemOfMaster {
    Item Details;
    const MasterItem* Master;
  };
  struct Group {
    const MasterItem* Master;
    std::vector<Item> Items;
  };

  // Replaces everything, and has the player told when the music of new items will run out.
  void UpdateInventory(const List<ItemDetails>& items);
  Stream<Unit>& InventoryUpdatedObservable() { return _onUpdated; }

  const std::vector<Item>& AllItems() const { return _items; }
  bool HaveItem(std::int32_t masterItemId) const;
  bool HaveItem(std::string_view itemId) const;
  // None when the item is not owned.
  Item TryGetItemByItemId(std::string_view itemId) const;
  std::vector<Item> GetItemDetailsByMasterItemId(std::int32_t masterItemId) const;

  // These leave out items that the master data does not know. An item comes once for each time that
  // its type is listed.
  std::vector<ItemOfMaster> GetItemsByType(const std::vector<Constants::ItemType>& itemTypes) const;
  std::vector<Group> GroupUserItemDistinct() const;
  std::vector<Item> GetItemDetailsWhereIsFlowerStand() const;

 private:
  std::vector<Item> _items;
  std::map<std::string, std::size_t> _indexOfItem;
  std::unordered_map<std::int32_t, std::vector<std::size_t>, SecretHash> _indexesOfMaster;
  DateTime _lastUpdated;
  Subject<> _onUpdated;
};

}  // namespace Zorvan
