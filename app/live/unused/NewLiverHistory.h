#pragma once

#include "app/api/ops/liver/LiverVisitorRecords.h"

namespace Zorvan {

// An entry that the app makes itself: where no gift is named it stands for the flowers. Those that
// the server sends hold what it says, so a visit has none.
inline LiverHistory NewLiverHistory(EnumUserInteractionType type, std::int64_t createdAt,
                                    std::int32_t eL,
                                    std::optional<std::int32_t> masterLiverGiftId = {},
                                    String giftedItemName = {}) {
  if (giftedItemName.IsAbsent()) giftedItemName = "フラワーギフト";
  return {.MasterLiverGiftId = masterLiverGiftId.value_or(100),
          .GiftedItemName = giftedItemName,
          .Type = type,
          .CreatedAt = createdAt,
          .EL = eL};
}

}  // namespace Zorvan
