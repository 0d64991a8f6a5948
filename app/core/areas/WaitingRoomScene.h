#pragma once

#include "app/core/areas/MasterAreaControlSceneBase.h"
#include "app/core/util/TransformPoint.h"

namespace Zorvan {

struct MasterSpawnPoint;

// Where all visitors of a meet-and-greet wait for their turn.
class WaitingRoomScene : public MasterAreaControlSceneBase {
 public:
  struct SceneParams : MasterAreaSceneParams {
    SceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint, std::int32_t meegreeId)
        : MasterAreaSceneParams(std::move(area)), SpawnPoint(spawnPoint), MeegreeId(meegreeId) {}
    // Anywhere within the spawn point's range.
    SceneParams(Box<Zorvan::MasterArea> area, const MasterSpawnPoint& spawnPoint, std::int32_t meegreeId);

    const TransformPoint SpawnPoint;
    const std::int32_t MeegreeId;
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
};

}  // namespace Zorvan
