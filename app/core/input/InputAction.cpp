#include "app/core/input/InputAction.h"

#include "engine/core/App.h"

namespace Zorvan {

InputAction::InputAction(std::string name, InputActionType type, std::vector<InputBinding> bindings,
                         double holdTime)
    : _name(std::move(name)), _type(type), _holdTime(holdTime) {
  for (InputBinding& binding : bindings) _controls.push_back({std::move(binding), {}});
}

void InputAction::Update(std::string_view scheme) {
  const Control* furthest = nullptr;
  for (Control& control : _controls) {
    const std::string& own = control.Binding.Scheme;
    const bool counts = scheme.empty() || own.empty() || own == scheme;
    const Vector2 value = counts ? control.Binding.Read() : Vector2{};
    const bool isNew = value != control.Last || (control.Binding.IsWay && value != Vector2{});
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

void InputAction::Follow(Vector2 value, bool isWay) {
  if (value == Vector2{}) return Cancel();
  if (_value == Vector2{})
    Tell(InputPhase::Started, value);
  else if (_value == value && !isWay)
    return;
  Tell(InputPhase::Performed, value);
}

void InputAction::Hold(Vector2 value) {
  if (value == Vector2{}) return Cancel();
  if (_value == Vector2{}) Tell(InputPhase::Started, value);
  _value = value;
  _heldFor += App::Current().Time().UnscaledDelta();
  if (_isPerformed || _heldFor < _holdTime) return;
  _isPerformed = true;
  Tell(InputPhase::Performed, value);
}

void InputAction::Cancel() {
  _heldFor = 0;
  _isPerformed = false;
  for (Control& control : _controls) control.Last = {};
  if (_value != Vector2{}) Tell(InputPhase::Canceled, {});
}

void InputAction::Tell(InputPhase phase, Vector2 value) {
  _value = value;
  _onChanged.Publish({phase, value});
}

}  // namespace Zorvan
