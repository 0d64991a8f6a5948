#pragma once

#include "app/economy/itembox/ItemFace.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Asks before an item is given away, and says how many are left.
class PresentConfirmationDialog : public BaseDialog<PresentConfirmationDialog> {
 public:
  struct Argument {
    std::int32_t MasterItemId = 0;
    std::string UserName;
    // To a performer.
    bool IsLiverGift = false;
    // It stands in the player's room, and there is no other.
    bool IsFromRoom = false;
  };
  struct Result {
    bool IsOk = false;
  };

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Text, _title);
  ELEMENT(ItemFace, _itemFace);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _itemCategory);
  ELEMENT(Text, _itemCount);
  ELEMENT(Text, _description);
  ELEMENT(Text, _descriptionText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _presentButton);
};

}  // namespace Zorvan
