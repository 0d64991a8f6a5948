#pragma once

#include "app/room/editor/lists/MasterStreamItemScrollItemDataContext.h"
#include "app/room/editor/lists/RoomCustomizeScrollViewController.h"

namespace Zorvan {

// The fixtures that a performer can place now. Those that this device has not listed before are
// marked.
class StreamItemScrollViewController final
    : public RoomCustomizeScrollViewControllerOf<MasterStreamItemScrollItemDataContext> {
 public:
  // Each id once; none from a file that is damaged.
  static std::vector<std::int32_t> LoadStreamItemLocalData();
  static void SaveStreamItemLocalData(const std::vector<std::int32_t>& itemIds);

 private:
  void OnDisabled() override;
  bool CheckValidity(const CustomizeRoomController& roomController) const override;
  std::vector<Row> MakeDataContext() override;
  void UpdateRow(MasterStreamItemScrollItemDataContext& data) override;
};

}  // namespace Zorvan
