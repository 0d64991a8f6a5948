#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/api/ops/forumevent/ForumEventRecords.h"

namespace Zorvan {

struct Call;

// What takes place in the forums: the events that game masters have planned and, while there is
// none, the city's own programme.
namespace ForumEvents {

// An event with its term, its moderators and the address of its film, if it has one.
std::optional<ForumEventDetail> Find(Call& call, std::string_view eventId);
// None for what the city shows by itself.
std::optional<ForumEventDetail> FindPlanned(Call& call, std::string_view eventId);
// Those of the area that have not ended, the next first; it may have begun. At most `limit`.
std::vector<ForumEventDetail> Coming(Call& call, std::int32_t areaId, std::int32_t limit = 1);
// What was planned for the area in this time, the earliest first.
std::vector<ForumEventDetail> Planned(Call& call, std::int32_t areaId, DateTime from, DateTime to);

// Moderators come into their power ten minutes before their event and keep it to its end. Game
// masters don't need it.
bool MayModerate(Call& call, std::int32_t areaId, std::string_view userId);
// Whether they are moderators of the event that began last, which may be over.
bool IsOfLastEvent(Call& call, std::int32_t areaId, std::string_view userId);
// From the event that takes place there now. Game masters never are.
bool IsBanned(Call& call, std::int32_t areaId, std::string_view userId);
void Ban(Call& call, const ForumEventDetail& event, std::string_view userId);

// An event without an id is a new one. Gives it as it is kept.
ForumEventDetail Keep(Call& call, const ForumEventDetail& event);
void Delete(Call& call, std::string_view eventId);

}  // namespace ForumEvents

}  // namespace Zorvan
