#pragma once

#include <vector>

#include "engine/core/Component.h"

namespace Zorvan {

class InteractableObject;

// Beside an Outline, which several objects may share: lit while one of them can be used and the
// player uses none.
class InteractableOutline : public Component {
 public:
  void Register(InteractableObject& object);
  void UpdateDisplay();

 private:
  std::vector<Ref<InteractableObject>> _interactableObjects;
};

}  // namespace Zorvan
