#pragma once

#include <cstdint>
#include <string>

#include "app/ui/lists/LoopList.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A day of a forum with its events, or one of them. Without an event id it stands for a new one.
struct EventForumEditScrollData {
  std::int32_t areaId = 0;
  std::string eventId;
  DateTime date;
  std::int32_t eventCount = 0;
  std::string eventInfo;
  std::string eventTitle;

  bool operator==(const EventForumEditScrollData&) const = default;
};

class EventForumEditScrollBase : public ScrollItemBase<EventForumEditScrollData> {
  void OnUpdateItemData(const EventForumEditScrollData& data) override {
    _titleText->SetText(data.eventTitle);
    _infoText->SetPlainText(data.eventInfo);
  }

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _infoText);
};

using EventForumEditScroll = LoopList<EventForumEditScrollBase>;

}  // namespace Zorvan
