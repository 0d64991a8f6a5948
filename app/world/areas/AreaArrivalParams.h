#pragma once

#include "app/core/util/TransformPoint.h"
#include "app/world/areas/AreaSceneParams.h"

namespace Zorvan {

// An area, and where the player appears in it. Each scene derives its own.
class AreaArrivalParams : public MasterAreaSceneParams {
 public:
  AreaArrivalParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint)
      : MasterAreaSceneParams(std::move(area)), SpawnPoint(spawnPoint) {}

  // Of the one session that it leads to; empty where there may be several.
  virtual std::string SessionName() const { return {}; }

  const TransformPoint SpawnPoint;
};

}  // namespace Zorvan
