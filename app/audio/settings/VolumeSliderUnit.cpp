/*
 * Lets the user change a setting with a slider and, for a whole channel, turn it on and off with a
 * toggle.
 */
#include "app/audio/settings/VolumeSliderUnit.h"

#include "app/audio/settings/SoundSettings.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void VolumeSliderUnit::SetLook(std::string icon, LocalizedText::CatalogueText title) {
  _channelIcon->SetIcon(std::move(icon));
  LocalizedText::Show(_titleLabel, title);
}

void VolumeSliderUnit::Bind(SoundSettings& channel) {
  Bind(channel.Volume, 1);
  // Comes after the other Bind, which hides the toggle.
  _muteToggle->SetActive(true);
  channel.IsOn.Subscribe(this, [this, &channel](bool isOn) {
    _muteToggle->SetIsOnWithoutNotify(isOn);
    _levelSlider->SetInteractable(isOn);
    // Set without a notice: otherwise the 0 shown for a channel that is off would be stored as its
    // volume, and turning it on again would have nothing to restore.
    _levelSlider->SetValueWithoutNotify(isOn ? channel.Volume.Value() : 0);
  });
  _muteToggle->OnValueChanged.AddListener([&channel](bool isOn) { channel.IsOn.Set(isOn); });
  _muteToggle->AddClickSeEventForNonGroup(Se::Checkbox);
}

void VolumeSliderUnit::Bind(ObservableValue<float>& level, float max) {
  _muteToggle->SetActive(false);
  // The range goes first, so that a value above the old maximum, such as a sensitivity of 1.6,
  // fits when it is set.
  _levelSlider->SetRange(0, max);
  _levelSlider->SetValueWithoutNotify(level.Value());
  _levelSlider->OnValueChanged.AddListener([&level](float value) { level.Set(value); });
}

}  // namespace Zorvan
