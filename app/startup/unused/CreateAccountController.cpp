/*
 * Gates six sign-up buttons behind two consent toggles. Init wires everything once: a change of
 * either toggle re-evaluates all the buttons, and a click on any of them goes through
 * FinishCreateAccount, which tells listeners and then withdraws both consents.
 */
#include "app/startup/unused/CreateAccountController.h"

#include "app/ui/sound/Se.h"

namespace Zorvan {

void CreateAccountController::Init() {
  for (const auto& [toggle, label] : {std::pair<Toggle*, Button*>(_tosToggle, _tosLinkTrigger),
                                      {_privacyToggle, _privacyLinkTrigger}}) {
    toggle->SetIsOn(false);
    toggle->OnValueChanged.AddListener([this](bool) { ChangeInteractableIfCheckOk(); });
    label->OnClick.AddListener([toggle] { toggle->SetIsOn(!toggle->IsOn()); });
  }
  for (Button* button : SignUpButtons()) {
    button->AddClickSeEvent(Se::Ok);
    button->OnClick.AddListener([this] { FinishCreateAccount(); });
  }
  // Sets the starting state, since the toggles were reset before their listeners were attached.
  ChangeInteractableIfCheckOk();
}

std::array<Button*, 6> CreateAccountController::SignUpButtons() const {
  return {_createAccountButton, _googleLoginButton,   _lineLoginButton,
          _twitterLoginButton,  _facebookLoginButton, _qvIdLoginButton};
}

void CreateAccountController::ChangeInteractableIfCheckOk() {
  for (Button* button : SignUpButtons()) button->SetInteractable(IsChecked());
}

void CreateAccountController::FinishCreateAccount() {
  if (!IsChecked()) return;
  // Listeners run before the reset, so IsChecked() still holds while they handle the choice.
  OnClickAccount.Invoke();
  _tosToggle->SetIsOn(false);
  _privacyToggle->SetIsOn(false);
}

}  // namespace Zorvan
