#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/core/input/InputAction.h"

namespace Zorvan {

// Everything that the player can do with keys, mouse, fingers and sticks, as named actions in two
// maps. The control schemes are "Keyboard&Mouse" and "Gamepad"; fingers always count.
class ZorvanInputAction {
 public:
  ZorvanInputAction();
  ZorvanInputAction(const ZorvanInputAction&) = delete;

  struct PlayerActions {
    InputAction Move;
    InputAction Look;
  };
  struct UIActions {
    InputAction Navigate;
    InputAction Cancel;
    InputAction Point;
    InputAction Click;
    // The screen position where a finger has stayed down.
    InputAction LongClick;
    InputAction ScrollWheel;
  };
  PlayerActions Player;
  UIActions UI;

  // The sticks on the screen, which count as a gamepad's.
  Vector2 LeftStick;
  Vector2 RightStick;
  // Only these controls count; empty: all.
  std::string ControlScheme;

  // "Move" or "Player/Move"; none when there is no such action.
  InputAction* FindAction(std::string_view name);
  void Update();
  void Disable();

 private:
  struct Entry {
    std::string_view Map;
    InputAction* Action;
  };
  Vector2 Left() const;

  const std::vector<Entry> _all;
};

}  // namespace Zorvan
