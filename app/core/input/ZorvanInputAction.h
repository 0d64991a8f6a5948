#pragma once

#include <algorithm>
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "app/core/input/InputActionMap.h"

namespace Zorvan {

// What a group of controls belongs to, and the devices that it takes.
struct InputControlScheme {
  std::string_view Name;
  std::array<std::string_view, 2> Devices;
};

// Everything that the player can do with keys, mouse, fingers and sticks, as named actions in two
// maps.
class ZorvanInputAction {
 public:
  static constexpr InputControlScheme KeyboardMouseScheme{"Keyboard&Mouse",
                                                          {"<Keyboard>", "<Mouse>"}};
  static constexpr InputControlScheme GamepadScheme{"Gamepad", {"<Gamepad>"}};
  static constexpr InputControlScheme TouchScheme{"Touch", {"<Touchscreen>"}};
  static constexpr InputControlScheme JoystickScheme{"Joystick", {"<Joystick>"}};
  static constexpr InputControlScheme XRScheme{"XR", {"<XRController>"}};
  static constexpr std::array ControlSchemes{KeyboardMouseScheme, GamepadScheme, TouchScheme,
                                             JoystickScheme, XRScheme};

  struct IPlayerActions {
    virtual ~IPlayerActions() = default;
    virtual void OnMove(const InputContext& context) = 0;
    virtual void OnLook(const InputContext& context) = 0;
  };
  struct IUIActions {
    virtual ~IUIActions() = default;
    virtual void OnNavigate(const InputContext& context) = 0;
    virtual void OnCancel(const InputContext& context) = 0;
    virtual void OnPoint(const InputContext& context) = 0;
    virtual void OnClick(const InputContext& context) = 0;
    virtual void OnLongClick(const InputContext& context) = 0;
    virtual void OnScrollWheel(const InputContext& context) = 0;
    virtual void OnMiddleClick(const InputContext& context) = 0;
    virtual void OnRightClick(const InputContext& context) = 0;
    virtual void OnTrackedDevicePosition(const InputContext& context) = 0;
    virtual void OnTrackedDeviceOrientation(const InputContext& context) = 0;
  };

  struct PlayerActions : ReceivedActionMap<IPlayerActions> {
    explicit PlayerActions(const ZorvanInputAction& actions);

    InputAction Move;
    InputAction Look;
  };
  struct UIActions : ReceivedActionMap<IUIActions> {
    explicit UIActions(const ZorvanInputAction& actions);

    InputAction Navigate;
    InputAction Cancel;
    InputAction Point;
    InputAction Click;
    // The screen position where a finger has stayed down.
    InputAction LongClick;
    InputAction ScrollWheel;
    InputAction MiddleClick;
    InputAction RightClick;
    InputAction TrackedDevicePosition;
    InputAction TrackedDeviceOrientation;
  };
  struct FoundBinding {
    // Among the bindings of its action.
    int Index = -1;
    InputAction* Action = nullptr;
  };

  ZorvanInputAction() : Player(*this), UI(*this) {}
  ZorvanInputAction(const ZorvanInputAction&) = delete;

  PlayerActions Player;
  UIActions UI;

  // The sticks on the screen, which count as a gamepad's.
  Vector2 LeftStick;
  Vector2 RightStick;
  // The name of the scheme whose controls count alone; empty: all.
  std::string ControlScheme;

  // "Move" or "Player/Move"; none when there is no such action.
  InputAction* FindAction(std::string_view name);
  // Of both maps, in their order.
  std::vector<InputAction*> Actions();
  bool Contains(const InputAction& action) { return std::ranges::count(Actions(), &action) > 0; }
  std::vector<InputBinding> Bindings();
  // The first of a path, such as "<Gamepad>/dpad", or of a scheme.
  FoundBinding FindBinding(std::string_view pathOrScheme);

  void Update();
  // Both maps.
  void Enable();
  void Disable();

 private:
  std::array<InputActionMap*, 2> Maps() { return {&Player, &UI}; }
};

}  // namespace Zorvan
