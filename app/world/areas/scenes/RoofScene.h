#pragma once

#include "app/world/areas/AreaArrivalParams.h"
#include "app/world/areas/IAreaMotionValidatorProvider.h"
#include "app/world/areas/PublicAreaSceneBase.h"

namespace Zorvan {

// A roof over the city. It has no screen of its own.
class RoofScene : public PublicAreaSceneBase, public IAreaMotionValidatorProvider {
 public:
  struct SceneParams : AreaArrivalParams {
    using AreaArrivalParams::AreaArrivalParams;
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override {
    const auto params = ParamsAs<SceneParams>(param);
    co_await PublicAreaSceneBase::InitializeAsync(param, token);
    co_await SetupVRAsync(true);
    co_await EnterSessionAsync(params->SpawnPoint, token);
  }
};

}  // namespace Zorvan
