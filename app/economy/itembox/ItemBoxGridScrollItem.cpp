/*
 * Fills one tile from its row: the face, the count and whether it can be chosen. A blocked row
 * gets both the blocker and a dead button.
 */
#include "app/economy/itembox/ItemBoxGridScrollItem.h"

#include "app/masterdata/tables/ItemTables.h"
#include "engine/ui/Button.h"

namespace Zorvan {

void ItemBoxGridScrollItem::OnUpdateItemData(const ItemBoxScrollData& data) {
  Owner()->SetName("item" + std::to_string(data.MasterItem->Id));
  _itemFace->Show(*data.ItemDetails);
  // A count of 1 is still shown; only 0 hides the mark.
  _countMark->SetActive(data.Count >= 1);
  _count->SetText("×" + std::to_string(data.Count));
  const bool isBlocked = data.IsBlocked();
  _blocker->SetActive(isBlocked);
  if (auto* button = Get<Button>()) button->SetInteractable(!isBlocked);
}

}  // namespace Zorvan
