#pragma once

#include "app/core/areas/MasterAreaControlSceneBase.h"
#include "app/core/util/TransformPoint.h"

namespace Zorvan {

// A room that everybody in the area shares. It may be a performer's own.
class IndoorScene : public MasterAreaControlSceneBase {
 public:
  struct SceneParams : MasterAreaSceneParams {
    SceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint,
                std::shared_ptr<const Zorvan::LiverCustomRoomDetail> customRoom = nullptr)
        : MasterAreaSceneParams(std::move(area), std::move(customRoom)), SpawnPoint(spawnPoint) {}

    const TransformPoint SpawnPoint;
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  // Back to where the player came from, or to the title.
  Task<> LeaveRoomAsync();
};

}  // namespace Zorvan
