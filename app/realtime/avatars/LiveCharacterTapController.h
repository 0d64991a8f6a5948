#pragma once

#include <functional>

#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

class NetworkAvatarModel;

// On the player's own character: finds out whom or what a tap into the world was meant for.
class LiveCharacterTapController : public Component {
 public:
  // Whoever refuses, such as while the player sings, tells the user why.
  static void AddProfileCheck(std::function<bool()> mayOpen);
  // Uses a thing so far from the camera, unless the tap is meant for who stands before it. Where it
  // takes two to open their profile, a single one waits for the second.
  static Task<> TapThingAsync(float distance, Vector2 screenPoint, bool isDoubleTap,
                              std::function<void()> use, CancelToken token);
  // This tap was for a thing that is tapped again and again: two of them are no double one for who
  // stands before it.
  static void TakeTap();

 protected:
  void OnCreate() override;

 private:
  void OnTap(Vector2 pressPosition, bool isDoubleTap);
  void OnTapPlayer(const NetworkAvatarModel& member, bool isDoubleTap);
};

}  // namespace Zorvan
