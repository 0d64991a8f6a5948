/*
 * Paints a toggle in one colour and keeps the number that goes with it, so that a listener can
 * tell which colour was chosen.
 */
#pragma once

#include "app/avatar/editor/menus/UIToggle.h"
#include "engine/assets/Element.h"

namespace Zorvan {

// One colour of the palette.
class PalletMenuToggle : public Component {
 public:
  Toggle& ToggleObj() const { return *_toggle; }
  std::int32_t SelectNumber() const { return _selectNumber; }

  void Set(ToggleGroup* group, const Color& color, std::int32_t num) {
    _toggle->FindLook();
    _toggle->SetGroup(group);
    StateColors& colors = _toggle->Colors;
    // The same in all states, as a tint would pass for another colour.
    colors.Normal = colors.Highlighted = colors.Pressed = colors.Selected = colors.Disabled = color;
    _selectNumber = num;
  }

 private:
  ELEMENT(UIToggle, _toggle);
  std::int32_t _selectNumber = 0;
};

}  // namespace Zorvan
