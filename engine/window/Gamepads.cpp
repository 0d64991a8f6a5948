/*
 * Merges the open controllers and joysticks into one set of stick values for the input. Device
 * events open and close them, and almost every other event handled here leads to FeedSticks, which
 * reads all devices again instead of using the value in the event. Controllers and plain joysticks
 * are kept in separate lists because SDL reads them through different calls.
 */
#include "engine/window/Gamepads.h"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>

#include "engine/input/Input.h"
#include "engine/math/Math.h"

namespace Zorvan {

namespace {

// Worn sticks neither rest in the middle nor reach the rim.
constexpr float DeadZone = 0.15f;
constexpr float FullTilt = 0.925f;

// SDL counts y downwards, so it is negated to make up positive.
Vector2 TiltOf(int x, int y) {
  const Vector2 raw = Vector2(x, -y) / SDL_JOYSTICK_AXIS_MAX;
  // Rescales the length and keeps the direction, so the tilt starts from 0 at the edge of the dead
  // zone instead of jumping: a raw length of 0.5375 gives 0.5.
  const float tilt = Math::InverseLerp(DeadZone, FullTilt, raw.Length());
  // A centred stick ends here as well, before anything is divided by its length of 0.
  return tilt > 0 ? raw * (tilt / raw.Length()) : Vector2();
}

Vector2 StickOf(SDL_GameController* pad, SDL_GameControllerAxis x, SDL_GameControllerAxis y) {
  return TiltOf(SDL_GameControllerGetAxis(pad, x), SDL_GameControllerGetAxis(pad, y));
}

// A pedal or a throttle rests at its end, which is no tilt.
int AxisOf(SDL_Joystick* joystick, int axis) {
  Sint16 rest = 0;
  SDL_JoystickGetAxisInitialState(joystick, axis, &rest);
  // An axis that rests at -32768 is beyond 16383 and is left out, or it would look like a stick
  // held over for good.
  return std::abs(rest) > SDL_JOYSTICK_AXIS_MAX / 2 ? 0 : SDL_JoystickGetAxis(joystick, axis);
}

Vector2 Direction(bool up, bool down, bool left, bool right) {
  // Opposite buttons cancel out. Up and right together give about 0.71 each, so a diagonal is no
  // longer than a straight direction.
  return Vector2(right - left, up - down).Normalized();
}

Vector2 PadOf(SDL_GameController* pad) {
  const auto isDown = [pad](SDL_GameControllerButton button) {
    return SDL_GameControllerGetButton(pad, button) != 0;
  };
  return Direction(isDown(SDL_CONTROLLER_BUTTON_DPAD_UP), isDown(SDL_CONTROLLER_BUTTON_DPAD_DOWN),
                   isDown(SDL_CONTROLLER_BUTTON_DPAD_LEFT),
                   isDown(SDL_CONTROLLER_BUTTON_DPAD_RIGHT));
}

Vector2 HatOf(SDL_Joystick* joystick) {
  const int hat = SDL_JoystickGetHat(joystick, 0);
  // The masked bits become bools as arguments, so left counts as 1 and not as the value of its
  // bit.
  return Direction(hat & SDL_HAT_UP, hat & SDL_HAT_DOWN, hat & SDL_HAT_LEFT, hat & SDL_HAT_RIGHT);
}

}  // namespace

Gamepads::Gamepads() : _isAvailable(SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) == 0) {}

Gamepads::~Gamepads() {
  // Devices are closed before the subsystem that they belong to is shut down.
  for (SDL_GameController* pad : _pads) SDL_GameControllerClose(pad);
  for (SDL_Joystick* joystick : _joysticks) SDL_JoystickClose(joystick);
  if (_isAvailable) SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
}

void Gamepads::Handle(const SDL_Event& event) {
  switch (event.type) {
    case SDL_CONTROLLERDEVICEADDED:
      if (auto* pad = SDL_GameControllerOpen(event.cdevice.which)) _pads.push_back(pad);
      break;
    case SDL_JOYDEVICEADDED:
      // SDL announces a controller as a joystick too; without this test it would be opened twice
      // and read in both lists.
      if (!SDL_IsGameController(event.jdevice.which)) OpenJoystick(event.jdevice.which);
      break;
    case SDL_CONTROLLERDEVICEREMOVED:
    case SDL_JOYDEVICEREMOVED:
      // Dropping comes first, so that the values fed next no longer include the device that has
      // gone.
      DropUnplugged();
      FeedSticks();
      break;
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
      if (event.cbutton.button == SDL_CONTROLLER_BUTTON_B) {
        Input::Current().FeedKey(Key::Escape, event.type == SDL_CONTROLLERBUTTONDOWN);
      }
      // The cross of a controller arrives as buttons, so these events feed the sticks too.
      FeedSticks();
      break;
    case SDL_CONTROLLERAXISMOTION:
    case SDL_JOYAXISMOTION:
    case SDL_JOYHATMOTION:
      FeedSticks();
      break;
    default:
      break;
  }
}

// What has no button is a sensor, such as that of a laptop's tilt.
void Gamepads::OpenJoystick(int device) {
  SDL_Joystick* joystick = SDL_JoystickOpen(device);
  if (!joystick) return;
  if (SDL_JoystickNumButtons(joystick) > 0) {
    _joysticks.push_back(joystick);
  } else {
    SDL_JoystickClose(joystick);
  }
}

void Gamepads::DropUnplugged() {
  // Asks each open device whether it is still attached, so the second removal event for the same
  // controller finds nothing left to close.
  std::erase_if(_pads, [](SDL_GameController* pad) {
    const bool isGone = !SDL_GameControllerGetAttached(pad);
    if (isGone) SDL_GameControllerClose(pad);
    return isGone;
  });
  std::erase_if(_joysticks, [](SDL_Joystick* joystick) {
    const bool isGone = !SDL_JoystickGetAttached(joystick);
    if (isGone) SDL_JoystickClose(joystick);
    return isGone;
  });
}

void Gamepads::FeedSticks() const {
  GamepadSticks sticks;
  // Keeps the longer of two tilts and does not add them: 0.3 on one pad and 0.8 on another give
  // 0.8. On a tie the earlier device stays.
  const auto furthest = [](Vector2& kept, Vector2 other) {
    if (other.Length() > kept.Length()) kept = other;
  };
  for (SDL_GameController* pad : _pads) {
    furthest(sticks.Left, StickOf(pad, SDL_CONTROLLER_AXIS_LEFTX, SDL_CONTROLLER_AXIS_LEFTY));
    furthest(sticks.Right, StickOf(pad, SDL_CONTROLLER_AXIS_RIGHTX, SDL_CONTROLLER_AXIS_RIGHTY));
    furthest(sticks.Pad, PadOf(pad));
  }
  for (SDL_Joystick* joystick : _joysticks) {
    furthest(sticks.Joystick, TiltOf(AxisOf(joystick, 0), AxisOf(joystick, 1)));
    furthest(sticks.Hat, HatOf(joystick));
  }
  Input::Current().FeedSticks(sticks);
}

}  // namespace Zorvan
