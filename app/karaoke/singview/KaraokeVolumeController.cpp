/*
 * Joins a stepper from 0 to 100 with a switch, so that the volume can be changed while the switch
 * is on.
 */
#include "app/karaoke/singview/KaraokeVolumeController.h"

namespace Zorvan {

void KaraokeVolumeController::Init(LocalizedText::CatalogueText caption) {
  LocalizedText::Show(_caption, caption);
  _stepper->SetButtonSize(StepperSize);
  _muteToggle->AddClickSeEventForNonGroup(Se::Select);
  _muteToggle->OnValueChanged.AddListener([this](bool) { UpdateUsable(); });
}

void KaraokeVolumeController::Init(int defaultValue, bool isOn) {
  _stepper->Init(defaultValue, 0, 100);
  // A silent change does not run the listener, so the stepper is updated by hand.
  _muteToggle->SetIsOnWithoutNotify(isOn);
  UpdateUsable();
}

void KaraokeVolumeController::SetCurrentValue(int value) {
  _stepper->SetCurrentValue(value);
  UpdateUsable();
}

}  // namespace Zorvan
