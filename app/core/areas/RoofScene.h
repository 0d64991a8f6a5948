#pragma once

#include "app/core/areas/MasterAreaControlSceneBase.h"
#include "app/core/util/TransformPoint.h"

namespace Zorvan {

// A roof over the city, shared by everybody there. It has no screen of its own.
class RoofScene : public MasterAreaControlSceneBase {
 public:
  struct SceneParams : MasterAreaSceneParams {
    SceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint)
        : MasterAreaSceneParams(std::move(area)), SpawnPoint(spawnPoint) {}

    const TransformPoint SpawnPoint;
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override {
    Enter<SceneParams>(param);
    co_await JoinAsync(AreaSession::OfArea(AreaRecord().Id), token);
  }
};

}  // namespace Zorvan
