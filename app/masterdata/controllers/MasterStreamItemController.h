/*
 * Picks the stream items that are open now, in Priority order, and maps an item's type to the kind
 * of surface it is placed on.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/RoomKinds.h"
#include "app/masterdata/tables/StreamRoomTables.h"

namespace Zorvan {

class MasterStreamItemController : public MasterController<MasterStreamItem> {
 public:
  using MasterController::MasterController;

  Rows<const MasterStreamItem*> GetOpeningRecords() const {
    return Data().Where(OpenTermExtension::WhenOpen).OrderBy(&MasterStreamItem::Priority);
  }
};

struct MasterStreamItemExtensions {
  static RoomPlacementType GetPlacementType(const MasterStreamItem& item) {
    switch (item.Type) {
      case EnumStreamItemType::NPC: return RoomPlacementType::Floor;
      case EnumStreamItemType::ROULETTE:
      case EnumStreamItemType::WEBVIEW_DISPLAY: return RoomPlacementType::Wall;
    }
    // Reached by a type without a case above, so a new enum value gets Default until it has its
    // own case.
    return RoomPlacementType::Default;
  }
};

}  // namespace Zorvan
