/*
 * Draws one currency pack with its picture, amount and price, on a background whose colour follows
 * the price.
 */
#include "app/economy/shop/currency/ElShopScrollItem.h"

#include "app/core/util/StringExtensions.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

std::string ElShopScrollData::PriceText() const {
  return StringExtensions::Format("¥{0:#,0}", {Price});
}

void ElShopScrollItem::OnUpdateItemData(const ElShopScrollData& data) {
  PictureSlot::Show(_packImage, PictureSource::Asset(data.ThumnailAddress));
  _bgImg->SetColor(ColorOf(data.Price));
  _elAmount->SetText(StringExtensions::Format(" {0:#}", {data.ElAmount}));
  _itemPrice->SetText(data.PriceText());
}

Color ElShopScrollItem::ColorOf(std::int32_t price) {
  // The upper bounds belong to their step: 100 takes the first colour, 101 and 1200 the second,
  // 5000 the third, 5001 the last.
  if (price <= 100) return Color::Rgb(0xe4f4ec);
  if (price <= 1200) return Color::Rgb(0xe6eeff);
  return price <= 5000 ? Color::Rgb(0xf1e6ff) : Color::Rgb(0xfff0d2);
}

}  // namespace Zorvan
