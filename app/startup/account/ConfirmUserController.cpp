/*
 * Shows the entered profile for a last look and passes on the user's choice. Open copies the data
 * into the view and makes it visible; OK hands that copy to the listeners, while going back hides
 * the view and then tells them.
 */
#include "app/startup/account/ConfirmUserController.h"

#include "app/core/PlayerDataManager.h"
#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"
#include "app/user/UserData.h"

namespace Zorvan {

void ConfirmUserController::OnCreate() {
  LocalizedText::Show(_createUserWithThisText, Texts::CreateUserWithThisText);
  LocalizedText::Show(_canChangeUserInformationLaterText, Texts::CanChangeUserInformationLaterText);
  LocalizedText::Show(_userNameTitleText, Texts::UserNameText);
  LocalizedText::Show(_selfIntroductionText, Texts::SelfIntroductionText);
  LocalizedText::Show(_backButton->Label(), Texts::ReturnText);
  _okButton->AddClickWithAnimation([this] { OnClickConfirmUser.Invoke(_userData); }, Se::Ok);
  _backButton->AddClickWithAnimation(
      [this] {
        // Hidden first, so listeners that bring the form back find this view gone.
        SetActive(false);
        OnClickBack.Invoke();
      },
      Se::Back);
}

void ConfirmUserController::Open(const UserData& data) {
  // The copy is what OK sends later; the caller's data need not live that long.
  _userData = data;
  _userText->SetPlainText(data.UserName);
  _bodyText->SetPlainText(data.BodyText);
  _headerImage->ShowIfAny(data.BgTexture);
  _iconImage->ShowIfAny(data.IconTexture);
  // Guests get the usual avatar.
  const bool isRegister = playerData().User->IsIDaaSRegistered();
  // Chosen anew at each Open. The choice changes the label alone, as the click does the same for
  // both.
  LocalizedText::Show(_okButton->Label(),
                      isRegister ? Texts::NextCreateAnAvatarText : Texts::DecisionText);
  SetActive(true);
}

}  // namespace Zorvan
