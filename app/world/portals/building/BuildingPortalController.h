#pragma once

#include "app/world/portals/building/BuildingPortalData.h"
#include "app/world/portals/presenters/PortalPresenter.h"

namespace Zorvan {

// Opens the floor guide for whoever walks in while the building is open. It never warps by itself.
class BuildingPortalController : public AreaObjectController<BuildingPortalData> {
 protected:
  void OnCreate() override;
  SceneObject* Renderer() const override { return _portalGraphics->Owner(); }
  void OnVisible() override;

 private:
  void InitializeState();
  void ShowLiveMark();
  Task<> TryWaitForSwitchAsync();

  ELEMENT(PortalPresenter, _portalGraphics);
  bool _isEnterAllow = false;
};

}  // namespace Zorvan
