#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// A worn part as the avatar editor keeps it.
struct CreateAvatarEquipItem {
  RECORD(CreateAvatarEquipItem,
         (int32_t, PartsID, WireKey("_partsID")),
         (int32_t, ItemCategory, WireKey("_itemCategory")),
         (int32_t, EquipCategory, WireKey("_equipCategory")),
         (int32_t, AttachCategory, WireKey("_attachCategory")),
         (String, DataPath, WireKey("_dataPath")),
         (List<String>, HidePos, WireKey("_hidePos")),
         (List<int32_t>, ExclusionCostumeCategory, WireKey("_exclusionCostumeCategory")),
         (List<int32_t>, ExclusionAccessoryCategory, WireKey("_exclusionAccessoryCategory")),
         (int32_t, ColorIndex, WireKey("_colorIndex")),
         (String, ItemDetailsId, WireKey("_itemDetailsId")),
         (String, PhotoUrl, WireKey("_photoUrl")));
};

// A whole avatar: the content of its file on this device.
struct CreateAvatarData {
  RECORD(CreateAvatarData, (List<CreateAvatarEquipItem>, EquipItems, WireKey("_equipItems")));
};

}  // namespace Zorvan
