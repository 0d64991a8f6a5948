#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Stream.h"
#include "engine/graphics/Vector2.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

enum class InputPhase { Started, Performed, Canceled };

// Two numbers of most controls; a place in the room has three, a turn four.
struct InputValue : Vector2 {
  float Z = 0, W = 0;

  InputValue() = default;
  InputValue(Vector2 value) : Vector2(value) {}
  InputValue(Vector3 place) : Vector2{place.X, place.Y}, Z(place.Z) {}
  InputValue(Quaternion turn) : Vector2{turn.X, turn.Y}, Z(turn.Z), W(turn.W) {}

  Vector3 Place() const { return {X, Y, Z}; }
  Quaternion Turn() const { return {X, Y, Z, W}; }
  bool IsSame(const InputValue& other) const {
    return X == other.X && Y == other.Y && Z == other.Z && W == other.W;
  }
  bool IsAtRest() const { return IsSame({}); }
};

struct InputContext {
  InputPhase Phase;
  InputValue Value;
};

enum class InputActionType {
  Value,       // follows the control that is moved furthest, from its first move to its rest
  PassThrough  // tells every change of any control as it comes
};

// A control, or several that work as one.
struct InputBinding {
  // As in "<Gamepad>/leftStick".
  std::string_view Path;
  // The devices that it belongs to; without any it counts whatever the player uses.
  std::string_view Scheme;
  std::function<InputValue()> Read;
  // Its value is a way, not a place: it says something new in every frame.
  bool IsWay = false;
};

// Something that the player wants, whatever it is done with.
class InputAction {
 public:
  InputAction(std::string name, InputActionType type, std::vector<InputBinding> bindings,
              double holdTime = 0);

  const std::string& Name() const { return _name; }
  std::vector<InputBinding> Bindings() const;
  InputValue Value() const { return _value; }
  Stream<InputContext>& OnChanged() { return _onChanged; }

  // Once a frame. With a scheme only its bindings count, and those without one.
  void Update(std::string_view scheme);
  // Tells the end of what is going on.
  void Cancel();

 private:
  struct Control {
    InputBinding Binding;
    InputValue Last;
  };

  void Follow(InputValue value, bool isWay);
  void Hold(InputValue value);
  void Tell(InputPhase phase, InputValue value);

  std::string _name;
  InputActionType _type;
  std::vector<Control> _controls;
  // Seconds for which a control is held before the action is performed.
  double _holdTime;
  double _heldFor = 0;
  bool _isPerformed = false;
  InputValue _value;
  Subject<InputContext> _onChanged;
};

}  // namespace Zorvan
