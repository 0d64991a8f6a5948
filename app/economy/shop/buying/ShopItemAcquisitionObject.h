#pragma once

#include "app/api/ops/shop/ShopRecords.h"
#include "engine/assets/Element.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterItem;

// What the shop's dialogs say of an item in a package.
class ShopItemAcquisitionObject : public Component {
 public:
  void SetData(std::int32_t itemId, const ShopPackage& package);

 private:
  void ShowPeriod(const ShopPackage& package);
  // In days; with 0 the item does not expire.
  void SetExpirationSpanText(std::int32_t expirationSpan);
  static std::int32_t ExpirationSpanOf(const MasterItem& item);

  ELEMENT(Image, _itemIcon);
  ELEMENT(SceneObject, _nftImage);
  ELEMENT(SceneObject, _emoteIcon);
  ELEMENT(SceneObject, _groupEmoteIcon);
  ELEMENT(SceneObject, _bgmIcon);
  ELEMENT(Text, _itemNameText);
  ELEMENT(Text, _stockText);
  ELEMENT(Text, _periodText);
  ELEMENT(Text, _descriptionText);
  ELEMENT(Text, _expiryDateText);
};

}  // namespace Zorvan
