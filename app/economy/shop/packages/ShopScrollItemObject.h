#pragma once

#include "app/api/ops/shop/ShopRecords.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/core/Task.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A package in the list of a tab.
struct ShopScrollItemDataBase {
  ShopPackage Package;
  // Of its shop.
  std::int32_t Id = 0;
  bool IsNft = false;

  bool operator==(const ShopScrollItemDataBase&) const = default;
};

// Its card: what it is, what it costs, how long and how often it can still be had.
class ShopScrollItemObject : public ScrollItemBase<ShopScrollItemDataBase> {
 protected:
  void OnUpdateItemData(const ShopScrollItemDataBase& data) override;

 private:
  Task<> CountDownAsync(DateTime closeDate, CancelToken token);
  void ShowMarks(const ShopPackage& package);
  void ShowStock(const ShopPackage& package);
  void ShowUserLimit(const ShopPackage& package);

  ELEMENT(Image, _thumbnail);
  ELEMENT(Text, _nameText);
  ELEMENT(Text, _priceText);
  ELEMENT(SceneObject, _discountBadge);
  ELEMENT(Text, _discountText);
  ELEMENT(SceneObject, _periodObject);
  ELEMENT(Text, _periodText);
  ELEMENT(SceneObject, _stockObject);
  ELEMENT(Text, _stockText);
  ELEMENT(Text, _userLimitText);
  ELEMENT(SceneObject, _soldOutImage);
  ELEMENT(SceneObject, _nftImage);
  ELEMENT(SceneObject, _emoteIcon);
  ELEMENT(SceneObject, _groupEmoteIcon);
  ELEMENT(SceneObject, _bgmIcon);
};

}  // namespace Zorvan
