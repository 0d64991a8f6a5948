/*
 * Declares the dialog that confirms a finished trade; the caller supplies both the name and the id
 * of the item.
 */
#pragma once

#include "app/economy/itembox/ItemFace.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Names what a trade has brought.
class GenerateItemOkDialog : public BaseDialog<GenerateItemOkDialog> {
 public:
  struct Argument {
    std::string ItemName;
    std::int32_t MasterItemId = 0;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  // The dialog declares no result, so leaving by the back key tells the caller no less than OK
  // does.
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Text, _title);
  ELEMENT(ItemFace, _itemFace);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _completeText);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
