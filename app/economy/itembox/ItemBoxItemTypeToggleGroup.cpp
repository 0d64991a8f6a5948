/*
 * Switches the item box between list and tiles. Choose saves the choice, restyles both buttons and
 * then tells listeners; the saved preference is the only state, so Display reads it back.
 */
#include "app/economy/itembox/ItemBoxItemTypeToggleGroup.h"

#include "app/ui/sound/Se.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void ItemBoxItemTypeToggleGroup::OnCreate() {
  _listToggle->OnClick.AddListener([this] { Choose(ItemBoxItemType::List); });
  _gridToggle->OnClick.AddListener([this] { Choose(ItemBoxItemType::Grid); });
  Display();
}

void ItemBoxItemTypeToggleGroup::Choose(ItemBoxItemType type) {
  PlaySe(Se::Select);
  // A click on the look already chosen makes its sound but raises no event.
  if (type == ItemType()) return;
  ItemBoxChoices::SetItemType(type);
  Display();
  OnChanged.Invoke();
}

void ItemBoxItemTypeToggleGroup::Display() {
  const bool isGrid = ItemType() == ItemBoxItemType::Grid;
  Theme::Style(_listToggle.Get(), isGrid ? ButtonStyle::Quiet : ButtonStyle::Secondary);
  Theme::Style(_gridToggle.Get(), isGrid ? ButtonStyle::Secondary : ButtonStyle::Quiet);
}

}  // namespace Zorvan
