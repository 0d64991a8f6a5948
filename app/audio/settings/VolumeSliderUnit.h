#pragma once

#include "app/text/LocalizedText.h"
#include "engine/assets/Element.h"
#include "engine/core/Stream.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

class SoundSettings;

// A row of the volume page.
class VolumeSliderUnit : public Component {
 public:
  void SetLook(std::string icon, LocalizedText::CatalogueText title);
  // A channel that is off shows no level, and keeps it.
  void Bind(SoundSettings& channel);
  // Only the slider.
  void Bind(ObservableValue<float>& level, float max);

 private:
  ELEMENT(Image, _channelIcon);
  ELEMENT(Text, _titleLabel);
  ELEMENT(Slider, _levelSlider);
  ELEMENT(Toggle, _muteToggle);
};

}  // namespace Zorvan
