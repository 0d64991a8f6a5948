#pragma once

#include <functional>

#include "engine/core/Component.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

// On the player's own character: finds out whom or what a tap into the world was meant for.
class LiveCharacterTapController : public Component {
 public:
  // Whoever refuses, such as while the player sings, tells the user why.
  static void AddProfileCheck(std::function<bool()> mayOpen);

 protected:
  void OnCreate() override;

 private:
  void OnTap(Vector2 pressPosition, bool isDoubleTap);
  void OnTapPlayer(SceneObject& hit, bool isDoubleTap);
};

}  // namespace Zorvan
