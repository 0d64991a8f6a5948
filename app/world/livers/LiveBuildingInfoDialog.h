#pragma once

#include <vector>

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"
#include "app/world/livers/BuildingFloorItemController.h"

namespace Zorvan {

class BuildingFloorPortalData;
class BuildingPortalData;

using BuildingFloorScrollRect = LoopList<BuildingFloorItemController>;

// The floor guide of a building: who streams where, and the way to each floor and back outside.
class LiveBuildingInfoDialog : public BaseDialog<LiveBuildingInfoDialog> {
 public:
  static constexpr std::int32_t Outside = -1;

  struct Argument {
    // The floor that the player is on.
    std::int32_t SelectedFloor = Outside;
    std::vector<BuildingFloorData> FloorDatas;
  };
  struct Result {
    // The dialog leads there itself, so it answers with none.
    std::int32_t SelectFloorNo = Outside;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

  // These ask the server first, and end when the dialog is open. There is one at a time.
  static Task<> OpenAsyncBuildingPortal(const BuildingPortalData& buildingPortal,
                                        CancelToken token);
  static Task<> OpenAsyncBuildingFloorPortal(const BuildingFloorPortalData& floorPortal,
                                             CancelToken token);

 protected:
  void Initialize(const Argument& argument);

 private:
  static Task<> LoadAndOpenAsync(std::int32_t buildingId, std::int32_t selectedFloor,
                                 CancelToken token);
  void ShowRoomsInUse(const std::vector<BuildingFloorData>& floors);
  void ShowFloors(const Argument& argument);
  void OnSelectFloor(const BuildingFloorData& floorData);
  void OnExitButtonClick();

  ELEMENT(Text, _selectTheFloorYouWantToMoveToText);
  ELEMENT(Text, _usingRoomsCountText);
  ELEMENT(BuildingFloorScrollRect, _buildingFloorScrollRect);
  ELEMENT(Button, _exitButton);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
