/*
 * Declares the view that repeats an entered profile and reports, through two events, whether the
 * user confirms it or goes back. It creates nothing itself.
 */
#pragma once

#include "app/startup/account/CreateUserController.h"

namespace Zorvan {

// Shows the entered profile once more before the character is created.
class ConfirmUserController : public Component, private MainServices {
 public:
  using UserData = CreateUserController::UserData;

  // The reference is to the view's own copy, which the next Open overwrites.
  UiEvent<const UserData&> OnClickConfirmUser;
  // Comes after the view has hidden itself.
  UiEvent<> OnClickBack;

  void Open(const UserData& data);

 protected:
  void OnCreate() override;

 private:
  ELEMENT(Text, _createUserWithThisText);
  ELEMENT(Text, _userNameTitleText);
  ELEMENT(Text, _userText);
  ELEMENT(Text, _selfIntroductionText);
  ELEMENT(Text, _bodyText);
  ELEMENT(RawImage, _headerImage);
  ELEMENT(RawImage, _iconImage);
  ELEMENT(Text, _canChangeUserInformationLaterText);
  ELEMENT(Button, _okButton);
  ELEMENT(Button, _backButton);

  UserData _userData;
};

}  // namespace Zorvan
