/*
 * Keeps the notices that are in force at a given time, highest priority first, and hands out
 * filtered copies. The constructor filters and sorts once; ForButton and Unread only remove
 * entries, so the order survives.
 */
#include "app/room/myroom/LandingEvents.h"

#include <algorithm>

#include "app/core/Constants.h"
#include "app/core/PrefsX.h"

namespace Zorvan {

namespace {

constexpr int FaultTag = 2;

bool IsCurrent(const SystemInformations& notice, DateTime now) {
  const auto from = DateTime::ParseIso(notice.PublicationDate);
  const auto until = DateTime::ParseIso(notice.PeriodDate);
  // A date that does not parse hides the notice. The end is exclusive: one that runs until 12:00
  // is gone at 12:00 sharp.
  if (!notice.LandingNotificationFlag || !from || !until) return false;
  return *from <= now && now < *until;
}

}  // namespace

LandingEvents::LandingEvents(const List<SystemInformations>& notices, DateTime now)
    : _current(notices.Items()) {
  std::erase_if(_current, [&](const auto& notice) { return !IsCurrent(notice, now); });
  // Among equal priorities the higher Id comes first: (5, 10), (5, 7), (1, 99).
  std::ranges::sort(_current, std::greater(), [](const SystemInformations& notice) {
    return std::pair(notice.DisplayPriority, notice.Id);
  });
}

std::vector<SystemInformations> LandingEvents::ForButton() const {
  std::vector<SystemInformations> events = _current;
  std::erase_if(events, [](const auto& notice) { return notice.Tag == FaultTag; });
  return events;
}

std::vector<SystemInformations> LandingEvents::Unread() const {
  std::vector<SystemInformations> events = _current;
  std::erase_if(events, [](const auto& notice) {
    return PrefsX::GetBool(Constants::GetLandingEventReadFlagKey(notice.Id));
  });
  return events;
}

}  // namespace Zorvan
