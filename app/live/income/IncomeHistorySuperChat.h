/*
 * Declares the list of gifts with a message, its rows, and the totals over them. Each row's data
 * carries all that the detail dialog shows and the callback that opens it, so a row item needs no
 * link to the component that owns the list. That component fills the rows and the totals together
 * in SetItemData.
 */
#pragma once

#include <string>

#include "app/api/ops/liver/LiverIncomeRecords.h"
#include "app/live/income/SuperChatDetailDialog.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/Button.h"

namespace Zorvan {

struct IncomeHistorySuperChatScrollData {
  std::string UserName;
  std::string IconPath;
  Zorvan::DateTime DateTime;
  std::uint32_t Value = 0;
  std::string Message;
  // Called by the row item with its own row. The equality below includes it, so Callback has to
  // stay comparable.
  Callback<void(const IncomeHistorySuperChatScrollData&)> OnSelect;

  bool operator==(const IncomeHistorySuperChatScrollData&) const = default;
};

class IncomeHistorySuperChatScrollItem : public ScrollItemBase<IncomeHistorySuperChatScrollData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const IncomeHistorySuperChatScrollData& data) override;

 private:
  ELEMENT(Button, _button);
  ELEMENT(Image, _userIcon);
  ELEMENT(Text, _userNameText);
  ELEMENT(Text, _dateTimeText);
  ELEMENT(Text, _IncomeText);
};

// The gifts that came with a message, and what they add up to.
class IncomeHistorySuperChat : public Component {
 public:
  void SetItemData(const List<LiverIncome>& incomes);

 protected:
  void OnCreate() override;

 private:
  // Has to be given the rows before they are moved into the list.
  void ShowTotals(const std::vector<IncomeHistorySuperChatScrollData>& rows);
  // The target of OnSelect, so its signature has to match that callback.
  void OnSelectSuperChatItem(const IncomeHistorySuperChatScrollData& row);

  ELEMENT(Text, _todayLabel);
  ELEMENT(Text, _todayIncome);
  ELEMENT(Text, _yesterdayLabel);
  ELEMENT(Text, _yesterdayIncome);
  ELEMENT(Text, _weekLabel);
  ELEMENT(Text, _weekIncome);
  ELEMENT(Text, _weekChatCount);
  ELEMENT(Text, _weekIncomePerChat);
  ELEMENT(Text, _totalLabel);
  ELEMENT(Text, _totalIncome);
  ELEMENT(Text, _totalChatCount);
  ELEMENT(Text, _totalIncomePerChat);
  ELEMENT(LoopList<IncomeHistorySuperChatScrollItem>, _scrollRect);
};

}  // namespace Zorvan
