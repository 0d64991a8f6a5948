#pragma once

#include "app/economy/itembox/ItemBoxChoices.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The button that names the order of the item box. It remembers the user's choice.
class ItemBoxSortToggleGroup : public Component {
 public:
  // Somebody wants another order.
  UiEvent<> OnClick;

  ItemBoxSortType SortType() const { return ItemBoxChoices::SortType(); }
  void SetType(ItemBoxSortType type);

 protected:
  void OnCreate() override;

 private:
  void Display();

  ELEMENT(Button, _sortTypeButton);
  ELEMENT(Text, _sortTypeText);
};

}  // namespace Zorvan
