/*
 * Presents a single fixture as a tile, with its new mark fixed at construction and its amount
 * derived from whether the room uses it.
 */
#pragma once

#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/room/editor/lists/RoomCustomizeScrollItemDataContext.h"

namespace Zorvan {

// A fixture, of which a performer's room takes one.
class MasterStreamItemScrollItemDataContext final : public RoomCustomizeScrollItemDataContext {
 public:
  MasterStreamItemScrollItemDataContext(const MasterStreamItem* master, bool isNewItem)
      : Master(master) {
    IsNewItem.Set(isNewItem);
  }

  std::string ThumbnailAddress() const override { return Master->ThumbnailAssetId; }
  // Until this is first called the amount is 0, which looks the same as in use.
  void SetIsUsing(bool isUsing) { AvailableAmount.Set(isUsing ? 0 : 1); }

  const MasterStreamItem* const Master;
};

}  // namespace Zorvan
