/*
 * Ties two sliders to the rates for an open and a closed microphone, and two buttons to a test of
 * each. A test only switches IsMicMute in the shared setting, from which the app's rate follows;
 * the last state given to FollowMicrophone is what a revert brings back.
 */
#include "app/audio/settings/VolumeAdjustmentView.h"

#include "app/text/LocalizedText.h"
#include "app/ui/UiTexts.h"
#include "app/ui/sound/Se.h"
#include "app/audio/settings/VolumeAdjustmentSetting.h"

namespace Zorvan {

namespace {

void Bind(Slider* slider, ObservableValue<float>& rate) {
  // Shown without a notice, so that filling the slider does not count as a change by the user.
  slider->SetValueWithoutNotify(rate.Value());
  // The listener keeps a reference, so the rate has to outlive the slider; Initialize passes
  // members of the shared setting.
  slider->OnValueChanged.AddListener([&rate](float value) { rate.Set(value); });
}

void BindTest(Button* button, bool isMicMute) {
  LocalizedText::Show(button->Label(), Texts::TestText);
  button->AddClickWithAnimation(
      [=] { VolumeAdjustmentSetting::Current().IsMicMute.Set(isMicMute); }, Se::Ok);
}

}  // namespace

void VolumeAdjustmentView::Initialize(bool isMicMute) {
  VolumeAdjustmentSetting::Current().FollowMicrophone(isMicMute);
  LocalizedText::Show(_whenMicrophoneIsOnText, Texts::MicOnTitleText);
  LocalizedText::Show(_whenMicrophoneIsOffText, Texts::MicOffTitleText);
  Bind(_sliderMicOn, VolumeAdjustmentSetting::Current().MicOnVolumeRate);
  Bind(_sliderMicOff, VolumeAdjustmentSetting::Current().MicOffVolumeRate);
  BindTest(_testButtonMicOn, false);
  BindTest(_testButtonMicOff, true);
}

void VolumeAdjustmentView::RevertMicMuteState() {
  VolumeAdjustmentSetting::Current().RevertMicMuteState();
}

}  // namespace Zorvan
