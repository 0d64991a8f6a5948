#pragma once

#include "app/audio/settings/VolumeAdjustmentView.h"
#include "app/ui/dialogs/BaseDialog.h"

namespace Zorvan {

// Comes up when the user opens the microphone for the first time: the app may then sound louder.
class VolumeAdjustmentDialog : public BaseDialog<VolumeAdjustmentDialog> {
 public:
  struct Argument {
    bool IsMicMute = true;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _volumeAdjustmentWarningText);
  ELEMENT(VolumeAdjustmentView, _volumeAdjustmentView);
  ELEMENT(Text, _adjustAnytimeFromSettingsText);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
