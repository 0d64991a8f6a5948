#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The volume of the whole app with the microphone on and with it off, each with a button to hear
// it.
class VolumeAdjustmentView : public Component {
 public:
  // The state that the user is in, which the tests change for a while.
  void Initialize(bool isMicMute);
  void RevertMicMuteState();

 protected:
  // However it is left.
  void OnDisabled() override { RevertMicMuteState(); }

 private:
  ELEMENT(Text, _whenMicrophoneIsOnText);
  ELEMENT(Slider, _sliderMicOn);
  ELEMENT(Button, _testButtonMicOn);
  ELEMENT(Text, _whenMicrophoneIsOffText);
  ELEMENT(Slider, _sliderMicOff);
  ELEMENT(Button, _testButtonMicOff);
};

}  // namespace Zorvan
