/*
 * Builds the volume page out of row templates and binds each row to a setting of the sound
 * manager. The rows write changes straight into those settings, so the page has nothing to collect
 * or confirm and only saves when it is disabled.
 */
#include "app/audio/settings/VolumeController.h"

#include "app/audio/SoundManager.h"
#include "app/audio/settings/VolumeAdjustmentView.h"
#include "app/audio/settings/VolumeSliderUnit.h"
#include "app/core/PrefsX.h"
#include "app/ui/UiTexts.h"
#include "engine/assets/Template.h"

namespace Zorvan {

namespace {

// Leaves the binding to the caller, because a channel brings a switch along while a plain level
// has only a slider and its own range.
VolumeSliderUnit* AddRow(SceneObject* parent, const char* name, const char* icon,
                         LocalizedText::CatalogueText title) {
  auto* row = Template::Instantiate<VolumeSliderUnit>("Settings/VolumeSliderUnit", parent);
  row->Owner()->SetName(name);
  row->SetLook(icon, title);
  return row;
}

}  // namespace

void VolumeController::OnCreate() {
  SetUpPage(Texts::VolumeSettingText);
  SoundManager& sound = SoundManager::Current();

  AddRow(_masterRows, "masterVolumeSliderUnit", "speaker", Texts::MasterVolumeTitleText)
      ->Bind(sound.VolumeAdjustmentSetting.MasterAdjustmentSettings);
  // The view takes this as the state to return to after a test.
  Template::Instantiate<VolumeAdjustmentView>("Settings/MicRates", _masterRows)
      ->Initialize(sound.VolumeAdjustmentSetting.IsMicMute.Value());

  AddRow(_channelRows, "bgmSliderUnit", "music", Texts::BgmTitleTextText)->Bind(sound.BgmSettings);
  AddRow(_channelRows, "ambientSliderUnit", "wind", Texts::AmbientSoundTitleText)
      ->Bind(sound.AmbientSettings);
  AddRow(_channelRows, "mediaSliderUnit", "screen", Texts::MediaSoundTitleText)
      ->Bind(sound.MediaSettings);
  AddRow(_channelRows, "seSliderUnit", "bell", Texts::EffectSoundTitleText)->Bind(sound.SeSettings);

  // The voice chat gets two rows: its volume from 0 to 1 with a switch, and the microphone's
  // amplification from 0 to 4 without one.
  AddRow(_voiceRows, "voiceSliderUnit", "chat", Texts::VoiceChatTitleText)
      ->Bind(sound.VoiceSettings);
  AddRow(_voiceRows, "micSensitivitySliderUnit", "mic", Texts::MicSensitivityTitleText)
      ->Bind(sound.VoiceSettings.MicSensitivity, VoiceSoundSettings::MaxMicSensitivity);
}

void VolumeController::OnDisabled() {
  // One save for the whole visit: dragging a slider sets its value many times, and these
  // preferences are marked SavedLater.
  PrefsX::Save();
}

}  // namespace Zorvan
