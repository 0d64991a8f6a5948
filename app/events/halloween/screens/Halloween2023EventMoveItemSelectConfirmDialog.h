#pragma once

#include <functional>

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterItem;

// A cleaner with what it does to points and power, and whether to use it.
class Halloween2023EventMoveItemSelectConfirmDialog
    : public BaseDialog<Halloween2023EventMoveItemSelectConfirmDialog> {
 public:
  struct Argument {
    const Zorvan::MasterItem* MasterItem = nullptr;
    // After the dialog has closed.
    std::function<void()> UseItemCallback;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void ShowRates(const Zorvan::MasterItem& item);

  ELEMENT(Text, _titleText);
  ELEMENT(Image, _thumbnailImage);
  ELEMENT(Text, _itemNameText);
  ELEMENT(Text, _itemDescriptionText);
  ELEMENT(Button, _noButton);
  ELEMENT(Button, _yesButton);
};

}  // namespace Zorvan
