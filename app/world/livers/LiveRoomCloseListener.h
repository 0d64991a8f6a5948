#pragma once

#include "app/world/livers/LiveRoomCloseListenerBase.h"
#include "engine/record/Box.h"

namespace Zorvan {

struct MasterArea;

class LiveRoomCloseListener : public LiveRoomCloseListenerBase {
 public:
  void SetArea(Box<MasterArea> area);

 private:
  Task<bool> IsLiveRoomInUseNow() override;
  void ExitLiveRoom() override;

  Box<MasterArea> _area;
};

}  // namespace Zorvan
