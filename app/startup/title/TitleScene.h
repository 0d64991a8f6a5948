#pragma once

#include "app/core/scene/OutsideSceneBase.h"
#include "app/startup/account/CreateAccountPopupWindow.h"
#include "app/startup/login/LoginManager.h"
#include "app/startup/menu/MenuPopupWindow.h"

namespace Zorvan {

// Where every way into the city begins, and where errors, updates and logouts lead back to. It gets
// everything ready anew each time, then waits for the user to sign in.
class TitleScene : public OutsideSceneBase, private MainServices {
 protected:
  void OnCreate() override;
  void OnFirstFrame() override;
  void OnDisabled() override;

 private:
  using Profile = CreateUserController::UserData;

  void SetUpButtons();
  void SetUpLogin();
  void SetTitleInfo();
  void ShowWaysIn(bool isRegistered);
  void UpdateText();
  void ShowTitlePanel(bool isShown) { _titlePanel->SetActive(isShown); }

  Task<> StartAsync();
  static Task<> WaitForNetworkAsync(CancelToken token);
  static Task<> AskForPermissionsAsync();
  // Signing in needs what the start gets ready. One that has failed is tried again.
  Task<> WaitForStartAsync();
  // What a button begins, one at a time: a second one can be tapped before a flow covers them.
  Task<> RunFlowAsync(std::function<Task<>()> flow);
  Task<> OpenMenuAsync();
  Task<> LogInAsync(bool isGuestLogin);
  Task<> EnterCityAsync(bool isGuestLogin, CancelToken token);

  // What the login asks of the user.
  Task<bool> ShowAgeConfirmAsync();
  Task<> ShowAgeInvalidAsync();
  Task<bool> OpenPolicyConfirmAsync(bool isFirstTime);
  static Task<bool> AskToLeaveGuestAsync(bool isUnknown);
  Task<Profile> OpenCreateUserDialogAsync(CancelToken token);
  Task<> ConfirmProfileAsync(Profile profile);
  Task<> OpenAvatarMakerAsync(Profile profile);

  ELEMENT(SceneObject, _backdrop);
  ELEMENT(SceneObject, _contentRoot);
  ELEMENT(SceneObject, _titlePanel);
  ELEMENT(Button, _loginButton);
  ELEMENT(Button, _loginToContinueButton);
  ELEMENT(Button, _guestLoginButton);
  ELEMENT(Text, _loginHint);
  ELEMENT(Text, _guestHint);
  ELEMENT(Button, _menuButton);
  ELEMENT(Text, _versionText);
  ELEMENT(Text, _userIdText);
  ELEMENT(MenuPopupWindow, _menuPopupWindow);
  ELEMENT(CreateAccountPopupWindow, _createAccountPopupWindow);

  Task<> _start;
  bool _isBusy = false;
  LoginManager _loginManager;
  // For the login that waits for a profile.
  CompletionSource<Profile> _profile;
};

}  // namespace Zorvan
