#pragma once

#include "app/api/ops/item/ItemDetails.h"

namespace Zorvan {

// One present that waits in a character's present box, or was taken from it.
struct PresentBox {
  RECORD(PresentBox,
         (int64_t, PresentId, Required),
         (int64_t, Tag),
         (int32_t, FromType, Required),  // 0 a user, 1 the operator
         (String, FromInformation, Required),  // the sending character's id, when a user sent it
         (String, CharacterIdTo, Required),
         (DateTime, CreateDate, Required),
         (std::optional<DateTime>, PeriodDate),
         (bool, Opened, Required),
         (String, PresentTitle, Required),
         (String, PresentText),
         (Box<ItemDetails>, AttachedItem, Required));
};

}  // namespace Zorvan
