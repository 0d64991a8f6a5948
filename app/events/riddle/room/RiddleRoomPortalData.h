#pragma once

#include "app/world/portals/area/CommonAreaPortalData.h"

namespace Zorvan {

// The door of a riddle room says why the player may not enter.
class RiddleRoomPortalData : public CommonAreaPortalData {
 public:
  using CommonAreaPortalData::CommonAreaPortalData;

  void ExplainWhyShut() const override;
};

}  // namespace Zorvan
