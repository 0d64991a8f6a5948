/*
 * Runs the form for a character's name, introduction and two pictures. UpdateProfile fills it from
 * the current character, and a chosen picture replaces the one held. The OK button checks the
 * texts and then hands everything to the listeners of OnClickCreateUser; an error opens a dialog
 * and leaves the form as it is.
 */
#include "app/startup/account/CreateUserController.h"

#include "app/core/PlayerDataManager.h"
#include "app/core/device/ImageUtility.h"
#include "app/text/FontStringVerifier.h"
#include "app/text/LocalizedText.h"
#include "app/text/UserLanguage.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/fields/InputFieldEmojiCountExt.h"
#include "app/ui/sound/Se.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

bool CanBeShown(const std::string& text) {
  return FontStringVerifier::CheckIfCharactersExistInFontOrSprites({}, *Font::Default(), text);
}

// GetOrAdd reuses a limiter the field has already, so that two of them do not work on one field.
void Limit(InputField* field, int length) {
  field->Owner()->GetOrAdd<InputFieldEmojiCountExt>()->MaxLength = length;
}

}  // namespace

void CreateUserController::OnCreate() {
  LocalizedText::Show(_titleText, Texts::CreateUserText);
  LocalizedText::Show(_userNameTitleText, Texts::UserNameText);
  LocalizedText::Show(_selfIntroductionTitleText, Texts::SelfIntroductionText);
  LocalizedText::Show(_setTheCoverArtText, Texts::SetTheCoverArtText);
  LocalizedText::Show(_setUpYourProfileText, Texts::SetUpYourProfileText);
  LocalizedText::Show(_okButton->Label(), Texts::DecisionText);

  // Has to be set before the first click, as each guarded action goes through it.
  _checkAlreadyDecide = Owner()->GetOrAdd<CheckAlreadyDecide>();
  const auto guarded = [this](std::function<void()> action) {
    // Holds the action by copy, since the parameter is gone by the time of the click.
    return [this, action] { _checkAlreadyDecide->AlreadyDecideCheck(action); };
  };
  _okButton->AddClickWithAnimation(guarded([this] { OnClickOkButton(); }), Se::Ok);
  _changeBaseImageButton->AddClickSeEvent(Se::Ok);
  _changeBaseImageButton->OnClick.AddListener(
      guarded([this] { ChoosePictureAsync(Header(), CropShape::Rectangle).Forget(); }));
  _changeIconButton->AddClickSeEvent(Se::Ok);
  _changeIconButton->OnClick.AddListener(
      guarded([this] { ChoosePictureAsync(Icon(), CropShape::Oval).Forget(); }));

  Limit(_userName, NameMax);
  Limit(_bodyInput, IntroductionMax);
  _bodyInput->SetLines(LineType::MultiNewline);
  _bodyInput->LineLimit = IntroductionRowMax;
  _userName->OnValueChanged.AddListener([this](const std::string&) { UpdateUserNameLength(); });
  // The count ends in a translated word, so it is written anew when the language changes.
  UserLanguage().Subscribe(this, [this] { UpdateUserNameLength(); });
}

void CreateUserController::UpdateUserNameLength() {
  // Counted in characters, not bytes: a name of two Japanese letters takes six bytes in UTF-8 but
  // shows as 2/13.
  const std::size_t length = Utf8::ElementCount(_userName->GetText());
  _userNameLength->SetText(std::to_string(length) + "/" + std::to_string(NameMax) +
                           Texts::MaxCharacterText());
}

void CreateUserController::UpdateProfile() {
  // Needs a user with character data, so it must not be called before that exists.
  const CharacterData& character = *playerData().User->CharacterData;
  _userName->SetText(character.Name.Value());
  _bodyInput->SetText(character.Profile.Value());
  const auto& header = character.Header.Value();
  const auto& icon = character.Icon.Value();
  // A header or icon that is not there becomes a null texture, which brings up the placeholder.
  Show(Header(), header ? header->Texture : nullptr);
  Show(Icon(), icon ? icon->Texture : nullptr);
  // Called outright, so the count is right whether or not SetText raises OnValueChanged.
  UpdateUserNameLength();
}

Task<> CreateUserController::ChoosePictureAsync(Picture picture, CropShape shape) {
  // The box's own size is passed on with the crop shape, so it must have been laid out by the time
  // of the tap.
  const Vector2 size = picture.Image->Rect()->Size();
  Show(picture, co_await ImageUtility::GetImageFromGalleryAsync(shape, size.X, size.Y));
}

void CreateUserController::Show(Picture picture, std::shared_ptr<Texture> texture) {
  // Held is a reference, so this writes the controller's own member although the Picture came by
  // value. The texture is moved away last, because this line and the next still need it.
  picture.Held = texture;
  picture.Placeholder->SetActive(!texture);
  picture.Image->ShowIfAny(std::move(texture));
}

void CreateUserController::OnClickOkButton() {
  const std::string& name = _userName->GetText();
  const std::string& body = _bodyInput->GetText();
  // Tested first, so an empty name gets its own message and not the one about characters.
  if (name.empty()) return ShowError(Texts::UsernameIsBlankText());
  if (!CanBeShown(name) || !CanBeShown(body)) {
    return ShowError(Texts::CharactersThatCannotBeEnteredText());
  }
  // The order is that of UserData's fields. Both pictures have the same type, so swapping them
  // would compile and exchange cover and icon.
  OnClickCreateUser.Invoke({name, body, _croppedBgImage, _croppedIconImage});
}

void CreateUserController::ShowError(const std::string& message) {
  OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK, .Message = message, .OKButtonText = "OK"})
      .Forget();
}

}  // namespace Zorvan
