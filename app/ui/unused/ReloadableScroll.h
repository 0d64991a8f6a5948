#pragma once

#include "app/ui/unused/RecycleScroll.h"
#include "engine/assets/Element.h"

namespace Zorvan::UI {

// Asks for new rows when it is let go after a long pull at its beginning, and stays there for them.
class ReloadableScroll : public RecycleScroll {
 public:
  UiEvent<> OnReload;

  void OnEndDrag(PointerEvent& event) override {
    const Vector2 position = Content()->AnchoredPosition();
    if ((Vertical ? position.Y : position.X) > -_size) return RecycleScroll::OnEndDrag(event);
    _heldDrag = event;
    OnReload.Invoke();
  }

 protected:
  void OnFirstFrame() override {
    _size = (Vertical ? Content()->Height() : Content()->Width()) / _detectRatio;
  }
  void OnFilled() override {
    if (auto drag = std::exchange(_heldDrag, std::nullopt)) RecycleScroll::OnEndDrag(*drag);
  }

 private:
  // The pull that counts is this part of the content's first length.
  TUNED(float, _detectRatio, 4);
  float _size = 0;
  std::optional<PointerEvent> _heldDrag;
};

}  // namespace Zorvan::UI
