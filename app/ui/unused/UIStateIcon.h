#pragma once

#include <memory>
#include <vector>

#include "app/ui/UIComponent.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// An image that shows one of several numbered states.
class UIStateIcon : public UIComponent {
 public:
  std::vector<std::shared_ptr<const Sprite>> StateSprites;
  UiEvent<int> OnStateChanged;

  int State() const { return _state; }
  // A state without sprite, and the present one, change nothing.
  void SetState(int state) {
    if (state < 0 || state >= static_cast<int>(StateSprites.size()) || state == _state) return;
    Get<Image>()->SetSprite(StateSprites[state]);
    _state = state;
    OnStateChanged.Invoke(state);
  }

  void BuildParts() override { Owner()->GetOrAdd<Image>(); }

 private:
  int _state = 0;
};

}  // namespace Zorvan
