#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Stream.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

enum class InputPhase { Started, Performed, Canceled };

struct InputContext {
  InputPhase Phase;
  Vector2 Value;
};

enum class InputActionType {
  Value,       // follows the control that is moved furthest, from its first move to its rest
  PassThrough  // tells every change of any control as it comes
};

// A control, or several that work as one.
struct InputBinding {
  // The devices that it belongs to; without any it counts whatever the player uses.
  std::string Scheme;
  std::function<Vector2()> Read;
  // Its value is a way, not a place: it says something new in every frame.
  bool IsWay = false;
};

// Something that the player wants, whatever it is done with.
class InputAction {
 public:
  InputAction(std::string name, InputActionType type, std::vector<InputBinding> bindings,
              double holdTime = 0);

  const std::string& Name() const { return _name; }
  Vector2 Value() const { return _value; }
  Stream<InputContext>& OnChanged() { return _onChanged; }

  // Once a frame. With a scheme only its bindings count, and those without one.
  void Update(std::string_view scheme);
  // Tells the end of what is going on.
  void Cancel();

 private:
  struct Control {
    InputBinding Binding;
    Vector2 Last;
  };

  void Follow(Vector2 value, bool isWay);
  void Hold(Vector2 value);
  void Tell(InputPhase phase, Vector2 value);

  std::string _name;
  InputActionType _type;
  std::vector<Control> _controls;
  // Seconds for which a control is held before the action is performed.
  double _holdTime;
  double _heldFor = 0;
  bool _isPerformed = false;
  Vector2 _value;
  Subject<InputContext> _onChanged;
};

}  // namespace Zorvan
