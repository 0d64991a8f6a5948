#pragma once

#include "app/economy/rewards/ExchangeCostScrollItem.h"
#include "app/economy/rewards/ExchangeItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

// The trade of one offer: what it costs, what it gives, and whether to do it.
class GenerateItemDialog : public BaseDialog<GenerateItemDialog> {
 public:
  struct Argument {
    std::int32_t ExchangeId = 0;
    ExchangeScrollData Data;
  };
  struct Result {
    bool ItemGenerated = false;
    // What the user has, or what the counter has left, may have changed.
    bool WasRefused = false;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  static std::vector<ExchangeCostScrollData> GetExchangeCostDetail(
      const MasterExchangeLineup& lineup);
  // False when it did not come about, which the user has been told.
  static Task<bool> TradeAsync(std::int32_t exchangeId, const MasterExchangeLineup& lineup);
  // Whether the user has what it costs now.
  void ShowCosts();
  Task<> OnCreateBtnClickAsync();

  Argument _argument;

  ELEMENT(Text, _titleText);
  ELEMENT(ExchangeItem, _generatedItem);
  ELEMENT(SceneObject, _insufficientMark);
  ELEMENT(Button, _detailButton);
  ELEMENT(Text, _scrollTitleText);
  ELEMENT(LoopList<ExchangeCostScrollItem>, _costList);
  ELEMENT(Text, _actionTitleText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _createButton);
  TUNED(Color, _sufficientColor, Color(11 / 255.f, 40 / 255.f, 44 / 255.f, 204 / 255.f));
  TUNED(Color, _insufficientColor, Color(233 / 255.f, 58 / 255.f, 107 / 255.f));
};

}  // namespace Zorvan
