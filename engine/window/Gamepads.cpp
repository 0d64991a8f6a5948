#include "engine/window/Gamepads.h"

#include <SDL.h>

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/math/Math.h"

namespace Zorvan {

namespace {

// Worn sticks neither rest in the middle nor reach the rim.
constexpr float DeadZone = 0.15f;
constexpr float FullTilt = 0.925f;

Vector2 StickOf(SDL_GameController* pad, SDL_GameControllerAxis x, SDL_GameControllerAxis y) {
  const Vector2 raw =
      Vector2(SDL_GameControllerGetAxis(pad, x), -SDL_GameControllerGetAxis(pad, y)) /
      SDL_JOYSTICK_AXIS_MAX;
  const float tilt = Math::InverseLerp(DeadZone, FullTilt, raw.Length());
  return tilt > 0 ? raw * (tilt / raw.Length()) : Vector2();
}

}  // namespace

Gamepads::Gamepads() : _isAvailable(SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) == 0) {}

Gamepads::~Gamepads() {
  for (SDL_GameController* pad : _pads) SDL_GameControllerClose(pad);
  if (_isAvailable) SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
}

void Gamepads::Handle(const SDL_Event& event) {
  switch (event.type) {
    case SDL_CONTROLLERDEVICEADDED:
      if (auto* pad = SDL_GameControllerOpen(event.cdevice.which)) _pads.push_back(pad);
      break;
    case SDL_CONTROLLERDEVICEREMOVED:
      std::erase_if(_pads, [](SDL_GameController* pad) {
        const bool isGone = !SDL_GameControllerGetAttached(pad);
        if (isGone) SDL_GameControllerClose(pad);
        return isGone;
      });
      FeedSticks();
      break;
    case SDL_CONTROLLERAXISMOTION:
      FeedSticks();
      break;
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
      if (event.cbutton.button == SDL_CONTROLLER_BUTTON_B) {
        Input::Current().FeedKey(Key::Escape, event.type == SDL_CONTROLLERBUTTONDOWN);
      }
      break;
    default:
      break;
  }
}

void Gamepads::FeedSticks() const {
  GamepadSticks sticks;
  const auto furthest = [](Vector2& kept, Vector2 other) {
    if (other.Length() > kept.Length()) kept = other;
  };
  for (SDL_GameController* pad : _pads) {
    furthest(sticks.Left, StickOf(pad, SDL_CONTROLLER_AXIS_LEFTX, SDL_CONTROLLER_AXIS_LEFTY));
    furthest(sticks.Right, StickOf(pad, SDL_CONTROLLER_AXIS_RIGHTX, SDL_CONTROLLER_AXIS_RIGHTY));
  }
  Input::Current().FeedSticks(sticks);
}

}  // namespace Zorvan
