#pragma once

#include <memory>
#include <string>

#include "app/emote/panel/EmoteScrollData.h"
#include "engine/core/Callback.h"

namespace Zorvan {

class Sprite;

// Somebody on whom an emote can be spent.
struct EmoteScrollTargetData {
  EmoteScrollData ScrollData;
  Callback<void(const EmoteScrollTargetData&)> OnSelected;
  std::string AvatarId, AvatarName, CharacterId;
  std::shared_ptr<const Sprite> IconSprite;
};

}  // namespace Zorvan
