#pragma once

#include "app/api/ops/item/ItemDetails.h"

namespace Zorvan {

// The owned item behind a worn part.
struct AvatarPartItemDetails {
  RECORD(AvatarPartItemDetails,
         (String, ItemId, Required),
         (int32_t, MasterItemId, Required),
         (bool, IsPresented),
         (DateTime, CreatedAt),
         (Box<Zorvan::GiftedItemInfo>, GiftedItemInfo),
         (String, Dummy));
};

struct AvatarPart {
  RECORD(AvatarPart,
         (int32_t, MasterItemId, Required),
         (Box<AvatarPartItemDetails>, ItemDetails));
};

// What a character wears. `Details` is an older form of it, as JSON, which counts only while there
// are no parts.
struct Avatar {
  RECORD(Avatar,
         (String, AvatarId, Required),
         (String, Details, Required),
         (List<AvatarPart>, AvatarParts, Required));
};

}  // namespace Zorvan
