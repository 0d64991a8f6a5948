#pragma once

#include "app/masterdata/controllers/MasterItemController.h"
#include "app/room/editor/CustomizeRoomController.h"
#include "app/room/editor/lists/MasterItemScrollItemDataContext.h"
#include "app/room/editor/lists/RoomCustomizeScrollViewController.h"

namespace Zorvan {

// The lists of what the player owns.
class OwnedItemScrollViewController
    : public RoomCustomizeScrollViewControllerOf<MasterItemScrollItemDataContext> {
 protected:
  std::vector<Row> RowsOf(Constants::ItemType type,
                          const std::vector<RoomPlacementType>& placements = {}) const {
    const auto rows = MasterItemScrollItemDataContext::Build(*RoomController, type, placements);
    return {rows.begin(), rows.end()};
  }
};

class InteriorScrollViewController : public OwnedItemScrollViewController {
  void UpdateRow(MasterItemScrollItemDataContext& data) override {
    data.UpdateUsingItemId(RoomController->GetUsingItemIds(*data.Master));
  }
};

class InteriorLowerViewController final : public InteriorScrollViewController {
  std::vector<Row> MakeDataContext() override {
    return RowsOf(Constants::ItemType::Interior,
                  {RoomPlacementType::Floor, RoomPlacementType::Wall});
  }
};

class InteriorUpperScrollViewController final : public InteriorScrollViewController {
  MyRoomCustomizeCameraMode RequireCameraMode() const override {
    return MyRoomCustomizeCameraMode::Ceil;
  }
  std::vector<Row> MakeDataContext() override {
    return RowsOf(Constants::ItemType::Interior, {RoomPlacementType::Ceiling});
  }
};

// A style has the id of its item.
class FloorStyleScrollViewController final : public OwnedItemScrollViewController {
  std::vector<Row> MakeDataContext() override { return RowsOf(Constants::ItemType::Floor); }
  void UpdateRow(MasterItemScrollItemDataContext& data) override {
    data.IsSelected.Set(data.Master->Id == RoomController->FloorStyleId());
  }
};

class WallStyleScrollViewController final : public OwnedItemScrollViewController {
  std::vector<Row> MakeDataContext() override { return RowsOf(Constants::ItemType::Wall); }
  void UpdateRow(MasterItemScrollItemDataContext& data) override {
    data.IsSelected.Set(data.Master->Id == RoomController->WallStyleId());
  }
};

}  // namespace Zorvan
