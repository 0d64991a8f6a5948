/*
 * Declares a dialog for received things and the row that its scroll list repeats. The list carries
 * NPCGetItemDetailsData to the row objects, which draw it in OnUpdateItemData.
 */
#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "app/economy/itembox/ItemFace.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/PlainList.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct NPCGetItemDetailsData {
  ItemDetails Item;

  // Two rows are equal when their items are; the place in the list plays no part.
  bool operator==(const NPCGetItemDetailsData&) const = default;
};

class NPCGetItemDetailsObject : public ScrollItemBase<NPCGetItemDetailsData> {
 private:
  void OnUpdateItemData(const NPCGetItemDetailsData& data) override;

  ELEMENT(ItemFace, _itemFace);
  // Holds the item's localized name, not a longer description.
  ELEMENT(Text, _descriptionText);
};

// What somebody has just given to the player, one row for each thing.
//   co_await NPCGetItemDialog::OpenAsync({.GetItems = items});
class NPCGetItemDialog : public BaseDialog<NPCGetItemDialog> {
 public:
  struct Argument {
    // A field, in spite of the verb: the things to show, in the order of the rows.
    List<ItemDetails> GetItems;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(PlainList<NPCGetItemDetailsObject>, _scrollRect);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
