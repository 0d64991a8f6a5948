#pragma once

#include "app/social/ownprofile/ConfirmUserController.h"

namespace Zorvan {

// Where a user without a character enters the first one's profile and confirms it. It stays open
// after that until its owner closes it.
class CreateAccountPopupWindow : public Component {
 public:
  UiEvent<> OnClose;
  UiEvent<const CreateUserController::UserData&>& OnClickConfirmUser() {
    return _confirmUser->OnClickConfirmUser;
  }

  // What was entered shows again when the way to the first login was broken off, until this.
  static void ForgetDraft();

  void Open();
  void Close();

 protected:
  void OnCreate() override;

 private:
  void ShowForm(bool isShown);
  void OnBackKey();

  ELEMENT(CreateUserController, _createUser);
  ELEMENT(ConfirmUserController, _confirmUser);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
