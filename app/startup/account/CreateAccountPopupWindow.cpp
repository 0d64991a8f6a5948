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
  _confirmUser->Owner()->SetActive(false);
  Owner()->SetActive(true);
}

void CreateAccountPopupWindow::Close() {
  Owner()->SetActive(false);
  OnClose.Invoke();
}

void CreateAccountPopupWindow::ShowForm(bool isShown) {
  _createUser->Owner()->SetActive(isShown);
  _closeButton->Owner()->SetActive(isShown);
}

}  // namespace Zorvan
