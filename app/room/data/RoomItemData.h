#pragma once

#include <cstdint>
#include <string>

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/record/Box.h"

namespace Zorvan {

struct GiftedItemInfo;
struct MasterStreamItem;

// Something that is placed in a room, measured from the room's root.
struct RoomItemData {
  // Of a stream item: the id of its own row.
  std::int32_t MasterItemId = 0;
  Vector3 Position;
  Quaternion Rotation;
};

// A piece of furniture.
struct InteriorItemData : RoomItemData {
  InteriorItemData() = default;
  InteriorItemData(std::int32_t masterItemId, std::string itemId, Vector3 position,
                   Quaternion rotation, Box<Zorvan::GiftedItemInfo> giftedItemInfo = nullptr)
      : RoomItemData{masterItemId, position, rotation},
        ItemId(std::move(itemId)),
        GiftedItemInfo(std::move(giftedItemInfo)) {}

  // The copy in the inventory of the room's owner.
  std::string ItemId;
  Box<Zorvan::GiftedItemInfo> GiftedItemInfo;
};

// A fixture of a performer's room.
struct StreamItemData : RoomItemData {
  StreamItemData() = default;
  StreamItemData(const Zorvan::MasterStreamItem& master, Vector3 position, Quaternion rotation);

  // None in a default layout.
  const Zorvan::MasterStreamItem* MasterStreamItem = nullptr;
};

}  // namespace Zorvan
