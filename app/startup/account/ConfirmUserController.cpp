#include "app/startup/account/ConfirmUserController.h"

#include "app/core/PlayerDataManager.h"
#include "app/startup/user/UserData.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

// Without a picture the one behind it shows.
void Show(RawImage* image, const std::shared_ptr<Texture>& texture) {
  image->SetTexture(texture);
  image->SetEnabled(texture != nullptr);
}

}  // namespace

void ConfirmUserController::OnCreate() {
  _okButton->AddClickWithAnimation([this] { OnClickConfirmUser.Invoke(_userData); }, Se::Ok);
  _backButton->AddClickWithAnimation(
      [this] {
        SetActive(false);
        OnClickBack.Invoke();
      },
      Se::Back);
  UserLanguage().Subscribe(this, [this] { UpdateLocalizedTexts(); });
}

void ConfirmUserController::UpdateLocalizedTexts() {
  _createUserWithThisText->SetText(Texts::CreateUserWithThisText());
  _canChangeUserInformationLaterText->SetText(Texts::CanChangeUserInformationLaterText());
  _userNameTitleText->SetText(Texts::UserNameText());
  _selfIntroductionText->SetText(Texts::SelfIntroductionText());
  _backButton->SetLabel(Texts::ReturnText());
  // Guests get the usual avatar.
  const bool isRegister = playerData().User->IsIDaaSRegistered();
  _okButton->SetLabel(isRegister ? Texts::NextCreateAnAvatarText() : Texts::DecisionText());
}

void ConfirmUserController::Open(const UserData& data) {
  _userData = data;
  _userText->SetText(data.UserName);
  _bodyText->SetText(data.BodyText);
  Show(_headerImage, data.BgTexture);
  Show(_iconImage, data.IconTexture);
  SetActive(true);
  UpdateLocalizedTexts();
}

}  // namespace Zorvan
