#pragma once

#include "engine/core/Component.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class CapsuleCollider;

// While somebody sits or lies, and so does not move, a trigger follows their body: they can be
// tapped where they are seen.
class LiveCharacterCollider : public Component {
 public:
  void SetCenterPos(Vector3 center);

  static CapsuleCollider* AddTriggerLike(const CapsuleCollider& shape, SceneObject& object);

 protected:
  void OnCreate() override;

 private:
  Ref<CapsuleCollider> _capsule;
};

}  // namespace Zorvan
