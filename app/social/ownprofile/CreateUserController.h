#pragma once

#include <memory>
#include <string>

#include "app/ui/MainServices.h"
#include "app/ui/dialogs/CheckAlreadyDecide.h"
#include "app/ui/widgets/CopiedMessage.h"
#include "app/ui/widgets/GlobalBadge.h"
#include "app/user/EnteredProfile.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

// The form for a character's name, self-introduction and pictures, at the registration and later.
// It only hands on what was entered: saving is up to its host.
class CreateUserController : public Component, private MainServices {
 public:
  using UserData = EnteredProfile;

  // In text elements.
  static constexpr int NameMax = 13;
  static constexpr int IntroductionMax = 100;
  static constexpr int IntroductionRowMax = 10;
  static constexpr float ProfileBgAspectRatio = 2.09f;
  static constexpr float ProfileIconAspectRatio = 1;

  UiEvent<const UserData&> OnClickCreateUser;
  UiEvent<> OnClickCancel;

  // Both fill the form from the current character.
  void Initialized() { UpdateProfile(); }
  void UpdateProfile();
  void Fill(const UserData& data);
  // As it stands in the form now.
  UserData Entered() const;

  const std::shared_ptr<Texture>& CroppedBgImage() const { return _header.Held; }
  const std::shared_ptr<Texture>& CroppedIconImage() const { return _icon.Held; }

 protected:
  void OnCreate() override;

 private:
  struct PictureBox {
    const Element<RawImage>& Image;
    const Element<SceneObject>& Placeholder;
    // As the template has it; fitting a picture changes the image's own.
    Vector2 Size;
    std::shared_ptr<Texture> Held;

    void Show(std::shared_ptr<Texture> texture);
  };

  void SetUpButtons();
  void SetUpFields();
  void DisplayExternalLinkUI();
  void ShowLabels();
  // For half a second after one guarded action the others are dropped.
  std::function<void()> Guarded(std::function<void()> action);

  void UpdateUserNameLength();
  Task<> OnClickChangeUserBaseImage();
  Task<> OnClickChangeUserIcon();
  Task<> ChooseBadgeAsync();
  void OnClickUserIDCopy();
  void OnClickOkButton();
  static void ShowUnsupportedCharacterError();

  OPTIONAL_ELEMENT(Text, _titleText);
  OPTIONAL_ELEMENT(Text, _userNameTitleText);
  OPTIONAL_ELEMENT(Text, _selfIntroductionTitleText);
  OPTIONAL_ELEMENT(Text, _setTheCoverArtText);
  OPTIONAL_ELEMENT(Text, _setUpYourProfileText);
  OPTIONAL_ELEMENT(Text, _externalLinkSettingsText);
  OPTIONAL_ELEMENT(Text, _externalLinkDescriptionText);
  ELEMENT(InputField, _userName);
  ELEMENT(InputField, _bodyInput);
  ELEMENT(Text, _userNameLength);
  ELEMENT(RawImage, _profileBgImage);
  ELEMENT(RawImage, _profileIconImage);
  ELEMENT(Button, _okButton);
  OPTIONAL_ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _changeBaseImageButton);
  ELEMENT(Button, _changeIconButton);
  ELEMENT(SceneObject, _baseImageText);
  ELEMENT(SceneObject, _baseIconText);
  OPTIONAL_ELEMENT(Text, _idText);
  // The button comes with its message.
  OPTIONAL_ELEMENT(Button, _idCopyBtn);
  OPTIONAL_ELEMENT(CopiedMessage, _copiedMessage);
  // A template has these three, or none of them.
  OPTIONAL_ELEMENT(SceneObject, _externalLinkParent);
  OPTIONAL_ELEMENT(Button, _externalLinkSettingsButton);
  OPTIONAL_ELEMENT(GlobalBadge, _ownBadge);

  PictureBox _header{_profileBgImage, _baseImageText};
  PictureBox _icon{_profileIconImage, _baseIconText};
  Ref<CheckAlreadyDecide> _checkAlreadyDecide;
};

}  // namespace Zorvan
