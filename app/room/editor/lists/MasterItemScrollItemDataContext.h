#pragma once

#include "app/core/Constants.h"
#include "app/masterdata/RoomKinds.h"
#include "app/room/editor/lists/RoomCustomizeScrollItemDataContext.h"
#include "app/user/holdings/CharacterItemInventory.h"

namespace Zorvan {

class CustomizeRoomController;

// All owned copies of one interior or style.
class MasterItemScrollItemDataContext final : public RoomCustomizeScrollItemDataContext {
 public:
  // In the order of the inventory, each by its newest copy. With placement types: only the interiors
  // of these that the room takes.
  static std::vector<std::shared_ptr<MasterItemScrollItemDataContext>> Build(
      const CustomizeRoomController& room, Constants::ItemType itemType,
      const std::vector<RoomPlacementType>& placementTypes = {});

  explicit MasterItemScrollItemDataContext(const MasterItem* master) : Master(master) {}

  bool IsNft() const override;
  std::string ThumbnailAddress() const override;

  void UpdateUsingItemId(std::vector<std::string> usingItemIds);
  // The first copy that is not placed; empty when there is none.
  std::string GetAvailableItemId() const;
  std::vector<CharacterItemInventory::Item> GetItemDetails() const;

  const MasterItem* const Master;

 private:
  std::vector<std::string> _allItemIds;
  std::vector<std::string> _usingItemIds;
};

}  // namespace Zorvan
