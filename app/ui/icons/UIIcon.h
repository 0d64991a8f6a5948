#pragma once

#include <array>
#include <memory>

#include "engine/graphics/Color.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/UiEvent.h"
#include "engine/ui/Widget.h"

namespace Zorvan {

class Graphic;
class Image;
class Sprite;

enum class IconLook { Normal, Highlighted, Pressed, Selected, Disabled };

// A picture that can be tapped and shows it by a tint, another sprite, or both.
class UIIcon : public Widget,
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

  bool IsInteractable() const { return _interactable; }
  void SetInteractable(bool interactable);

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  void OnPointerEnter(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnDeselect() override;

  void BuildParts() override;

 protected:
  // Icons that show a state of their own don't react to each touch.
  bool _hasFeedback = true;

 private:
  void React(IconLook look);
  void Show(IconLook look);

  bool _interactable = true;
  bool _downNow = false;
};

}  // namespace Zorvan
