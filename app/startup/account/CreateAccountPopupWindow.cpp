#include "app/startup/account/CreateAccountPopupWindow.h"

#include "app/ui/sound/Se.h"

namespace Zorvan {

void CreateAccountPopupWindow::OnCreate() {
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Back);
  _confirmUser->OnClickBack.AddListener([this] { ShowForm(true); });
  _createUser->OnClickCreateUser.AddListener([this](const CreateUserController::UserData& data) {
    ShowForm(false);
    _confirmUser->Open(data);
  });
  _createUser->UpdateProfile();
}

void CreateAccountPopupWindow::Open() {
  ShowForm(true);
  _confirmUser->SetActive(false);
  SetActive(true);
}

void CreateAccountPopupWindow::Close() {
  SetActive(false);
  OnClose.Invoke();
}

void CreateAccountPopupWindow::ShowForm(bool isShown) {
  _createUser->SetActive(isShown);
  _closeButton->SetActive(isShown);
}

}  // namespace Zorvan
