/*
 * Shows a filled-in profile for confirmation and raises one event for going on and another for
 * going back. Open keeps a copy of the data, and the OK button passes that copy to the listeners.
 * Confirming does not hide the page, while going back does.
 */
#include "app/social/ownprofile/ConfirmUserController.h"

#include "app/core/util/GraphicExtensions.h"
#include "app/social/SocialTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "app/user/UserData.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

namespace {

// Without a picture the template's own ground shows.
void ShowFitted(RawImage& image, const std::shared_ptr<Texture>& texture, Vector2 box) {
  image.ShowIfAny(IsUsable(texture) ? texture : nullptr);
  RawImageExtensions::FixAspect(image, box);
}

}  // namespace

void ConfirmUserController::OnCreate() {
  LocalizedText::Show(_createUserWithThisText, Texts::CreateUserWithThisText);
  LocalizedText::Show(_canChangeUserInformationLaterText, Texts::CanChangeUserInformationLaterText);
  LocalizedText::Show(_userNameTitleText, Texts::UserNameText);
  LocalizedText::Show(_selfIntroductionText, Texts::SelfIntroductionText);
  LocalizedText::Show(_backButton->Label(), Texts::ReturnText);
  // Reads _userData at the tap, so this one listener serves whatever the latest Open has stored.
  _okButton->AddClickWithAnimation([this] { OnClickConfirmUser.Invoke(_userData); }, Se::Ok);
  _backButton->AddClickWithAnimation([this] { OnClickBackButton(); }, Se::Back);
}

bool ConfirmUserController::IsRegister() {
  return SignedIn::User().IsIDaaSRegistered();
}

void ConfirmUserController::InitSize() {
  // The exchange returns the old flag, so the sizes are measured at the first call alone. Fitting
  // a picture changes the image's own size, and a later measurement would take a fitted size for
  // the template's box.
  if (std::exchange(_isInitSize, true)) return;
  _profileBgOriginalSize = _headerImage->Rect()->Size();
  _profileIconOriginalSize = _iconImage->Rect()->Size();
}

void ConfirmUserController::Open(const UserData& data) {
  _userData = data;
  _userText->SetPlainText(data.UserName);
  _bodyText->SetPlainText(data.BodyText);
  // Set both ways, since the page may be opened again with other data.
  _bodyText->SetActive(!data.BodyText.empty());
  _selfIntroductionText->SetActive(!data.BodyText.empty());
  // Has to come before the pictures are fitted, while the images still have the template's sizes.
  InitSize();
  ShowFitted(*_headerImage, data.BgTexture, _profileBgOriginalSize);
  ShowFitted(*_iconImage, data.IconTexture, _profileIconOriginalSize);
  // Guests get the usual avatar.
  LocalizedText::Show(_okButton->Label(),
                      IsRegister() ? Texts::NextCreateAnAvatarText : Texts::DecisionText);
  SetActive(true);
}

void ConfirmUserController::OnClickBackButton() {
  // Hidden before the listeners run, so that one of them may open the page again and find it stays
  // open.
  SetActive(false);
  OnClickBack.Invoke();
}

}  // namespace Zorvan
