/*
 * Turns the raw values of an action's controls into phases for its listeners. Update reads the
 * controls and picks the one moved furthest; Hold then serves actions with a hold time and Follow
 * those of type Value, while PassThrough tells each control's change at once. A _value at rest
 * means that nothing is going on, which is how Follow, Hold and Cancel know a start or an end.
 */
#include "app/core/input/InputAction.h"

#include "engine/core/App.h"

namespace Zorvan {

InputAction::InputAction(std::string name, InputActionType type, std::vector<InputBinding> bindings,
                         double holdTime)
    : _name(std::move(name)), _type(type), _holdTime(holdTime) {
  for (InputBinding& binding : bindings) _controls.push_back({std::move(binding), {}});
}

std::vector<InputBinding> InputAction::Bindings() const {
  std::vector<InputBinding> bindings;
  for (const Control& control : _controls) bindings.push_back(control.Binding);
  return bindings;
}

void InputAction::Update(std::string_view scheme) {
  const Control* furthest = nullptr;
  for (Control& control : _controls) {
    const std::string_view own = control.Binding.Scheme;
    const bool counts = scheme.empty() || own.empty() || own == scheme;
    // Controls of another scheme read as at rest, so a change of scheme ends what they began.
    const InputValue value = counts ? control.Binding.Read() : InputValue{};
    const bool isNew = !value.IsSame(control.Last) || (control.Binding.IsWay && !value.IsAtRest());
    control.Last = value;
    if (!furthest || value.Length() > furthest->Last.Length()) furthest = &control;
    if (_type == InputActionType::PassThrough && _holdTime == 0 && isNew) {
      Tell(InputPhase::Performed, value);
    }
  }
  if (_holdTime > 0) {
    Hold(furthest->Last);
  } else if (_type == InputActionType::Value) {
    Follow(furthest->Last, furthest->Binding.IsWay);
  }
}

void InputAction::Follow(InputValue value, bool isWay) {
  if (value.IsAtRest()) return Cancel();
  if (_value.IsAtRest())
    Tell(InputPhase::Started, value);
  else if (_value.IsSame(value) && !isWay)
    return;
  // The first move tells Started and Performed in one call.
  Tell(InputPhase::Performed, value);
}

void InputAction::Hold(InputValue value) {
  if (value.IsAtRest()) return Cancel();
  if (_value.IsAtRest()) Tell(InputPhase::Started, value);
  _value = value;
  _heldFor += App::Current().Time().UnscaledDelta();
  // With a hold time of 0.5 and frames of 0.25 seconds the second frame performs; the flag stops
  // repeats until release.
  if (_isPerformed || _heldFor < _holdTime) return;
  _isPerformed = true;
  Tell(InputPhase::Performed, value);
}

void InputAction::Cancel() {
  _heldFor = 0;
  _isPerformed = false;
  // A control that is still held then counts as new at the next Update.
  for (Control& control : _controls) control.Last = {};
  if (!_value.IsAtRest()) Tell(InputPhase::Canceled, {});
}

void InputAction::Tell(InputPhase phase, InputValue value) {
  // Set before publishing, so that a listener that asks Value() gets the new one.
  _value = value;
  _onChanged.Publish({phase, value});
}

}  // namespace Zorvan
