#pragma once

#include "app/world/livers/LiveRoomCloseListenerBase.h"
#include "engine/record/Box.h"

namespace Zorvan {

class BuildingFloorPortalData;
struct BuildingArea;

class BuildingRoomCloseListener : public LiveRoomCloseListenerBase {
 public:
  // With the id of the performer's own room, if the player stands in one.
  void SetData(Box<BuildingArea> buildingArea, std::string ownRoomId = {});

 private:
  float checkInterval() const override { return 30; }
  Task<bool> IsNeedsForceDisplacementObserve() override;
  Task<bool> IsLiveRoomInUseNow() override;
  void ExitLiveRoom() override;
  Task<> LeaveByAsync(std::shared_ptr<BuildingFloorPortalData> door);

  Box<BuildingArea> _buildingArea;
  std::string _ownRoomId;
};

}  // namespace Zorvan
