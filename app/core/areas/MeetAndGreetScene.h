#pragma once

#include "app/core/areas/MasterAreaControlSceneBase.h"
#include "app/core/util/TransformPoint.h"

namespace Zorvan {

struct MasterSpawnPoint;

// The booth in which a performer greets the visitors of one section.
class MeetAndGreetScene : public MasterAreaControlSceneBase {
 public:
  struct SceneParams : MasterAreaSceneParams {
    SceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint, std::int64_t meegreeSectionId)
        : MasterAreaSceneParams(std::move(area)),
          SpawnPoint(spawnPoint),
          MeegreeSectionId(meegreeSectionId) {}
    // Anywhere within the spawn point's range.
    SceneParams(Box<Zorvan::MasterArea> area, const MasterSpawnPoint& spawnPoint,
                std::int64_t meegreeSectionId);

    const TransformPoint SpawnPoint;
    const std::int64_t MeegreeSectionId;
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
};

}  // namespace Zorvan
