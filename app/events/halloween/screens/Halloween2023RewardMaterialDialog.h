#pragma once

#include <string>

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// What a round or a share has brought.
class Halloween2023RewardMaterialDialog : public BaseDialog<Halloween2023RewardMaterialDialog> {
 public:
  struct Argument {
    // An asset; empty for no picture.
    std::string IconPath;
    int ItemTotal = 0;
    std::string ItemName;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Image, _itemIcon);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _itemTotal);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
