/*
 * Runs the form in which a name, an introduction and two pictures are entered, and hands the
 * checked result to its host. UpdateProfile or Fill puts values in; edits then live in the input
 * fields and the two picture boxes, and Entered reads them back from there. The OK button
 * validates that reading before it raises OnClickCreateUser. The OK button, the picture buttons
 * and the selection of a field share one CheckAlreadyDecide, which OnCreate fetches first.
 */
#include "app/social/ownprofile/CreateUserController.h"

#include "app/core/util/GraphicExtensions.h"
#include "app/social/SocialTexts.h"
#include "app/social/ownprofile/SNSLinkEditDialog.h"
#include "app/text/FontStringVerifier.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/fields/InputFieldEmojiCountExt.h"
#include "app/ui/pictures/ImageUtility.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/sound/Se.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "app/user/UserData.h"
#include "engine/input/Input.h"
#include "engine/text/Utf8.h"
#include "engine/ui/ButtonOver.h"

namespace Zorvan {

namespace {

void ShowError(const std::string& message) {
  // The caller does not wait for the dialog to be closed.
  OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK, .Message = message, .OKButtonText = "OK"})
      .Forget();
}

}  // namespace

void CreateUserController::PictureBox::Show(std::shared_ptr<Texture> texture) {
  // A zero size means that the box has not been measured yet. It is taken before the first fit,
  // since fitting changes the image's own size and the next picture would otherwise be fitted into
  // the wrong box.
  if (Size == Vector2{}) Size = Image->Rect()->Size();
  // The texture is copied here and tested on the next line, because the move after that leaves it
  // empty.
  Held = texture;
  Placeholder->SetActive(!texture);
  Image->ShowIfAny(std::move(texture));
  RawImageExtensions::FixAspect(*Image, Size);
}

void CreateUserController::OnCreate() {
  _checkAlreadyDecide = Owner()->GetOrAdd<CheckAlreadyDecide>();
  SetUpButtons();
  SetUpFields();
  if (_idText) _idText->SetPlainText(SignedIn::User().ID());
  // The badge can be tapped only where a screen for choosing one has been provided; otherwise it
  // is there just to be seen.
  if (_ownBadge && SharedScreen<BadgeViewParam>::IsProvided()) {
    ButtonOver(_ownBadge->Owner())->AddClickWithAnimation(
        [this] { ChooseBadgeAsync().Forget(); }, Se::Ok);
  }
  if (_externalLinkParent) DisplayExternalLinkUI();
  ShowLabels();
}

std::function<void()> CreateUserController::Guarded(std::function<void()> action) {
  // The check is made at each call, not when the wrapper is built. The member is read then too, so
  // it has to be set before the first tap.
  return [this, action = std::move(action)] { _checkAlreadyDecide->AlreadyDecideCheck(action); };
}

void CreateUserController::SetUpButtons() {
  _okButton->AddClickWithAnimation(Guarded([this] { OnClickOkButton(); }), Se::Ok);
  if (_cancelButton) {
    // Cancel goes unguarded, so it works even right after another action.
    _cancelButton->AddClickWithAnimation([this] { OnClickCancel.Invoke(); }, Se::Cancel);
  }
  _changeBaseImageButton->AddClickSeEvent(Se::Ok);
  _changeBaseImageButton->OnClick.AddListener(
      Guarded([this] { OnClickChangeUserBaseImage().Forget(); }));
  _changeIconButton->AddClickSeEvent(Se::Ok);
  _changeIconButton->OnClick.AddListener(Guarded([this] { OnClickChangeUserIcon().Forget(); }));
  if (_idCopyBtn) _idCopyBtn->OnClick.AddListener([this] { OnClickUserIDCopy(); });
}

void CreateUserController::SetUpFields() {
  const auto setUp = [this](InputField* field, int maxLength) {
    field->Owner()->GetOrAdd<InputFieldEmojiCountExt>()->MaxLength = maxLength;
    // Selecting a field passes through the same guard as the buttons, so a guarded button tapped
    // right after it is dropped, and the other way round.
    const auto release = Guarded([field] { field->SetCaretPosition(field->CaretPosition()); });
    field->OnSelectionChanged.AddListener([release](bool isSelected) {
      if (isSelected) release();
    });
  };
  setUp(_userName, NameMax);
  setUp(_bodyInput, IntroductionMax);
  _bodyInput->SetLines(LineType::MultiNewline);
  _bodyInput->LineLimit = IntroductionRowMax;
  _userName->OnValueChanged.AddListener([this](const std::string&) { UpdateUserNameLength(); });
}

void CreateUserController::DisplayExternalLinkUI() {
  _externalLinkParent->SetActive(true);
  _externalLinkSettingsButton->AddClickWithAnimation([] { SNSLinkEditDialog::Open(); }, Se::Ok);
}

void CreateUserController::ShowLabels() {
  // An absent optional button gives a null label, which the loop below skips, so one table serves
  // templates with and without these parts.
  const auto labelOf = [](const Button* button) { return button ? button->Label() : nullptr; };
  const std::pair<Text*, LocalizedText::CatalogueText> labels[] = {
      {_titleText, Texts::CreateUserText},
      {_userNameTitleText, Texts::UserNameText},
      {_selfIntroductionTitleText, Texts::SelfIntroductionText},
      {_setTheCoverArtText, Texts::SetTheCoverArtText},
      {_setUpYourProfileText, Texts::SetUpYourProfileText},
      {labelOf(_okButton), Texts::DecisionText},
      {labelOf(_idCopyBtn), Texts::CopyText},
      {labelOf(_cancelButton), Texts::CancelText},
      {_externalLinkSettingsText, Texts::ExternalLinkSettingsText},
      {_externalLinkDescriptionText, Texts::ExternalLinkDescriptionText}};
  for (const auto& [label, text] : labels) {
    if (label) LocalizedText::Show(label, text);
  }
  // The counter's text is put together in UpdateUserNameLength and not by LocalizedText, so a
  // change of language has to build it anew.
  UserLanguage().Subscribe(this, [this] { UpdateUserNameLength(); });
}

void CreateUserController::UpdateUserNameLength() {
  const int length = _userName->Get<InputFieldEmojiCountExt>()->TextLength();
  // A length of 5 gives "5/13" and then the localized ending.
  _userNameLength->SetText(std::to_string(length) + "/" + std::to_string(NameMax) +
                           Texts::MaxCharacterText());
}

void CreateUserController::UpdateProfile() {
  const CharacterData& character = SignedIn::Character();
  // Whatever was typed or picked before is replaced by the character's stored values.
  _userName->SetText(character.Name.Value());
  _bodyInput->SetText(character.Profile.Value());
  const auto& header = character.Header.Value();
  const auto& icon = character.Icon.Value();
  // A character without a header picture passes null, which brings the placeholder back.
  _header.Show(header ? header->Texture : nullptr);
  _icon.Show(icon ? icon->Texture : nullptr);
  // The badge comes together with the link parent, so the test of the one covers the other.
  if (_externalLinkParent) _ownBadge->EquipBadgeViewAsync().Forget();
}

void CreateUserController::Fill(const UserData& data) {
  _userName->SetText(data.UserName);
  _bodyInput->SetText(data.BodyText);
  _header.Show(data.BgTexture);
  _icon.Show(data.IconTexture);
}

CreateUserController::UserData CreateUserController::Entered() const {
  // The textures are shared, not copied. A picture that was not changed is thus the same object as
  // the one put in, and ProfileView compares pointers to see that it need not be uploaded.
  return {_userName->GetText(), _bodyInput->GetText(), _header.Held, _icon.Held};
}

Task<> CreateUserController::OnClickChangeUserBaseImage() {
  // This is the width measured by the first Show, so the form has to be filled before a picture is
  // picked. The crop's height follows from the ratio: a width of 418 gives 418 / 2.09 = 200.
  const float width = _header.Size.X;
  _header.Show(co_await ImageUtility::GetImageFromGalleryAsync(CropShape::Rectangle, width,
                                                               width / ProfileBgAspectRatio));
}

Task<> CreateUserController::OnClickChangeUserIcon() {
  const float width = _icon.Size.X;
  // With a ratio of 1 the height equals the width, so the oval is a circle.
  _icon.Show(co_await ImageUtility::GetImageFromGalleryAsync(CropShape::Oval, width,
                                                             width / ProfileIconAspectRatio));
}

Task<> CreateUserController::ChooseBadgeAsync() {
  co_await SharedScreen<BadgeViewParam>::OpenAsync();
  // The form may be gone by the time the badge screen is done, and its elements must not be
  // touched then.
  if (!IsDestroyed()) co_await _ownBadge->EquipBadgeViewAsync();
}

void CreateUserController::OnClickUserIDCopy() {
  Input::Current().SetClipboard(SignedIn::User().ID());
  _copiedMessage->Show();
}

void CreateUserController::OnClickOkButton() {
  // One snapshot is both checked and passed on, so the host gets the very values that went through
  // the checks. The first check that fails ends the method and the event is not raised.
  const UserData entered = Entered();
  const std::string &name = entered.UserName, &body = entered.BodyText;
  if (name.empty()) return ShowError(Texts::UsernameIsBlankText());
  if (!FontStringVerifier::CanBeShown(name)) return ShowUnsupportedCharacterError();
  // Text elements are counted, not bytes: 13 characters of three bytes each pass, while a name of
  // 14 stops here.
  if (Utf8::ElementCount(name) > NameMax) return;
  if (!FontStringVerifier::CanBeShown(body)) return ShowUnsupportedCharacterError();
  OnClickCreateUser.Invoke(entered);
}

void CreateUserController::ShowUnsupportedCharacterError() {
  ShowError(Texts::CharactersThatCannotBeEnteredText());
}

}  // namespace Zorvan
