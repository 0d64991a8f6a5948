/*
 * Declares a room scene that remembers where the player appears and asks only for controls that
 * make sense alone.
 */
#pragma once

#include "app/core/areas/MasterAreaControlSceneBase.h"
#include "app/core/util/TransformPoint.h"

namespace Zorvan {

// A room that the player has for themselves.
class IndoorOfflineScene : public MasterAreaControlSceneBase {
 public:
  struct SceneParams : MasterAreaSceneParams {
    SceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint)
        : MasterAreaSceneParams(std::move(area)), SpawnPoint(spawnPoint) {}

    const TransformPoint SpawnPoint;
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;

 protected:
  GlobalUISetting CreateGlobalUISetting() override {
    // Compared with the shared set, this lacks microphone, chat, name switcher, gifts and live.
    // The base class still adjusts landscape and camera to the area's record.
    return {.EnableOnScreenControl = true, .EnableElPanel = true, .Control = LonelyControls};
  }
};

}  // namespace Zorvan
