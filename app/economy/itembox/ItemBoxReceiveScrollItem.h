#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "app/economy/itembox/ItemFace.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Copies of one item that the player has just received.
struct ItemBoxReceiveScrollData {
  std::int32_t ItemId = 0;
  int Count = 1;
  // From another user.
  bool IsPresent = false;
  Box<ItemDetails> ItemDetail;

  bool operator==(const ItemBoxReceiveScrollData&) const = default;
};

class ItemBoxReceiveScrollItem : public ScrollItemBase<ItemBoxReceiveScrollData> {
 protected:
  void OnUpdateItemData(const ItemBoxReceiveScrollData& data) override;

 private:
  ELEMENT(ItemFace, _itemFace);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _itemType);
  ELEMENT(Text, _explanation);
  ELEMENT(SceneObject, _presentIcon);
};

}  // namespace Zorvan
