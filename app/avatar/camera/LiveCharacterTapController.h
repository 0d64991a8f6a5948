#pragma once

#include "engine/core/Component.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

// On the player's own session member: finds out whom or what a tap into the world was meant for.
class LiveCharacterTapController : public Component {
 protected:
  void OnCreate() override;

 private:
  void OnTap(Vector2 pressPosition, bool isDoubleTap);
  void OnTapPlayer(SceneObject& hit, bool isDoubleTap);
};

}  // namespace Zorvan
