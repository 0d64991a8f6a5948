#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct StampCardPage {
  RECORD(StampCardPage, (int32_t, MasterStampCardPageId, Required), (bool, IsReceived, Required));
};

// The player's progress on a stamp card, which is an owned item.
struct StampCard {
  RECORD(StampCard,
         (int32_t, MasterStampCardId, Required),
         (bool, IsCompleted, Required),
         (List<StampCardPage>, Pages, Required));
};

}  // namespace Zorvan
