#pragma once

#include "app/world/areas/AreaArrivalParams.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

class RoomCharacter;

// A room that the player has for themselves.
class IndoorOfflineScene : public MasterAreaControlSceneBase {
 public:
  struct SceneParams : AreaArrivalParams {
    using AreaArrivalParams::AreaArrivalParams;
  };

  // The player's own character, for a place without a session.
  static Task<Ref<RoomCharacter>> PlaceCharacterAsync(Box<MasterArea> area,
                                                      TransformPoint spawnPoint, CancelToken token,
                                                      CharacterCameraOptions cameraOptions = {});

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;

 protected:
  GlobalUISetting CreateGlobalUISetting() override { return WithControls(LonelyControls); }
};

}  // namespace Zorvan
