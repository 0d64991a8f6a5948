/*
 * Declares the list of all gifts and the data of its rows, which is copied out of the income
 * records so that the list does not depend on them.
 */
#pragma once

#include <string>

#include "app/api/ops/liver/LiverIncomeRecords.h"
#include "app/ui/lists/LoopList.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct IncomeHistoryPresentScrollData {
  std::string UserName;
  std::string IconPath;
  // The type is qualified because the member bears the same name and would otherwise hide it.
  Zorvan::DateTime DateTime;
  // The item that was given.
  std::uint32_t Infomation = 0;

  // Compares all four fields, so two like gifts from one giver at the same moment are equal.
  bool operator==(const IncomeHistoryPresentScrollData&) const = default;
};

class IncomeHistoryPresentScrollItem : public ScrollItemBase<IncomeHistoryPresentScrollData> {
 protected:
  void OnUpdateItemData(const IncomeHistoryPresentScrollData& data) override;

 private:
  ELEMENT(Image, _userIconImage);
  ELEMENT(Text, _userNameText);
  ELEMENT(Text, _dateTimeText);
  ELEMENT(Image, _presentImage);
};

// All gifts.
class IncomeHistoryPresent : public Component {
 public:
  void SetItemData(const List<LiverIncome>& incomes);

 private:
  ELEMENT(LoopList<IncomeHistoryPresentScrollItem>, _scrollRect);
};

}  // namespace Zorvan
