#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The page of the settings on which the user chooses the language.
class LocalizationController : public Component {
 public:
  UiEvent<> OnClickBackButton;
  // Like a tap on the back button.
  void EnterBackKey() { _backButton->Click(); }

  // Before the login there is nobody to tell the server for; that is done after the next one.
  static bool IsTitleScene();
  static bool IsTitleSceneLocalizationSetting();
  static void SetIsTitleSceneLocalizationSetting(bool isSet);

 protected:
  void OnFirstFrame() override;

 private:
  Task<> ChangeLangAsync();

  // The server.
  CancelSource _telling;

  ELEMENT(Button, _backButton);
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _languageSelectText);
  ELEMENT(Dropdown, _langSelecter);
};

}  // namespace Zorvan
