/*
 * Groups the owned copies of an item into one list row and works out how many of them are still
 * free to place. Build makes the rows from the inventory; UpdateUsingItemId then has to supply the
 * ids in use, since AvailableAmount stays 0 until it does. GetAvailableItemId picks a copy by the
 * same test that produced the amount.
 */
#include "app/room/editor/lists/MasterItemScrollItemDataContext.h"

#include <algorithm>

#include "app/api/ops/item/ItemDetails.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterInteriorController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/room/editor/CustomizeRoomController.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

namespace {

const CharacterItemInventory& Inventory() {
  return SignedIn::Character().ItemInventory;
}

bool IsOffered(const CustomizeRoomController& room, const MasterItem& item,
               const std::vector<RoomPlacementType>& types) {
  const MasterInterior* interior =
      MasterDataManager::Current().Interior->GetRecordByItemId(item.Id);
  return room.GetInteriorDataValidator().Validate(interior) &&
         std::ranges::count(types, RoomPlacementType(interior->PlacementType)) > 0;
}

}  // namespace

std::vector<std::shared_ptr<MasterItemScrollItemDataContext>>
MasterItemScrollItemDataContext::Build(const CustomizeRoomController& room,
                                       Constants::ItemType itemType,
                                       const std::vector<RoomPlacementType>& placementTypes) {
  std::vector<std::shared_ptr<MasterItemScrollItemDataContext>> rows;
  for (const auto& [copy, master] : Inventory().GetItemsByType({itemType})) {
    if (!placementTypes.empty() && !IsOffered(room, *master, placementTypes)) continue;
    auto row =
        std::ranges::find(rows, master->Id, [](const auto& each) { return each->Master->Id; });
    // A new item is appended, while a known one is rotated to the end; either way row then points
    // at the last element. Copies in the order A, B, A give the rows B, A, with both copies of A
    // in one row.
    row = row == rows.end()
              ? rows.insert(row, std::make_shared<MasterItemScrollItemDataContext>(master))
              : std::rotate(row, row + 1, rows.end());
    (*row)->_allItemIds.push_back(copy->ItemId);
    (*row)->NeedShowAmount = itemType == Constants::ItemType::Interior;
  }
  return rows;
}

bool MasterItemScrollItemDataContext::IsNft() const {
  return Master->IsNft;
}

std::string MasterItemScrollItemDataContext::ThumbnailAddress() const {
  return MasterItemExtensions::ThumbnailAddress(*Master);
}

void MasterItemScrollItemDataContext::UpdateUsingItemId(std::vector<std::string> usingItemIds) {
  _usingItemIds = std::move(usingItemIds);
  // Set after _usingItemIds, so a listener that asks for a free copy already gets an answer from
  // the new list. With copies a, b, c and b in use the amount is 2; ids in use that belong to
  // other items change nothing.
  AvailableAmount.Set(
      static_cast<int>(std::ranges::count_if(_allItemIds, [&](const std::string& id) {
        return std::ranges::count(_usingItemIds, id) == 0;
      })));
}

std::string MasterItemScrollItemDataContext::GetAvailableItemId() const {
  for (const std::string& id : _allItemIds) {
    if (std::ranges::count(_usingItemIds, id) == 0) return id;
  }
  return {};
}

std::vector<CharacterItemInventory::Item> MasterItemScrollItemDataContext::GetItemDetails() const {
  // Gifts that carry a message are looked up as flower stands and not by this row's master id.
  return MasterItemExtensions::IsLiverGiftWithMessage(*Master)
             ? Inventory().GetItemDetailsWhereIsFlowerStand()
             : Inventory().GetItemDetailsByMasterItemId(Master->Id);
}

}  // namespace Zorvan
