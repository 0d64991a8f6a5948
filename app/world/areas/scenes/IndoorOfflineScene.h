#pragma once

#include "app/world/areas/AreaArrivalParams.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

// A room that the player has for themselves.
class IndoorOfflineScene : public MasterAreaControlSceneBase {
 public:
  struct SceneParams : AreaArrivalParams {
    using AreaArrivalParams::AreaArrivalParams;
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;

 protected:
  GlobalUISetting CreateGlobalUISetting() override { return WithControls(LonelyControls); }

 private:
  Task<> CreateCharacterAsync(TransformPoint spawnPoint, CancelToken token);
};

}  // namespace Zorvan
