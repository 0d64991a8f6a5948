#pragma once

#include "app/economy/rewards/ExchangeItem.h"
#include "app/ui/lists/ScrollItemBase.h"

namespace Zorvan {

// An offer in an exchange counter's list.
class ExchangeScrollItem : public ScrollItemBase<ExchangeScrollData> {
 protected:
  void OnUpdateItemData(const ExchangeScrollData& data) override;

 private:
  ELEMENT(ExchangeItem, _exchangeItem);
  ELEMENT(SceneObject, _recycleMark);
  ELEMENT(SceneObject, _soldOutMark);
};

}  // namespace Zorvan
