#pragma once

#include "engine/core/Task.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class Text;

class Button : public Selectable, public IPointerClickHandler {
 public:
  UiEvent<> OnClick;

  // As if tapped: nothing happens while the button is hidden, disabled or not interactable.
  void Click();
  // The next click from now on.
  Task<> WaitForClick(CancelToken token = {});

  // The first text on the button, or none.
  Text* Label() const;
  void SetLabel(std::string text);
  // A built-in icon in the middle, or before the label.
  void SetIcon(std::string name);

  void OnPointerClick(PointerEvent& event) override { Click(); }
  void BuildParts() override;
};

}  // namespace Zorvan
