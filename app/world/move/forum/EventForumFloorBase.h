#pragma once

#include "app/masterdata/tables/AreaTables.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct EventForumFloorData {
  const MasterArea* areaMaster = nullptr;

  bool operator==(const EventForumFloorData&) const = default;
};

// A forum floor's tile. It bears the Japanese name in every language.
class EventForumFloorBase : public ScrollItemBase<EventForumFloorData> {
  void OnUpdateItemData(const EventForumFloorData& data) override {
    _title->SetText(data.areaMaster->Name);
  }

  ELEMENT(Text, _title);
};

}  // namespace Zorvan
