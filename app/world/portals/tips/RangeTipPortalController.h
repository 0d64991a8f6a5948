#pragma once

#include "app/world/portals/tips/RangeTipPortalData.h"

namespace Zorvan {

class CharacterBase;

// Shows its tip to the player who walks in, once on this device.
class RangeTipPortalController : public AreaObjectController<RangeTipPortalData> {
 protected:
  void OnCreate() override;
  SceneObject* Renderer() const override { return nullptr; }
  void OnVisible() override;

 private:
  Task<> EnterAsync(Ref<CharacterBase> character);
  Task<> OpenRangeTipsDialog();
};

}  // namespace Zorvan
