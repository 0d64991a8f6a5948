#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A pack of the currency.
struct ElShopScrollData {
  std::int32_t Id = 0;
  std::int32_t ElAmount = 0;
  // In yen.
  std::int32_t Price = 0;
  std::string ThumnailAddress;
  // In the platform's store.
  std::string ProductId;

  std::string PriceText() const;

  bool operator==(const ElShopScrollData&) const = default;
};

class ElShopScrollItem : public ScrollItemBase<ElShopScrollData> {
 protected:
  void OnUpdateItemData(const ElShopScrollData& data) override;

 private:
  // Of a pack without a picture, by its price.
  static Color ColorOf(std::int32_t price);

  ELEMENT(Image, _bgImg);
  ELEMENT(Image, _packImage);
  ELEMENT(Text, _elAmount);
  ELEMENT(Text, _itemPrice);
};

}  // namespace Zorvan
