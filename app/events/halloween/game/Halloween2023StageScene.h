#pragma once

#include "app/events/halloween/game/MiniGameService.h"
#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/world/areas/AreaArrivalParams.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

// The street that is cleaned up at night. People see each other there; each has a round of their
// own.
class Halloween2023StageScene : public MasterAreaControlSceneBase,
                                public ILiveServiceSubscriber<MiniGameService> {
 public:
  struct SceneParams : AreaArrivalParams {
    using AreaArrivalParams::AreaArrivalParams;
  };

  static constexpr const char* MINI_GAME_TYPE = "Halloween";

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;

 protected:
  void OnCreate() override;
  GlobalUISetting CreateGlobalUISetting() override;
  Task<LiveServiceReply> JoinSessionAsync(CancelToken token) override;
  Task<LiveServiceReply> RejoinSessionAsync(CancelToken token) override;

 private:
  static void SetupAdditionalAvatarController(LiveCharacter& liveCharacter);
  Task<TaskCompletionStatus> RejoinUnlessOverAsync(CancelToken token);
};

}  // namespace Zorvan
