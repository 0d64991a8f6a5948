#pragma once

#include "app/world/livers/LiveRoomCloseListenerBase.h"
#include "engine/record/Box.h"

namespace Zorvan {

class BuildingFloorPortalData;
struct BuildingArea;

class BuildingRoomCloseListener : public LiveRoomCloseListenerBase {
 public:
  void SetData(Box<BuildingArea> buildingArea);

 private:
  float checkInterval() const override { return 30; }
  Task<bool> IsNeedsForceDisplacementObserve() override;
  Task<bool> IsLiveRoomInUseNow() override;
  void ExitLiveRoom() override;
  Task<> LeaveByAsync(std::shared_ptr<BuildingFloorPortalData> door);

  Box<BuildingArea> _buildingArea;
};

}  // namespace Zorvan
