#pragma once

#include <array>

#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// Offers several ways to sign up, once the user agrees to the terms of service and to the privacy
// policy.
class CreateAccountController : public Component {
 public:
  // A way was chosen, with both consents given.
  UiEvent<> OnClickAccount;

  void Init();
  bool IsChecked() const { return _tosToggle->IsOn() && _privacyToggle->IsOn(); }

 private:
  std::array<Button*, 6> SignUpButtons() const;
  void ChangeInteractableIfCheckOk();
  void FinishCreateAccount();

  ELEMENT(Toggle, _tosToggle);
  ELEMENT(Button, _tosLinkTrigger);
  ELEMENT(Toggle, _privacyToggle);
  ELEMENT(Button, _privacyLinkTrigger);
  ELEMENT(Button, _createAccountButton);
  ELEMENT(Button, _googleLoginButton);
  ELEMENT(Button, _lineLoginButton);
  ELEMENT(Button, _twitterLoginButton);
  ELEMENT(Button, _facebookLoginButton);
  ELEMENT(Button, _qvIdLoginButton);
};

}  // namespace Zorvan
