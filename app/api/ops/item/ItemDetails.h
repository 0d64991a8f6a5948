#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

TEXT_ENUM(EnumTextDirection, (VERTICAL, 1), (HORIZONTAL, 2));
TEXT_ENUM(EnumTextAlign, (LEFT, 1), (CENTER, 2), (RIGHT, 3));
TEXT_ENUM(EnumTextVerticalAlign, (TOP, 1), (CENTER, 2), (BOTTOM, 3));

// The message on a flower stand.
struct GiftMessageInfo {
  RECORD(GiftMessageInfo,
         (String, Text, Required),
         (int32_t, FontSize, Required),
         (EnumTextDirection, Direction, Required),
         (EnumTextAlign, Align, Required),
         (EnumTextVerticalAlign, VerticalAlign, Required));
};

// What an item carries that another user gave as a gift.
struct GiftedItemInfo {
  RECORD(GiftedItemInfo,
         (String, LiverName),
         (String, FromUserName),
         (bool, FromUserIsDeleted),
         (DateTime, ReceivedAt),
         (String, PhotoUrl),
         (std::optional<DateTime>, PhotoUploadedAt),
         (Box<GiftMessageInfo>, MessageInfo));
};

// One owned item; several may share one master item.
struct ItemDetails {
  RECORD(ItemDetails,
         (String, ItemId, Required),
         (int32_t, MasterItemId, Required),
         (bool, IsPresented),
         (DateTime, CreatedAt),
         (Box<Zorvan::GiftedItemInfo>, GiftedItemInfo),
         (String, Dummy));
};

}  // namespace Zorvan
