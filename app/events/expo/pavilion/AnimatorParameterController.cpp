/*
 * Writes one float parameter of an animator, and can set it to zero and put the animated object
 * back to the local position and rotation it had at creation. Without an animator or a parameter
 * name, writing does nothing and reading gives 0.
 */
#include "app/events/expo/pavilion/AnimatorParameterController.h"

#include "engine/core/SceneObject.h"

namespace Zorvan {

void AnimatorParameterController::OnCreate() {
  if (!_animator) _animator.Set(Get<Animator>());
  if (_animator) {
    _initialPosition = _animator->Owner()->LocalPosition();
    _initialRotation = _animator->Owner()->LocalRotation();
  }
  if (!CanDrive()) SetEnabled(false);
}

void AnimatorParameterController::Set(float value) {
  if (CanDrive()) _animator->SetFloat(_parameterName.Value(), value);
}

float AnimatorParameterController::Value() const {
  return CanDrive() ? _animator->GetFloat(_parameterName.Value()) : 0;
}

void AnimatorParameterController::Reset() {
  Set(0);
  // The place is restored even without a parameter name.
  if (!_animator) return;
  _animator->Owner()->SetLocalPosition(_initialPosition);
  _animator->Owner()->SetLocalRotation(_initialRotation);
}

}  // namespace Zorvan
