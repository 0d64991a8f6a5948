/*
 * Shows the order of the item box on a button. A tap only raises OnClick; the new order comes back
 * through SetType, which must store it in ItemBoxChoices before Display, since the caption is read
 * from there.
 */
#include "app/economy/itembox/ItemBoxSortToggleGroup.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ItemBoxSortToggleGroup::OnCreate() {
  _sortTypeButton->AddClickWithAnimation([this] { OnClick.Invoke(); }, Se::Ok);
  Display();
}

void ItemBoxSortToggleGroup::SetType(ItemBoxSortType type) {
  PlaySe(Se::Select);
  ItemBoxChoices::SetSortType(type);
  Display();
}

void ItemBoxSortToggleGroup::Display() {
  const bool isOldestFirst = SortType() == ItemBoxSortType::Ascending;
  LocalizedText::Show(_sortTypeText, isOldestFirst ? Texts::OldestText : Texts::NewestFirstText);
}

}  // namespace Zorvan
