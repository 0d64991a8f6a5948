#pragma once

#include <vector>

#include "app/economy/itembox/ItemBoxReceiveScrollItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/PlainList.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// What the player has just received.
//   co_await ReceiveListDialog::OpenAsync({ReceiveListDialog::Summary(items)});
class ReceiveListDialog : public BaseDialog<ReceiveListDialog> {
 public:
  struct Argument {
    std::vector<ItemBoxReceiveScrollData> Data;
  };

  // One row for the copies of an item, with those from other users apart. Items that the master
  // data does not know are left out.
  static std::vector<ItemBoxReceiveScrollData> Summary(const List<ItemDetails>& items);

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _messageText);
  ELEMENT(PlainList<ItemBoxReceiveScrollItem>, _receivedList);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
