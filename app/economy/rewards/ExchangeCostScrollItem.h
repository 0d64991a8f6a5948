/*
 * Declares a row of a cost list and the data it draws; the row works out from the two counts
 * whether the user is short.
 */
#pragma once

#include "app/economy/itembox/ItemFace.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Owning exactly the cost is enough: 3 of 3 is not short, 2 of 3 is.
struct ExchangeCostScrollData {
  std::int32_t ItemId = 0;
  int PossessNum = 0;
  int CostNum = 0;
  bool operator==(const ExchangeCostScrollData&) const = default;
};

// What a trade takes, and how much of it there is.
class ExchangeCostScrollItem : public ScrollItemBase<ExchangeCostScrollData> {
 protected:
  void OnUpdateItemData(const ExchangeCostScrollData& data) override;

 private:
  ELEMENT(ItemFace, _itemFace);
  ELEMENT(Text, _materialText);
  ELEMENT(Text, _costNum);
  ELEMENT(Text, _possessNum);
  TUNED(Color, _sufficientColor, Color(11 / 255.f, 40 / 255.f, 44 / 255.f, 204 / 255.f));
  TUNED(Color, _insufficientColor, Color(233 / 255.f, 58 / 255.f, 107 / 255.f));
  TUNED(float, _insufficientAlpha, 0.5f);
};

}  // namespace Zorvan
