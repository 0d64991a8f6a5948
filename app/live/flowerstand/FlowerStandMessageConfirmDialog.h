/*
 * Shows an item with its arranged message and answers whether to send it or to go back.
 */
#pragma once

#include "app/live/flowerstand/FlowerStandPreview.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan::UI {

// The finished flower stand, before it is given.
class FlowerStandMessageConfirmDialog : public BaseDialog<FlowerStandMessageConfirmDialog> {
 public:
  struct Argument {
    std::int32_t masterItemId = 0;
    GiftMessageInfo giftMessageInfo;
  };
  // Both flags stay false when no button was pressed, which the flow that opens this takes as a
  // cancel.
  struct Result {
    bool selectDecide = false;
    bool selectBack = false;
  };

 protected:
  void Initialize(const Argument& argument);
  void OnClose() override;

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(FlowerStandPreview, _preview);
  ELEMENT(Button, _backButton);
  ELEMENT(Button, _decideButton);
};

}  // namespace Zorvan::UI
