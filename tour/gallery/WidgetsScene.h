#pragma once

#include "app/core/SceneMainBase.h"
#include "app/core/scene/GlobalUISetting.h"
#include "app/ui/lists/Carousel.h"
#include "app/ui/lists/Pager.h"
#include "app/ui/progress/LoadingProgressBar.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "tour/gallery/PlaceCard.h"

namespace Zorvan {

// Every common widget on one screen, and a button for each of the built-in dialogs, named
// "open" with the dialog's name.
class WidgetsScene : public SceneMainBase {
 public:
  std::optional<GlobalUISetting> GetGlobalUISetting() override { return std::nullopt; }

 protected:
  void OnCreate() override;

 private:
  void SetTexts();

  ELEMENT(ScrollView, _page);
  // Leads down to the buttons of the dialogs.
  ELEMENT(Button, _dialogsButton);
  ELEMENT(Text, _heading);
  ELEMENT(Text, _body);
  ELEMENT(Button, _quietButton);
  ELEMENT(Button, _primaryButton);
  ELEMENT(Button, _dangerButton);
  ELEMENT(Button, _lockedButton);
  ELEMENT(Toggle, _cityToggle);
  ELEMENT(Toggle, _roomToggle);
  ELEMENT(InputField, _nameField);
  ELEMENT(Dropdown, _languageDropdown);
  ELEMENT(Slider, _volumeSlider);
  ELEMENT(LoadingProgressBar, _loadingBar);
  ELEMENT(Pager, _pager);
  ELEMENT(Carousel<PlaceCard>, _placeCarousel);
  ELEMENT(SceneObject, _dialogList);
};

}  // namespace Zorvan
