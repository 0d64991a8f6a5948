#pragma once

#include <optional>

#include "app/core/input/OnScreenStickExt.h"
#include "engine/assets/Element.h"
#include "engine/ui/Image.h"

namespace Zorvan {

class PointerClickListener;

// The area in which the movement stick comes to the finger.
class StickMoveController : public Component,
                            public IPointerDownHandler,
                            public IDragHandler,
                            public IPointerUpHandler,
                            public IPointerCancelHandler {
 public:
  enum class ScreenType { Vertical, Horizontal };

  void SetPointerListener(PointerClickListener* listener);
  void SetSize(ScreenType screenType);
  void ScreenRotate();
  void ShowRange(bool isShow);
  // Out of the finger's hand and back to its resting place.
  void Release();

  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerCanceled(PointerEvent& event) override;

 protected:
  // The sizes are master data, which come later than the stick.
  void OnEnabled() override;

 private:
  Ref<PointerClickListener> _pointerListener;
  std::optional<int> _finger;

  ELEMENT(Image, _rangeImage);
  ELEMENT(RectTransform, _moveControl);
  ELEMENT(OnScreenStickExt, _stick);
  TUNED(float, _movementRange, 90);
  TUNED(float, _restingAlpha, 0.85f);
};

}  // namespace Zorvan
