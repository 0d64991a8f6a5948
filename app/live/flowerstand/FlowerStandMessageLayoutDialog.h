/*
 * Takes an item and the written message, lets size and alignment be chosen in front of a preview,
 * and answers with the complete GiftMessageInfo or a way back.
 */
#pragma once

#include <string>

#include "app/live/flowerstand/FlowerStandPreview.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/tabs/TabToggle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan::UI {

// How large the message is and where on the board it stands. What was chosen last is kept until the
// app ends.
class FlowerStandMessageLayoutDialog : public BaseDialog<FlowerStandMessageLayoutDialog> {
 public:
  struct Argument {
    std::int32_t masterItemId = 0;
    std::string message;
  };
  // The info is filled in only when the user decides.
  struct Result {
    bool selectDecide = false;
    bool selectBack = false;
    GiftMessageInfo giftMessageInfo;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  void OnClose() override;

 private:
  // Joins the message, the kept size and the state of the toggles into a vertical message.
  GiftMessageInfo GetGiftMessageInfo() const;
  EnumTextAlign HorizontalAlign() const;
  EnumTextVerticalAlign VerticalAlign() const;
  void SetUpToggles();
  // Adds to the size, clamps it and switches off the button that can go no further; 0 just
  // refreshes.
  void UpdateTextSize(int add);
  void UpdateDisplay();

  std::string _message;

  ELEMENT(Text, _titleText);
  ELEMENT(FlowerStandPreview, _preview);
  ELEMENT(Text, _textSizeLabel);
  ELEMENT(Text, _textSizeText);
  ELEMENT(Button, _minusButton);
  ELEMENT(Button, _plusButton);
  ELEMENT(TabToggle, _alignLeftToggle);
  ELEMENT(TabToggle, _alignCenterToggle);
  ELEMENT(TabToggle, _alignRightToggle);
  ELEMENT(TabToggle, _alignTopToggle);
  ELEMENT(TabToggle, _alignMiddleToggle);
  ELEMENT(TabToggle, _alignBottomToggle);
  ELEMENT(Button, _backButton);
  ELEMENT(Button, _decideButton);
};

}  // namespace Zorvan::UI
