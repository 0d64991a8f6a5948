#pragma once

#include "app/masterdata/MasterItemExtensions.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

namespace IconUtilities {

// Marks an item that comes with an emote; that for several people goes first.
inline void SetEmoteIcon(const MasterItem& item, SceneObject& emoteIcon,
                         SceneObject& groupEmoteIcon) {
  const bool isGroup = MasterItemExtensions::HasTag(item, ItemTagType::GroupEmote);
  groupEmoteIcon.SetActive(isGroup);
  emoteIcon.SetActive(!isGroup && MasterItemExtensions::HasTag(item, ItemTagType::Emote));
}

}  // namespace IconUtilities

}  // namespace Zorvan
