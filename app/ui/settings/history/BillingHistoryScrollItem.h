/*
 * Holds the data of one movement in the billing history and the list item that displays it.
 */
#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/assets/Element.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct BillingHistoryScrollData {
  std::string Infomation;
  // Below 0 for what was spent.
  std::int32_t Value = 0;
  std::int32_t ReasonCount = 0;
  // Qualified, because the member takes the same name as its type.
  Zorvan::DateTime DateTime;

  // Compares field by field, so a difference in any one makes two rows unequal.
  bool operator==(const BillingHistoryScrollData&) const = default;
};

class BillingHistoryScrollItem : public ScrollItemBase<BillingHistoryScrollData> {
 protected:
  void OnUpdateItemData(const BillingHistoryScrollData& data) override;

 private:
  ELEMENT(Text, _infomationText);
  ELEMENT(Text, _valueText);
  ELEMENT(Text, _countText);
  ELEMENT(Text, _dateText);
};

}  // namespace Zorvan
