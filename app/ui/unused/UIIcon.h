#pragma once

#include "app/ui/UIComponent.h"
#include "app/ui/unused/Transition.h"
#include "engine/ui/IKeyboardStops.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// A picture that can be tapped and shows it by an animation, a tint, another sprite or a burst.
class UIIcon : public UIComponent,
               public IPointerDownHandler,
               public IPointerUpHandler,
               public IPointerCancelHandler,
               public IPointerClickHandler,
               public IPointerEnterHandler,
               public IPointerExitHandler,
               public IDeselectHandler,
               public IKeyboardStops {
 public:
  UiEvent<> OnClick;
  // By default a tint and the sprites that it is given, on the icon's own graphic.
  Transition Feedback;

  UIIcon();

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  void OnPointerEnter(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnPointerCanceled(PointerEvent& event) override { OnDeselect(); }
  void OnDeselect() override;
  std::vector<Rect> KeyboardStops() override;

  void BuildParts() override;

 protected:
  void OnInteractable(bool interactable) override;

  // Icons that show a state of their own don't react to each touch.
  bool _hasFeedback = true;

 private:
  void React(IconLook look);
  void Show(IconLook look);

  bool _downNow = false;
};

}  // namespace Zorvan
