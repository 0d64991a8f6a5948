/*
 * Translates the four states of a live room into the two looks, open and closed, that it uses of
 * the portal's graphics.
 */
#include "app/world/portals/presenters/LiveRoomPortalPresenter.h"

namespace Zorvan {

void LiveRoomPortalPresenter::ChangeState(PortalState state) {
  using Look = PortalPresenter::PortalState;
  const bool isOpen = state == PortalState::Open || state == PortalState::Exit;
  _portalGraphics->SetState(isOpen ? Look::Open : Look::Close);
  // Comes after SetState, which can switch the label itself. Hidden gets the closed look too, but
  // without the label.
  _portalGraphics->SetLabelActive(state == PortalState::Close);
}

void LiveRoomPortalPresenter::SetUserName(const std::string& userName) {
  _portalGraphics->ApplyCurrentAppearance(*_userNameText);
  _userNameText->SetText(userName);
  _userNameParent->SetActive(!userName.empty());
}

}  // namespace Zorvan
