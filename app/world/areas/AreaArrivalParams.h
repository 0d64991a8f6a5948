#pragma once

#include "app/core/util/TransformPoint.h"
#include "app/world/areas/AreaSceneParams.h"

namespace Zorvan {

// An area, and where the player appears in it. Each scene derives its own.
class AreaArrivalParams : public MasterAreaSceneParams {
 public:
  AreaArrivalParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint)
      : MasterAreaSceneParams(std::move(area)), SpawnPoint(spawnPoint) {}

  const TransformPoint SpawnPoint;
};

}  // namespace Zorvan
