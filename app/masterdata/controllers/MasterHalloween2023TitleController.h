#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

class MasterHalloween2023TitleController : public MasterController<MasterHalloween2023Title> {
 public:
  using MasterController::MasterController;

  // The highest that so many points earn; none when they earn none yet.
  const MasterHalloween2023Title* GetHalloween2023Title(std::int32_t eventPoint) const {
    const MasterHalloween2023Title* best = nullptr;
    for (const MasterHalloween2023Title* title : Data()) {
      const bool isEarned = title->RequiredEventPoint <= eventPoint;
      if (isEarned && (!best || title->RequiredEventPoint > best->RequiredEventPoint)) best = title;
    }
    return best;
  }
};

}  // namespace Zorvan
