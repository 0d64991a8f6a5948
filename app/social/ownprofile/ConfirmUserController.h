#pragma once

#include "app/social/ownprofile/CreateUserController.h"

namespace Zorvan {

// Shows the entered profile once more before the character is created.
class ConfirmUserController : public Component {
 public:
  using UserData = CreateUserController::UserData;

  // The page stays after this one.
  UiEvent<const UserData&> OnClickConfirmUser;
  UiEvent<> OnClickBack;

  void Open(const UserData& data);
  // Like a tap on the back button.
  void EnterBackKey() { _backButton->Click(); }
  // The account belongs to a user of the ID service.
  static bool IsRegister();

 protected:
  void OnCreate() override;

 private:
  void InitSize();
  void OnClickBackButton();

  ELEMENT(Text, _createUserWithThisText);
  ELEMENT(Text, _canChangeUserInformationLaterText);
  ELEMENT(Text, _userNameTitleText);
  ELEMENT(Text, _selfIntroductionText);
  ELEMENT(Text, _userText);
  ELEMENT(Text, _bodyText);
  ELEMENT(RawImage, _headerImage);
  ELEMENT(RawImage, _iconImage);
  ELEMENT(Button, _okButton);
  ELEMENT(Button, _backButton);

  UserData _userData;
  Vector2 _profileBgOriginalSize;
  Vector2 _profileIconOriginalSize;
  bool _isInitSize = false;
};

}  // namespace Zorvan
