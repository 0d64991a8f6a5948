#pragma once

#include <string>

#include "engine/animation/Animator.h"
#include "engine/assets/Element.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

// Drives one parameter of an animator, its own object's unless told otherwise, and can put the
// animated thing back to where it began.
class AnimatorParameterController : public Component {
 public:
  void Reset();

 protected:
  void OnCreate() override;
  void Set(float value);
  float Value() const;

 private:
  bool CanDrive() const { return _animator && !_parameterName->empty(); }

  Vector3 _initialPosition;
  Quaternion _initialRotation;

  OPTIONAL_ELEMENT(Animator, _animator);
  TUNED(std::string, _parameterName, "");
};

class AnimatorBoolController : public AnimatorParameterController {
 public:
  void SetBool(bool value) { Set(value); }
  bool GetBool() const { return Value() != 0; }
};

class AnimatorFloatController : public AnimatorParameterController {
 public:
  void SetFloat(float value) { Set(value); }
  float GetFloat() const { return Value(); }
};

}  // namespace Zorvan
