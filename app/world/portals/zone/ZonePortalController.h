#pragma once

#include "app/world/portals/PortalObjectController.h"
#include "app/world/portals/zone/ZonePortalData.h"

namespace Zorvan {

class ZonePortalController : public PortalObjectController<ZonePortalData> {
 public:
  void BeginWarp(Ref<CharacterBase> character) override;

 protected:
  SceneObject* Renderer() const override { return _renderTransform; }
  void OnVisible() override;

 private:
  // Authored for a box of 1, and scaled to the zone.
  ELEMENT(SceneObject, _renderTransform);
};

}  // namespace Zorvan
