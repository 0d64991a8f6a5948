#pragma once

#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A page of the settings, with its title and its way back. Its template is "Settings/<its class>".
class SettingPage : public Component {
 public:
  UiEvent<> OnClickBackButton;

  // Like a tap on the back button.
  void EnterBackKey() { _backButton->Click(); }

 protected:
  void SetUpPage(LocalizedText::CatalogueText title) {
    LocalizedText::Show(_titleText, title);
    _backButton->AddClickWithAnimation([this] { OnBackButtonClick(); }, Se::Back);
  }
  virtual void OnBackButtonClick() { OnClickBackButton.Invoke(); }

  ELEMENT(Button, _backButton);
  ELEMENT(Text, _titleText);
};

}  // namespace Zorvan
