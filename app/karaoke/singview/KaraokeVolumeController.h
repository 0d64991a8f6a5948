/*
 * A volume row set up in two steps: one Init gives it caption and listeners, the other its value
 * and switch state. Callers follow changes through the stepper's stream and the switch's event.
 */
#pragma once

#include "app/text/LocalizedText.h"
#include "app/ui/pickers/LongPressableParamController.h"
#include "engine/ui/Switch.h"

namespace Zorvan {

// One channel's volume, in hundredths, with its switch.
class KaraokeVolumeController : public Component {
 public:
  static constexpr float StepperSize = 84;

  void Init(LocalizedText::CatalogueText caption);
  void Init(int defaultValue, bool isOn);
  void SetCurrentValue(int value);
  Stream<int>& CurrentValueObservable() { return _stepper->CurrentValueObservable(); }
  UiEvent<bool>& OnSwitched() { return _muteToggle->OnValueChanged; }

 private:
  // Blocks or frees the stepper but leaves its value as it is.
  void UpdateUsable() { _stepper->SetInteractable(_muteToggle->IsOn()); }

  ELEMENT(Text, _caption);
  ELEMENT(LongPressableParamController, _stepper);
  ELEMENT(Switch, _muteToggle);
};

}  // namespace Zorvan
