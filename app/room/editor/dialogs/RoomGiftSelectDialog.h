#pragma once

#include "app/room/editor/dialogs/RoomGiftSelectScrollItemController.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

// Lists the copies of an item that came as gifts, to place them or take them out one by one.
class RoomGiftSelectDialog : public BaseDialog<RoomGiftSelectDialog> {
 public:
  struct Argument {
    std::vector<Box<Zorvan::ItemDetails>> ItemDetails;
    // All that stands in the room.
    std::vector<std::string> UsingItemIds;
    // False when the room takes it not.
    Callback<bool(std::string)> OnSelected;
    Callback<void(std::string)> OnDeleteRequested;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  void Select(std::string itemId);
  void Delete(std::string itemId);
  void ShowPlaced(const std::string& itemId, bool isPlaced);

  Argument _argument;
  ELEMENT(Text, _giftSelectionText);
  ELEMENT(LoopList<RoomGiftSelectScrollItemController>, _scrollController);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
