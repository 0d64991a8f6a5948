/*
 * Keeps the character's items in one vector, with two indexes into it: by item id and by master
 * item id. UpdateInventory rebuilds all three together, passes the items created since the last
 * update on to EquipSoundNotices, and then publishes. Lookups by id go through the indexes, while
 * the queries by type walk the vector and ask the master data about each item.
 */
#include "app/user/holdings/CharacterItemInventory.h"

#include "app/api/ops/item/ItemDetails.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/user/holdings/EquipSoundNotices.h"

namespace Zorvan {

namespace {

const MasterItem* MasterOf(std::int32_t masterItemId) {
  return MasterDataManager::Current().Item->GetRecordById(masterItemId);
}

}  // namespace

void CharacterItemInventory::UpdateInventory(const List<ItemDetails>& items) {
  // Taken once, so that the notices and the next comparison of creation times use the same moment.
  const DateTime now = ServerDateTime::Now();
  _items.clear();
  _indexOfItem.clear();
  for (const ItemDetails& item : items) {
    // An item that is listed twice keeps its first place and its last record.
    const auto [known, isNew] = _indexOfItem.try_emplace(item.ItemId, _items.size());
    // The records a, b and a newer a end up as the newer a at 0 and b at 1.
    isNew ? _items.emplace_back(item) : _items[known->second] = Item(item);
  }
  // Built only after the duplicates are settled, since a later record replaces the earlier one
  // together with its master item id.
  _indexesOfMaster.clear();
  std::vector<Item> newItems;
  for (std::size_t i = 0; i < _items.size(); ++i) {
    _indexesOfMaster[_items[i]->MasterItemId].push_back(i);
    // With a last update at 10:00, an item created at 10:00 or later is new, one from 9:59 is not.
    // The old time must therefore stand until this loop is done.
    if (_items[i]->CreatedAt >= _lastUpdated) newItems.push_back(_items[i]);
  }
  EquipSoundNotices::Current().Announce(newItems, now);
  _lastUpdated = now;
  _onUpdated.Publish();
}

bool CharacterItemInventory::HaveItem(std::int32_t masterItemId) const {
  return _indexesOfMaster.contains(masterItemId);
}

bool CharacterItemInventory::HaveItem(std::string_view itemId) const {
  return TryGetItemByItemId(itemId).HasValue();
}

CharacterItemInventory::Item CharacterItemInventory::TryGetItemByItemId(
    std::string_view itemId) const {
  // The map's default comparison takes only std::string keys, hence the copy.
  const auto found = _indexOfItem.find(std::string(itemId));
  return found == _indexOfItem.end() ? Item() : _items[found->second];
}

std::vector<CharacterItemInventory::Item> CharacterItemInventory::GetItemDetailsByMasterItemId(
    std::int32_t masterItemId) const {
  std::vector<Item> items;
  const auto found = _indexesOfMaster.find(masterItemId);
  if (found == _indexesOfMaster.end()) return items;
  for (const std::size_t index : found->second) items.push_back(_items[index]);
  return items;
}

std::vector<CharacterItemInventory::ItemOfMaster> CharacterItemInventory::GetItemsByType(
    const std::vector<Constants::ItemType>& itemTypes) const {
  std::vector<ItemOfMaster> items;
  for (const Item& item : _items) {
    const MasterItem* master = MasterOf(item->MasterItemId);
    if (!master) continue;
    for (const Constants::ItemType type : itemTypes) {
      if (master->ItemType == static_cast<std::int32_t>(type)) items.push_back({item, master});
    }
  }
  return items;
}

std::vector<CharacterItemInventory::Group> CharacterItemInventory::GroupUserItemDistinct() const {
  std::vector<Group> groups;
  for (std::size_t i = 0; i < _items.size(); ++i) {
    const std::int32_t masterItemId = _items[i]->MasterItemId;
    // Index lists are ascending, so a group is made at its first item. With master items 7, 9, 7
    // the groups are 7 (items 0 and 2) and 9 (item 1), and index 2 is skipped. The call to at()
    // finds its key because UpdateInventory indexes every item.
    if (_indexesOfMaster.at(masterItemId).front() != i) continue;
    const MasterItem* master = MasterOf(masterItemId);
    if (master) groups.push_back({master, GetItemDetailsByMasterItemId(masterItemId)});
  }
  return groups;
}

std::vector<CharacterItemInventory::Item> CharacterItemInventory::GetItemDetailsWhereIsFlowerStand()
    const {
  std::vector<Item> items;
  for (const Item& item : _items) {
    const MasterItem* master = MasterOf(item->MasterItemId);
    if (master && MasterItemExtensions::IsLiverGiftWithMessage(*master)) items.push_back(item);
  }
  return items;
}

}  // namespace Zorvan
