/*
 * Declares the controller that links a building's inner doors to their graphics, name text and
 * warp.
 */
#pragma once

#include "app/world/portals/PortalObjectController.h"
#include "app/world/portals/building/BuildingFloorPortalData.h"
#include "app/world/portals/presenters/PortalPresenter.h"
#include "engine/render/WorldText.h"

namespace Zorvan {

class BuildingFloorPortalController : public PortalObjectController<BuildingFloorPortalData> {
 public:
  void BeginWarp(Ref<CharacterBase> character) override;

 protected:
  SceneObject* Renderer() const override { return _portalGraphics->Owner(); }
  void OnVisible() override;

 private:
  void SetupUserNameText();
  // Holds the door while the target is fetched; without a target or on failure the hold is
  // released.
  Task<> TryBeginWarpAsync();

  ELEMENT(PortalPresenter, _portalGraphics);
  ELEMENT(SceneObject, _userNameParent);
  ELEMENT(WorldText, _userNameText);
};

}  // namespace Zorvan
