#pragma once

#include "app/world/portals/presenters/PortalPresenter.h"
#include "engine/assets/Element.h"
#include "engine/render/WorldText.h"

namespace Zorvan {

// A portal that has its name on it and always looks the same.
class RovintaPortalPresenter : public PortalPresenter {
 public:
  void SetPortalLabel(const std::string& portalLabel) override {
    _portalLabel->SetText(portalLabel);
  }
  void SetState(PortalState) override {}
  void SetLiveMarkEnabled(bool) override {}
  void ApplyCurrentAppearance(WorldText&) override {}
  void SetLabelActive(bool) override {}

 private:
  ELEMENT(WorldText, _portalLabel);
};

}  // namespace Zorvan
