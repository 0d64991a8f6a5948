#pragma once

#include "app/world/livers/LiveRoomCloseListenerBase.h"
#include "engine/record/Box.h"

namespace Zorvan {

struct MasterArea;

class LiveRoomCloseListener : public LiveRoomCloseListenerBase {
 public:
  // With the id of the performer's own room, if the player stands in one.
  void SetArea(Box<MasterArea> area, std::string ownRoomId = {});

 private:
  Task<bool> IsNeedsForceDisplacementObserve() override;
  Task<bool> IsLiveRoomInUseNow() override;
  void ExitLiveRoom() override;

  Box<MasterArea> _area;
  std::string _ownRoomId;
  // When the player came.
  bool _wasEmpty = false;
};

}  // namespace Zorvan
