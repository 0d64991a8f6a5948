#pragma once

#include "app/live/hall/LiveCallAndResponseController.h"
#include "app/ui/views/SceneViewBase.h"
#include "engine/core/Stream.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// The hall's own controls: whether the other visitors are heard, the way out, and the button with
// which the audience answers the show.
class LiveMainView : public SceneViewBase {
 public:
  // The user has confirmed that.
  Stream<Unit>& OnExitLive() { return _exitLive; }
  LiveCallAndResponseController& CallAndResponseController() const {
    return *_callAndResponseController;
  }
  bool VoiceToggleOn() const { return _voiceToggle->IsOn(); }
  // Of everybody who is there.
  static void ShowPlayerName(bool isShown);

 protected:
  void OnCreate() override;

 private:
  static void OnVoiceToggleChanged(bool isOn);
  Task<> OnClickExit();
  void ButtonPosUpdate();

  Subject<> _exitLive;

  ELEMENT(Toggle, _voiceToggle);
  ELEMENT(Image, _voiceMark);
  ELEMENT(Text, _voiceText);
  ELEMENT(Button, _exitButton);
  ELEMENT(Text, _exitText);
  ELEMENT(LiveCallAndResponseController, _callAndResponseController);
};

}  // namespace Zorvan
