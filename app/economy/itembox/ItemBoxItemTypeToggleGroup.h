#pragma once

#include "app/economy/itembox/ItemBoxChoices.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// The choice between the item box's list and its tiles. It remembers the user's.
class ItemBoxItemTypeToggleGroup : public Component {
 public:
  UiEvent<> OnChanged;

  ItemBoxItemType ItemType() const { return ItemBoxChoices::ItemType(); }

 protected:
  void OnCreate() override;

 private:
  void Choose(ItemBoxItemType type);
  void Display();

  ELEMENT(Button, _listToggle);
  ELEMENT(Button, _gridToggle);
};

}  // namespace Zorvan
