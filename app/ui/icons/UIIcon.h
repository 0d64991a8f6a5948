#pragma once

#include <array>
#include <memory>

#include "app/ui/UIComponent.h"
#include "engine/graphics/Color.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class Graphic;
class Image;
class Sprite;

enum class IconLook { Normal, Highlighted, Pressed, Selected, Disabled };

// A picture that can be tapped and shows it by a tint, another sprite, or both.
class UIIcon : public UIComponent,
               public IPointerDownHandler,
               public IPointerUpHandler,
               public IPointerClickHandler,
               public IPointerEnterHandler,
               public IPointerExitHandler,
               public IDeselectHandler {
 public:
  UiEvent<> OnClick;
  // Each look that it takes on; for animations and effects beside the picture.
  UiEvent<IconLook> OnLookChanged;

  // By look. Without sprites the icon keeps its own.
  std::array<Color, 5> Tints;
  std::array<std::shared_ptr<const Sprite>, 5> Sprites;

  UIIcon();

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  void OnPointerEnter(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnDeselect() override;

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
