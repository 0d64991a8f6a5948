#pragma once

#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// A mirror draws the world once more, so it only does where few people are: in a user's room.
class InteriorGlass : public Component {
 protected:
  void OnCreate() override;

 private:
  ELEMENT(SceneObject, _mirror);
};

}  // namespace Zorvan
