#pragma once

#include "app/events/halloween/level/FxVaccumController.h"
#include "app/events/halloween/zombie/FxVanishController.h"
#include "engine/render/MeshRenderer.h"

namespace Zorvan {

// For those who make the effects of the street: V sucks something up, D purifies somebody, and R
// ends both.
class TestHalloweenEffect : public Component {
 protected:
  void OnEachFrame() override;

 private:
  ELEMENT(FxVaccumController, _vaccum);
  ELEMENT(SceneObject, _vaccumEntry);
  ELEMENT(SceneObject, _rubbishTrans);
  ELEMENT(MeshRenderer, _rubbisFxhRenderer);
  ELEMENT(FxVanishController, _vanish);
  ELEMENT(SceneObject, _devAvatarRoot);
};

}  // namespace Zorvan
