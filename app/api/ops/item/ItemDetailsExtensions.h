#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "engine/text/TextStyle.h"

namespace Zorvan {

struct MasterItem;

// None for an item that the master data does not know.
const MasterItem* GetMasterItem(const ItemDetails& item);

// A gift that carries a photo, and one that carries a message. An empty photo address is one too.
inline bool IsCheckiGiftedItem(const ItemDetails& item) {
  return item.GiftedItemInfo && item.GiftedItemInfo->PhotoUrl.HasValue();
}
inline bool IsFlowerStandGiftedItem(const ItemDetails& item) {
  return item.GiftedItemInfo && item.GiftedItemInfo->MessageInfo;
}
inline bool IsGiftedItem(const ItemDetails& item) {
  return IsCheckiGiftedItem(item) || IsFlowerStandGiftedItem(item);
}

// Flower stands are written from top to bottom, so a message's sideways alignment places its text
// vertically, and the other way round.
constexpr VerticalAlignment ToVerticalAlignment(EnumTextAlign align) {
  switch (align) {
    case EnumTextAlign::LEFT: return VerticalAlignment::Bottom;
    case EnumTextAlign::CENTER: return VerticalAlignment::Geometry;
    case EnumTextAlign::RIGHT: break;
  }
  return VerticalAlignment::Top;
}
constexpr HorizontalAlignment ToHorizontalAlignment(EnumTextVerticalAlign align) {
  switch (align) {
    case EnumTextVerticalAlign::TOP: return HorizontalAlignment::Left;
    case EnumTextVerticalAlign::BOTTOM: return HorizontalAlignment::Right;
    case EnumTextVerticalAlign::CENTER: break;
  }
  return HorizontalAlignment::Center;
}

}  // namespace Zorvan
