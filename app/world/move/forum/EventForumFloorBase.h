/*
 * Shows the localized name of one area as a list tile.
 */
#pragma once

#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct EventForumFloorData {
  // Must point to a record before the tile is updated. Equality compares the pointer, not the
  // record's contents.
  const MasterArea* areaMaster = nullptr;

  bool operator==(const EventForumFloorData&) const = default;
};

// A forum floor's tile.
class EventForumFloorBase : public ScrollItemBase<EventForumFloorData> {
  void OnUpdateItemData(const EventForumFloorData& data) override {
    _title->SetText(MasterAreaExtensions::LocalizedName(*data.areaMaster));
  }

  ELEMENT(Text, _title);
};

}  // namespace Zorvan
