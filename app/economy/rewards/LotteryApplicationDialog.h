#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

struct MasterShopLottery;

// Asks whether to enter a draw, and enters it. Where it has terms, they must be agreed to first.
class LotteryApplicationDialog : public BaseDialog<LotteryApplicationDialog> {
 public:
  struct Argument {
    const MasterShopLottery* ShopLottery = nullptr;
  };
  struct Result {
    bool IsEntered = false;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void ShowTerms(const std::string& terms);
  Task<> EnterAsync();

  const MasterShopLottery* _shopLottery = nullptr;

  ELEMENT(Text, _lotteryApplicationConfirmationText);
  ELEMENT(Text, _mainText);
  ELEMENT(SceneObject, _termTextObj);
  ELEMENT(Toggle, _termToggle);
  ELEMENT(Button, _termButton);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _enterButton);
};

}  // namespace Zorvan
