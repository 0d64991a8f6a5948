#pragma once

#include "engine/core/Task.h"
#include "engine/record/Record.h"

namespace Zorvan {

// The avatar of new characters: the items that it wears.
struct AvatarData {
  RECORD(AvatarData, (List<int32_t>, ItemIds, WireKey("_itemIds"), Required));

  static Task<AvatarData> LoadDefaultAsync(CancelToken token = {});
};

}  // namespace Zorvan
