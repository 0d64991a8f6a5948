/*
 * Builds the lists of owned interiors and styles on top of the shared row builder. Interior lists
 * are filtered by placement type, sorted, and follow the copies in use; style lists take the items
 * of one type and follow which style the room has now. Rows are made once the base class has set
 * RoomController, which both the builder and the row updates dereference.
 */
#pragma once

#include <algorithm>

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
    // Build returns pointers to the derived row type, so the vector is rebuilt from its range to
    // hold base pointers.
    const auto rows = MasterItemScrollItemDataContext::Build(*RoomController, type, placements);
    return {rows.begin(), rows.end()};
  }
};

class InteriorScrollViewController : public OwnedItemScrollViewController {
 protected:
  // What has no place in the room yet comes first, and of that the newest.
  std::vector<Row> RowsIn(const std::vector<RoomPlacementType>& placements) {
    std::vector<Row> rows = RowsOf(Constants::ItemType::Interior, placements);
    // The amounts have to be filled in before the partition, because a fresh row has 0 and would
    // count as fully placed. The cast holds as RowsOf makes no other kind of row.
    for (const Row& row : rows) UpdateRow(static_cast<MasterItemScrollItemDataContext&>(*row));
    std::ranges::reverse(rows);
    // Stable, so both groups stay newest first. Rows A(1), B(0), C(2), D(0) are reversed to D, C,
    // B, A and end as C, A, D, B. Later updates change the amounts but not this order.
    std::ranges::stable_partition(rows,
                                  [](const Row& row) { return row->AvailableAmount.Value() > 0; });
    return rows;
  }

 private:
  void UpdateRow(MasterItemScrollItemDataContext& data) override {
    data.UpdateUsingItemId(RoomController->GetUsingItemIds(*data.Master));
  }
};

// Keeps the default camera mode, Floor, for wall items too.
class InteriorLowerViewController final : public InteriorScrollViewController {
  std::vector<Row> MakeDataContext() override {
    return RowsIn({RoomPlacementType::Floor, RoomPlacementType::Wall});
  }
};

// Ceiling items need a camera mode of their own, which the list asks for through
// RequireCameraMode.
class InteriorUpperScrollViewController final : public InteriorScrollViewController {
  MyRoomCustomizeCameraMode RequireCameraMode() const override {
    return MyRoomCustomizeCameraMode::Ceil;
  }
  std::vector<Row> MakeDataContext() override {
    return RowsIn({RoomPlacementType::Ceiling});
  }
};

// A style has the id of its item.
class FloorStyleScrollViewController final : public OwnedItemScrollViewController {
  std::vector<Row> MakeDataContext() override { return RowsOf(Constants::ItemType::Floor); }
  void UpdateRow(MasterItemScrollItemDataContext& data) override {
    // Worked out anew for each row, so the row of the previous style loses its mark in the same
    // pass.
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
