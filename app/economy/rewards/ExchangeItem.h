#pragma once

#include "app/economy/itembox/ItemFace.h"
#include "app/economy/rewards/ExchangeScrollData.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The thing that an offer gives. The list shows how many are left, the trade how many one has.
class ExchangeItem : public Component {
 public:
  void SetItem(const ExchangeScrollData& data);

 protected:
  void OnCreate() override;

 private:
  void ShowStock(const ExchangeScrollData& data);
  void ShowLimit(const ExchangeScrollData& data);
  void ShowCloseDate(const MasterExchangeLineup& lineup);

  ELEMENT(ItemFace, _itemFace);
  ELEMENT(Text, _name);
  OPTIONAL_ELEMENT(SceneObject, _stock);
  OPTIONAL_ELEMENT(Text, _stockNum);
  OPTIONAL_ELEMENT(Text, _possessNum);
  ELEMENT(Text, _closeDate);
  ELEMENT(Text, _exchangeLimit);
  TUNED(float, _insufficientAlpha, 0.35f);
};

}  // namespace Zorvan
