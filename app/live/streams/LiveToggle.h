#pragma once

#include "app/live/streams/LiveHeartBeat.h"
#include "app/live/streams/LiveTimer.h"
#include "app/ui/global/GlobalControlBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// The performer's switch: on the air or not. Who leaves for a place without it goes off the air.
class LiveToggle : public GlobalControlBase {
 public:
  void Activate(SceneMainBase* sceneBase) override;
  void Deactivate() override;
  void SetInteractable(bool isInteractable) override { _toggle->SetInteractable(isInteractable); }
  bool IsInteractable() const override { return _toggle->IsInteractable(); }

 protected:
  void OnCreate() override;
  void OnAppPaused(bool paused) override;

 private:
  void ToggleAction(bool isLive);
  void SetToggleColor(bool isLive);
  // Asks the server until it has what the switch says.
  Task<> FollowToggleAsync();
  Task<> GoLiveAsync();
  Task<> EndAsync();
  void OnRefused();
  Task<> RestartLiveHeartBeat();

  bool _isAsking = false;
  Ref<LiveHeartBeat> _liveHeartBeat;

  ELEMENT(Toggle, _toggle);
  ELEMENT(Image, _ground);
  ELEMENT(LiveTimer, _liveTimer);
};

}  // namespace Zorvan
