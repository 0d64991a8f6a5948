#pragma once

#include <string>

#include "engine/core/Component.h"

namespace Zorvan {

class WorldText;

// On a portal's visual: shows the state that the portal is in.
class PortalPresenter : public Component {
 public:
  enum class PortalState { Open, Close, FullParticipant };

  virtual void SetState(PortalState state) = 0;
  virtual void SetLiveMarkEnabled(bool isEnabled) = 0;
  // Gives another text on the portal the colours of its own labels.
  virtual void ApplyCurrentAppearance(WorldText& text) = 0;
  virtual void SetPortalLabel(const std::string& portalLabel) = 0;
  // Of the word for the state.
  virtual void SetLabelActive(bool isActive) = 0;
};

}  // namespace Zorvan
