#pragma once

#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/ui/fields/GlobalInputHandler.h"
#include "app/ui/settings/SettingPage.h"

namespace Zorvan {

// The page for a wallet's address. No server takes one, so no row leads here.
class NFTLinkageController : public SettingPage {
 protected:
  void OnCreate() override {
    SetUpPage(Texts::NFTLinkageText);
    LocalizedText::Show(_addressTitleText, Texts::WalletAddressText);
    LocalizedText::Show(_decideButton->Label(), Texts::DecisionText);
    _addressText->SetPlaceHolder("0x…");
  }

 private:
  ELEMENT(Text, _addressTitleText);
  ELEMENT(GlobalInputHandler, _addressText);
  ELEMENT(Button, _decideButton);
};

}  // namespace Zorvan
