/*
 * Declares the profile form together with the data it hands on and the limits it sets on its
 * fields. Cover and icon share one code path: Header and Icon bundle the image, placeholder and
 * held texture of each, and the same methods work on either bundle.
 */
#pragma once

#include <memory>
#include <string>

#include "app/ui/MainServices.h"
#include "app/ui/dialogs/CheckAlreadyDecide.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Declared without its values, which is enough to pass it by value, as an enum class has int
// beneath it unless told otherwise.
enum class CropShape;

// The form for a character's name, self-introduction and pictures.
class CreateUserController : public Component, private MainServices {
 public:
  struct UserData {
    std::string UserName;
    std::string BodyText;
    // None where the user has chosen no picture.
    std::shared_ptr<Texture> BgTexture;
    std::shared_ptr<Texture> IconTexture;

    // Pictures are compared by pointer: the same photo loaded twice counts as different.
    bool operator==(const UserData&) const = default;
  };

  static constexpr int NameMax = 13;
  static constexpr int IntroductionMax = 100;
  // Applies along with IntroductionMax: ten short lines are full even when far fewer than 100
  // characters are used.
  static constexpr int IntroductionRowMax = 10;

  // Raised after the checks on the texts have passed; both textures may still be null.
  UiEvent<const UserData&> OnClickCreateUser;

  // Fills the form from the current character.
  void UpdateProfile();

 protected:
  void OnCreate() override;

 private:
  // What a picture's box shows and holds.
  struct Picture {
    RawImage* Image;
    SceneObject* Placeholder;
    // Refers to the controller's member, so copies of a Picture all write to the same place, and
    // none may be used once the controller is gone.
    std::shared_ptr<Texture>& Held;
  };
  Picture Header() { return {_profileBgImage, _baseImageText, _croppedBgImage}; }
  Picture Icon() { return {_profileIconImage, _baseIconText, _croppedIconImage}; }

  void UpdateUserNameLength();
  Task<> ChoosePictureAsync(Picture picture, CropShape shape);
  static void Show(Picture picture, std::shared_ptr<Texture> texture);
  void OnClickOkButton();
  static void ShowError(const std::string& message);

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _userNameTitleText);
  ELEMENT(Text, _selfIntroductionTitleText);
  ELEMENT(InputField, _userName);
  ELEMENT(Text, _userNameLength);
  ELEMENT(InputField, _bodyInput);
  ELEMENT(Button, _changeBaseImageButton);
  ELEMENT(RawImage, _profileBgImage);
  ELEMENT(SceneObject, _baseImageText);
  ELEMENT(Text, _setTheCoverArtText);
  ELEMENT(Button, _changeIconButton);
  ELEMENT(RawImage, _profileIconImage);
  ELEMENT(SceneObject, _baseIconText);
  ELEMENT(Text, _setUpYourProfileText);
  ELEMENT(Button, _okButton);

  // Both are set through Picture::Held in Show, which keeps them in step with the image and its
  // placeholder.
  std::shared_ptr<Texture> _croppedBgImage;
  std::shared_ptr<Texture> _croppedIconImage;
  Ref<CheckAlreadyDecide> _checkAlreadyDecide;
};

}  // namespace Zorvan
