#pragma once

#include "engine/ui/Widget.h"

namespace Zorvan {

// Something on the screen that can be told not to react.
class UIComponent : public Widget {
 public:
  bool IsInteractable() const { return _interactable; }
  void SetInteractable(bool interactable) {
    _interactable = interactable;
    OnInteractable(interactable);
  }

 protected:
  virtual void OnInteractable(bool interactable) {}

 private:
  bool _interactable = true;
};

}  // namespace Zorvan
