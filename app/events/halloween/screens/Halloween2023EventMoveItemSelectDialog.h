#pragma once

#include <utility>
#include <vector>

#include "app/events/halloween/screens/Halloween2023EventMoveItemSelectDialogItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/LayoutGroup.h"

namespace Zorvan {

// The player chooses a cleaner for this round, and is asked once more.
class Halloween2023EventMoveItemSelectDialog
    : public BaseDialog<Halloween2023EventMoveItemSelectDialog> {
 public:
  // One of each kind, with their number.
  using Cleaners = std::vector<std::pair<ItemDetails, int>>;
  struct Argument {
    Cleaners ItemDic;
    Halloween2023EventMoveItemSelectDialogItem::Choice EventMoveCallback;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void UpdateDisplay();
  Task<> PushSelectButtonAsync(ItemDetails copy, const MasterItem& item);

  Argument _argument;
  bool _blockPushButton = false;

  ELEMENT(Text, _titleText);
  ELEMENT(VerticalLayoutGroup, _useItemlayoutGroup);
  ELEMENT(Button, _notUseItemButton);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
