/*
 * Holds an icon and a label for both states of a toggle and shows the pair that fits, once when
 * the pairs are set and again whenever the toggle changes.
 */
#pragma once

#include <memory>
#include <string>

#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// A toggle with an icon and a label for each of its states.
class IconTextToggle : public Component {
 public:
  struct Item {
    std::shared_ptr<const Sprite> Icon;
    std::string Text;
  };

  // Refreshes at once, because the listener from OnCreate runs only when the value changes.
  void SetItems(Item on, Item off) {
    _onItem = std::move(on);
    _offItem = std::move(off);
    UpdateDisplay();
  }
  // Reads the state from the toggle itself, so it needs no argument from either caller.
  void UpdateDisplay() {
    const Item& item = _toggle->IsOn() ? _onItem : _offItem;
    _iconImage->SetSprite(item.Icon);
    _labelText->SetText(item.Text);
  }

 protected:
  void OnCreate() override {
    _toggle->OnValueChanged.AddListener([this](bool) { UpdateDisplay(); });
  }

 private:
  Item _onItem;
  Item _offItem;

  ELEMENT(Toggle, _toggle);
  ELEMENT(Image, _iconImage);
  ELEMENT(Text, _labelText);
};

}  // namespace Zorvan
