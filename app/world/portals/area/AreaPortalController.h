#pragma once

#include "app/world/portals/PortalObjectController.h"
#include "app/world/portals/area/AreaPortalData.h"

namespace Zorvan {

// Keeps a door's look current. Whoever walks in is taken through, asked for a floor, or told why
// the way is shut.
class AreaPortalController : public PortalObjectController<AreaPortalData> {
 public:
  Task<> InitializeAsync(std::shared_ptr<AreaPortalData> data) override;
  void BeginWarp(Ref<CharacterBase> character) override;

 protected:
  SceneObject* Renderer() const override { return _renderRoot; }
  void OnVisible() override;
  void OnDestroyed() override { _awaiterCts.Cancel(); }

 private:
  void UpdateLocalizedTexts();
  void Refresh();
  Task<> TryWaitForSwitchAsync();
  void OpenFloorSelection();
  void ExplainWhyShut();

  ELEMENT(SceneObject, _renderRoot);
  OPTIONAL_ELEMENT(PortalPresenter, _portalGraphics);
  CancelSource _awaiterCts;
};

}  // namespace Zorvan
