#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumPresentMasterDataReceiverType, (ALL, 0), (FRIEND, 1));

// Tags are joined by commas.
struct MasterItem {
  RECORD(MasterItem,
         (int32_t, Id, Required), (String, Name, Required), (String, Explanation, Required),
         (String, NameEn), (String, ExplanationEn), (int32_t, ItemType, Required),
         (bool, IsNft, Required), (String, AddressS), (String, AddressSEn), (String, AddressM),
         (String, AddressL), (String, InteractMotionAssetId), (String, Tags),
         (std::optional<int32_t>, EquipSoundsId));
};

struct MasterInitialItem {
  RECORD(MasterInitialItem,
         (int32_t, Id), (String, _Version, WireKey("version")), (int32_t, ItemId));
};

struct MasterPresentableItem {
  RECORD(MasterPresentableItem,
         (int32_t, Id), (int32_t, MasterItemId), (int32_t, ReceivedMasterItemId),
         (std::optional<EnumPresentMasterDataReceiverType>, ReceiverType), (DateTime, OpenAt),
         (DateTime, ClosesAt));
};

struct MasterMaterial {
  RECORD(MasterMaterial, (int32_t, Id), (int32_t, ItemId), (int32_t, Priority));
};

// The id is that of the previewed item. The values are added to the preview's own place, scale and
// angle. ItemId names the interior that a performer gift shows.
struct MasterShopPreviewAdjustment {
  RECORD(MasterShopPreviewAdjustment,
         (int32_t, Id), (float, PosX), (float, PosY), (float, PosZ), (float, Scale),
         (float, RotateX), (std::optional<int32_t>, ItemId));
};

}  // namespace Zorvan
