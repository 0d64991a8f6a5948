#pragma once

#include "engine/core/SceneObject.h"

namespace Zorvan {

// Keeps its object where another one is, after the animators; a level one stays at its own height.
//   constraint->Follow(nozzle);
class PositionConstraint final : public Component {
 public:
  bool IsLevel = false;

  void Follow(SceneObject* source) {
    _source = source;
    SetEnabled(source != nullptr);
  }
  SceneObject* Source() const { return _source.Get(); }

 private:
  void OnLateFrame() override {
    if (!_source) return;
    const Vector3 place = _source->Position();
    Owner()->SetPosition(IsLevel ? place.WithY(Owner()->Position().Y) : place);
  }

  Ref<SceneObject> _source;
};

}  // namespace Zorvan
