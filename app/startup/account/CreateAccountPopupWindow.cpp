/*
 * Leads from the profile form to its confirmation and back, within one popup. The form's data is
 * stored as the draft and handed to the confirmation; a popup created later fills its form from
 * that draft until ForgetDraft empties it.
 */
#include "app/startup/account/CreateAccountPopupWindow.h"

#include <optional>

#include "app/core/MainSystem.h"
#include "app/ui/gestures/YesKey.h"
#include "app/ui/sound/Se.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

namespace {
// The title is built anew meanwhile.
const AppStatic<std::optional<CreateUserController::UserData>> Draft;
}  // namespace

void CreateAccountPopupWindow::ForgetDraft() {
  Draft->reset();
}

void CreateAccountPopupWindow::OnCreate() {
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Back);
  _confirmUser->OnClickBack.AddListener([this] { ShowForm(true); });
  _createUser->OnClickCreateUser.AddListener([this](const CreateUserController::UserData& data) {
    *Draft = data;
    ShowForm(false);
    _confirmUser->Open(data);
  });
  _createUser->UpdateProfile();
  // Has to follow UpdateProfile, which would otherwise write the character's values over the
  // draft.
  if (*Draft) _createUser->Fill(**Draft);
  Owner()->Add<YesKey>();
}

void CreateAccountPopupWindow::Open() {
  ShowForm(true);
  // The popup may have been closed by its owner during the confirmation, so each opening starts
  // from the form.
  _confirmUser->SetActive(false);
  SetActive(true);
  MainSystem::Instance()->AddBackKeyCover(this, &CreateAccountPopupWindow::OnBackKey);
}

void CreateAccountPopupWindow::OnBackKey() {
  // The close button is active exactly while the form is shown, so it tells which of the two steps
  // gets the key.
  _closeButton->IsActive() ? _closeButton->Click() : _confirmUser->EnterBackKey();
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
