#pragma once

#include "app/audio/SoundSilence.h"
#include "app/live/hall/LiveCallAndResponseController.h"
#include "app/ui/views/SceneViewBase.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class CameraControl;

// The hall's own controls: whether the other visitors are heard, the way out, and the button with
// which the audience answers the show.
class LiveMainView : public SceneViewBase {
 public:
  // The user has confirmed that.
  Stream<Unit>& OnExitLive() { return _exitLive; }
  LiveCallAndResponseController& CallAndResponseController() const {
    return *_callAndResponseController;
  }
  static bool VoiceToggleOn();
  // Whether the other visitors are heard in this hall.
  void OnVoiceToggleChanged(bool isOn);
  // Of everybody who is there.
  static void ShowPlayerName(bool isShown);

  Task<> OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) override;
  void Format() override;

 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  Task<> OnClickExit();
  void ButtonPosUpdate();
  void ShowVoiceToggle();

  Subject<> _exitLive;
  SoundSilence _silenceOfOthers;
  // They lie among the shared buttons, which outlive the view.
  Ref<CameraControl> _voiceToggle, _exitButton;

  ELEMENT(LiveCallAndResponseController, _callAndResponseController);
};

}  // namespace Zorvan
