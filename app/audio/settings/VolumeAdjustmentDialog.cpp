/*
 * Fills the dialog with its texts, passes the microphone's state to the view with the sliders and
 * tests, and closes on the button.
 */
#include "app/audio/settings/VolumeAdjustmentDialog.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void VolumeAdjustmentDialog::Initialize(const Argument& argument) {
  _volumeAdjustmentView->Initialize(argument.IsMicMute);
  _okButton->AddClickWithAnimation(
      [this] {
        // A test may have left the app sounding as in the other microphone state, so the real one
        // is put back before closing.
        _volumeAdjustmentView->RevertMicMuteState();
        Close();
      },
      Se::Ok);
  LocalizedText::Show(_titleText, Texts::MicrophoneOnOffVolumeAdjustmentText);
  LocalizedText::Show(_volumeAdjustmentWarningText, Texts::VolumeAdjustmentWarningText);
  LocalizedText::Show(_adjustAnytimeFromSettingsText, Texts::AdjustAnytimeFromSettingsText);
  LocalizedText::Show(_okButton->Label(), Texts::CompletionText);
}

}  // namespace Zorvan
