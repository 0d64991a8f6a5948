#pragma once

#include <optional>
#include <string>

#include "app/masterdata/MasterAvatarEmoteRecord.h"
#include "engine/core/Callback.h"

namespace Zorvan {

// An emote as the lists of the panel hold it.
struct EmoteScrollData {
  MasterAvatarEmoteRecord Data;
  Callback<void(const EmoteScrollData&)> OnSelected;
  bool IsNew = false;
  // Of an emote that is used up: the item that it costs, how many are left, and their picture.
  std::int32_t SpentItemId = 0;
  int Value = 0;
  std::optional<std::string> ItemIconName;
};

}  // namespace Zorvan
