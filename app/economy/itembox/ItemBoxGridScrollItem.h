/*
 * Declares the tile look of an item box row, which ItemBoxScrollController shows in its grid and
 * fills through OnUpdateItemData.
 */
#pragma once

#include "app/economy/itembox/ItemBoxScrollData.h"
#include "app/economy/itembox/ItemFace.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The same as a tile.
class ItemBoxGridScrollItem : public ScrollItemBase<ItemBoxScrollData> {
 protected:
  void OnUpdateItemData(const ItemBoxScrollData& data) override;

 private:
  ELEMENT(ItemFace, _itemFace);
  ELEMENT(SceneObject, _countMark);
  ELEMENT(Text, _count);
  ELEMENT(SceneObject, _blocker);
};

}  // namespace Zorvan
