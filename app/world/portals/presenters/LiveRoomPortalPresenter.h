#pragma once

#include <string>

#include "app/world/portals/presenters/PortalPresenter.h"
#include "engine/assets/Element.h"
#include "engine/render/WorldText.h"

namespace Zorvan {

// Shows the states of a live room on an ordinary portal, with the performer's name.
class LiveRoomPortalPresenter : public Component {
 public:
  enum class PortalState { Hidden, Close, Open, Exit };

  void ChangeState(PortalState state);
  void SetPortalLabel(const std::string& label) { _portalGraphics->SetPortalLabel(label); }
  void SetUserName(const std::string& userName);

 private:
  ELEMENT(PortalPresenter, _portalGraphics);
  ELEMENT(WorldText, _userNameText);
  ELEMENT(SceneObject, _userNameParent);
};

}  // namespace Zorvan
