#pragma once

#include "app/karaoke/house/KaraokeRoomSceneBase.h"

namespace Zorvan {

class KaraokeSingleRoomMainView;

// The room of the Song House in which one sings alone, to record it, or listens to recordings.
class KaraokeSingleRoomScene : public KaraokeRoomSceneBase {
 public:
  using SceneParams = KaraokeSingleRoomSceneParams;

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;

 protected:
  void OnEachFrame() override;
  ControlType Controls() const override { return {}; }
  Task<LiveServiceReply> JoinSessionAsync(CancelToken token) override;
  Task<LiveServiceReply> RejoinSessionAsync(CancelToken token) override;

 private:
  Ref<KaraokeSingleRoomMainView> _mainView;
};

}  // namespace Zorvan
