#pragma once

#include <vector>

#include "engine/animation/SpringBoneColliderGroup.h"
#include "engine/assets/Element.h"

namespace Zorvan {

// Beside a collider group: all its balls count while the character moves, only the first few while
// it stands or sits.
class SpringBoneColliderSwitch : public Component {
 public:
  void SetIsOn(bool isOn);
  void Copy(const SpringBoneColliderSwitch& src);
  void InitOffState();

 protected:
  void OnCreate() override;

 private:
  TUNED(int, _takeRange, 0);
  Ref<SpringBoneColliderGroup> _group;
  std::vector<SpringBoneColliderGroup::Sphere> _onSet, _offSet;
};

}  // namespace Zorvan
