#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "app/economy/itembox/ItemFace.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// What an owned item is.
//   ItemDetailDialog::OpenItemDetailDialog(copy);
class ItemDetailDialog : public BaseDialog<ItemDetailDialog> {
 public:
  struct Argument {
    Zorvan::ItemDetails ItemDetails;
  };

  // One that the master data does not know opens nothing.
  static void OpenItemDetailDialog(const ItemDetails& itemDetails);

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(ItemFace, _itemFace);
  ELEMENT(Text, _itemNameText);
  ELEMENT(Text, _itemTypeText);
  ELEMENT(Text, _detailText);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
