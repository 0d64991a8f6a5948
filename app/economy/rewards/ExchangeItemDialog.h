#pragma once

#include "app/api/ops/npc/NpcRecords.h"
#include "app/economy/rewards/ExchangeScrollItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

// An exchange counter: what it gives for things that the user has. Ends when the user leaves it.
//   co_await ExchangeItemDialog::OpenAsync({.ExchangeId = id, .ExchangeLineUpList = lineups},
//   token);
class ExchangeItemDialog : public BaseDialog<ExchangeItemDialog> {
 public:
  struct Argument {
    std::int32_t ExchangeId = 0;
    List<NpcExchangeLineup> ExchangeLineUpList;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

  // In the order in which they are listed: what is gone or used up comes last.
  static std::vector<ExchangeScrollData> GetExchangeScrollDataList(
      const List<NpcExchangeLineup>& lineups);
  static bool CheckExchangeable(std::int32_t restStock, std::int32_t restUserLimit,
                                const MasterExchangeLineup& lineup);

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  Task<> OpenGenerateItemDialog(ExchangeScrollData data);
  Task<> RefreshAsync();

  std::int32_t _exchangeId = 0;
  bool _isOpenDialog = false;

  ELEMENT(Text, _nameText);
  ELEMENT(Text, _title);
  ELEMENT(LoopList<ExchangeScrollItem>, _exchangeList);
  ELEMENT(Button, _closeBtn);
};

}  // namespace Zorvan
