/*
 * Shows an entry in two kinds of scene only, and covers it with a second button while the user has
 * no account. The base's Initialize stores SceneBase before it calls OnInitialize, which the scene
 * check here relies on.
 */
#include "app/ui/sidemenu/AccountTypeMenuButtonBase.h"

#include "app/ui/global/SceneNames.h"
#include "app/ui/widgets/RestrictedAccessHelper.h"
#include "app/user/SignedIn.h"
#include "engine/assets/Template.h"

namespace Zorvan {

bool AccountTypeMenuButtonBase::HasAccount() {
  return SignedIn::User().IsIDaaSRegistered();
}

bool AccountTypeMenuButtonBase::IsInMyRoomOrUserRoom() const {
  return IsScene(SceneBase, SceneNames::MyRoom) || IsScene(SceneBase, SceneNames::UserRoom);
}

void AccountTypeMenuButtonBase::ConfigureOverlayButtonBasedOnAccountStatus() {
  SetActive(IsInMyRoomOrUserRoom());
  // Initialize can run once for each scene, so the overlay is made the first time and afterwards
  // only shown or hidden.
  if (!_overlayButton) _overlayButton = CreateOverlayButton();
  _overlayButton->SetActive(!HasAccount());
}

Button* AccountTypeMenuButtonBase::CreateOverlayButton() {
  auto* button = Template::Instantiate<Button>("SideMenu/GuestOverlay", Owner());
  button->Owner()->SetName("overlayButton");
  button->GivesWay = false;
  button->OnClick.AddListener([this] { OnClickOverlayButton(); });
  return button;
}

void AccountTypeMenuButtonBase::OnClickOverlayButton() {
  RestrictedAccessHelper::ShowGuestRestrictedDialog();
}

}  // namespace Zorvan
