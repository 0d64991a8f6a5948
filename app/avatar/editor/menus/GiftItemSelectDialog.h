#pragma once

#include <functional>

#include "app/api/ops/item/ItemDetails.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Which of the copies of a gift to wear, each with its own photo.
class GiftItemSelectDialog : public BaseDialog<GiftItemSelectDialog> {
 public:
  struct Argument {
    std::vector<Box<ItemDetails>> Copies;
    // The one that is worn, or none.
    Box<ItemDetails> CurrDetail;
    // Changing from one to another tells both.
    std::function<void(bool isOn, Box<ItemDetails> copy)> OnSelectGift;
  };

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void CreateGiftPartsSelectScrollToggle(const Box<ItemDetails>& copy, const Argument& argument);

  ELEMENT(Text, _giftSelectionText);
  ELEMENT(SceneObject, _content);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
