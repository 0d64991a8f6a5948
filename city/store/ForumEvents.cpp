/*
 * Answers what takes place in a forum area by joining two sources: rows of planned events in the
 * database, and showings worked out from the clock and the city's programme, which are not stored.
 * Planned events go first, and a showing that would run into one is dropped. Lookups, moderators'
 * rights and bans all build on these two, so a change to how showings are timed or named also
 * changes which bans hold.
 */
#include "city/store/ForumEvents.h"

#include <algorithm>

#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/server/Call.h"
#include "engine/http/Url.h"
#include "engine/store/Database.h"

namespace Zorvan::ForumEvents {

namespace {

// Both MayModerate and Showing use this, so that the film is gone by the time the moderators may
// act.
const TimeSpan PowerBeforeStart = TimeSpan::FromMinutes(10);

const ForumProgramme* ProgrammeOf(const Call& call, std::int32_t areaId) {
  return FindRow(call.Content.ForumProgrammes,
                 [&](const ForumProgramme& row) { return row.AreaId == areaId; });
}

// Without a programme or a film the event comes back as it was, with an empty path.
ForumEventDetail WithFilm(const Call& call, ForumEventDetail event) {
  const ForumProgramme* programme = ProgrammeOf(call, event.AreaId);
  if (!programme || programme->Film.IsEmpty()) return event;
  event.VideoResourcePath = "films/" + EscapeUriData(programme->Film.Str()) + ".webm";
  event.VideoResourceUrl = call.BaseUrl + "/" + event.VideoResourcePath.Str();
  return event;
}

ForumEventDetail ToDetail(Call& call, const DatabaseRow& row) {
  ForumEventDetail event{.ForumEventId = std::to_string(row.Number("id")),
                         .AreaId = row.Int("area_id"),
                         .StartAt = row.Date("start_at"),
                         .EndAt = row.Date("end_at"),
                         .VideoResourcePath = ""};
  // The left join keeps moderators whose account has no character; they come with an empty name.
  for (const DatabaseRow& moderator : call.Db.All(
           "SELECT user_id, coalesce(name, '') AS name FROM forum_moderators m "
           "JOIN accounts a ON a.id = m.account_id LEFT JOIN characters USING (character_id) "
           "WHERE event_id = ? ORDER BY position",
           row.Number("id"))) {
    event.Moderators.Add({moderator.Text("user_id"), moderator.Text("name")});
  }
  return WithFilm(call, std::move(event));
}

// A film that shows again and again, by the clock. It makes room when the moderators of a planned
// event come into their power: apps know them by the event that comes next.
std::optional<ForumEventDetail> Showing(Call& call, std::int32_t areaId) {
  const ForumProgramme* programme = ProgrammeOf(call, areaId);
  if (!programme) return std::nullopt;
  const TimeSpan pause = TimeSpan::FromMinutes(programme->EveryMinutes);
  // Time is cut into slots of EveryMinutes, which must be above zero, and a showing starts with
  // each slot. With slots of 60 minutes and a film of 45, at minute 50 this slot's showing has
  // ended, so the loop goes on to the next slot; at minute 30 the running one is taken.
  const std::int64_t number = call.Now.ToUtc().Ticks() / pause.Ticks;
  for (const std::int64_t one : {number, number + 1}) {
    const DateTime start(one * pause.Ticks, DateTime::Kind::Utc);
    const DateTime end = start.AddMinutes(programme->Minutes);
    if (end < call.Now) continue;
    // The first showing that has not ended decides: if a planned event is in its way, the later
    // one is not tried. A film from 15:00 to 15:45 gives way to an event that starts before 15:55.
    if (!Planned(call, areaId, start, end + PowerBeforeStart).empty()) return std::nullopt;
    return WithFilm(call, {.ForumEventId = std::to_string(areaId) + start.Format("-yyyyMMdd"),
                           .AreaId = areaId,
                           .StartAt = start,
                           .EndAt = end,
                           .VideoResourcePath = ""});
  }
  return std::nullopt;
}

// All showings of a day have one id, so that apps keep their guests together. A ban is from one of
// them.
std::string BanKeyOf(Call& call, const ForumEventDetail& event) {
  // A planned event has its own id as the key. A showing that starts at 15:00 UTC gets -1500
  // behind the id of the day, so the ban doesn't reach the next showing.
  const std::string id = event.ForumEventId.Str();
  return FindPlanned(call, id) ? id : id + event.StartAt.Format("-HHmm");
}

}  // namespace

std::optional<ForumEventDetail> FindPlanned(Call& call, std::string_view eventId) {
  // SQLite would turn a text such as 007 into the number 7; the second condition lets only the
  // exact spelling through. The id of a showing, with its dash, matches no row.
  const auto row = call.Db.First("SELECT * FROM forum_events WHERE id = ?1 AND CAST(id AS TEXT) = ?1", eventId);
  if (!row) return std::nullopt;
  return ToDetail(call, *row);
}

std::optional<ForumEventDetail> Find(Call& call, std::string_view eventId) {
  if (auto event = FindPlanned(call, eventId)) return event;
  // Only the showing that runs now or comes next can be found, and only while no planned event
  // displaces it.
  for (const ForumProgramme& programme : call.Content.ForumProgrammes) {
    const auto showing = Showing(call, programme.AreaId);
    if (showing && showing->ForumEventId == eventId) return showing;
  }
  return std::nullopt;
}

std::vector<ForumEventDetail> Coming(Call& call, std::int32_t areaId, std::int32_t limit) {
  std::vector<ForumEventDetail> events;
  // In SQLite a negative limit means no limit, hence the zero.
  for (const DatabaseRow& row : call.Db.All(
           "SELECT * FROM forum_events WHERE area_id = ? AND end_at >= ? ORDER BY start_at LIMIT ?",
           areaId, call.Now, std::max(limit, 0))) {
    events.push_back(ToDetail(call, row));
  }
  // The showing comes on top of the limit, so the list is sorted and cut once more. With a limit
  // of 1, a film at 15:00 and an event at 18:00, only the film is left.
  if (auto showing = Showing(call, areaId)) events.push_back(std::move(*showing));
  std::ranges::sort(events, {}, &ForumEventDetail::StartAt);
  if (std::cmp_greater(events.size(), limit)) events.resize(std::max(limit, 0));
  return events;
}

std::vector<ForumEventDetail> Planned(Call& call, std::int32_t areaId, DateTime from, DateTime to) {
  std::vector<ForumEventDetail> events;
  // Both bounds are strict: an event that ends just when the time begins, or begins just when it
  // ends, doesn't count.
  for (const DatabaseRow& row :
       call.Db.All("SELECT * FROM forum_events WHERE area_id = ? AND end_at > ? AND start_at < ? "
                   "ORDER BY start_at",
                   areaId, from, to)) {
    events.push_back(ToDetail(call, row));
  }
  return events;
}

// For an event from 18:00 to 19:00 this holds from 17:50 to 19:00, both included.
bool MayModerate(Call& call, std::int32_t areaId, std::string_view userId) {
  return call.Db.Number(
             "SELECT count(*) FROM forum_events JOIN forum_moderators ON event_id = "
             "forum_events.id "
             "JOIN accounts ON accounts.id = account_id "
             "WHERE area_id = ? AND user_id = ? AND start_at <= ? AND end_at >= ?",
             areaId, userId, call.Now + PowerBeforeStart, call.Now) > 0;
}

bool IsOfLastEvent(Call& call, std::int32_t areaId, std::string_view userId) {
  // The event is picked by its start alone, so its moderators count until another one begins in
  // the area.
  return call.Db.Number(
             "SELECT count(*) FROM forum_moderators JOIN accounts ON accounts.id = account_id "
             "WHERE user_id = ? AND event_id = (SELECT id FROM forum_events "
             "WHERE area_id = ? AND start_at <= ? ORDER BY start_at DESC LIMIT 1)",
             userId, areaId, call.Now) > 0;
}

bool IsBanned(Call& call, std::int32_t areaId, std::string_view userId) {
  // Coming gives one event at most, planned or showing. If it has not begun yet, nobody is banned.
  const auto events = Coming(call, areaId);
  return !events.empty() && events.front().StartAt <= call.Now &&
         call.Db.Number(
             "SELECT count(*) FROM forum_bans JOIN accounts ON accounts.id = account_id "
             "WHERE event_id = ? AND user_id = ? AND is_game_master = 0",
             BanKeyOf(call, events.front()), userId) > 0;
}

// The key of a showing contains its start, so the event should come from Find or Coming, not be
// put together from an id alone. An unknown user adds no row.
void Ban(Call& call, const ForumEventDetail& event, std::string_view userId) {
  call.Db.Run(
      "INSERT OR IGNORE INTO forum_bans (event_id, account_id) "
      "SELECT ?, id FROM accounts WHERE user_id = ?",
      BanKeyOf(call, event), userId);
}

ForumEventDetail Keep(Call& call, const ForumEventDetail& event) {
  std::int64_t id = std::atoll(event.ForumEventId.Str().c_str());
  if (id) {
    call.Db.Run("UPDATE forum_events SET area_id = ?, start_at = ?, end_at = ? WHERE id = ?",
                event.AreaId, event.StartAt, event.EndAt, id);
    // The moderators are written anew each time, so whoever is missing from the given list loses
    // the role.
    call.Db.Run("DELETE FROM forum_moderators WHERE event_id = ?", id);
  } else {
    call.Db.Run("INSERT INTO forum_events (area_id, start_at, end_at) VALUES (?, ?, ?)",
                event.AreaId, event.StartAt, event.EndAt);
    id = call.Db.LastId();
  }
  std::int32_t position = 0;
  for (const ForumEventDetailModerators& moderator : event.Moderators) {
    // A user id without an account adds no row but still uses up a position: of three with the
    // second unknown, 1 and 3 are kept, which is enough for the order.
    call.Db.Run(
        "INSERT INTO forum_moderators (event_id, account_id, position) "
        "SELECT ?, id, ? FROM accounts WHERE user_id = ?",
        id, ++position, moderator.UserId);
  }
  return *FindPlanned(call, std::to_string(id));
}

void Delete(Call& call, std::string_view eventId) {
  call.Db.Run("DELETE FROM forum_events WHERE id = ?1 AND CAST(id AS TEXT) = ?1", eventId);
}

}  // namespace Zorvan::ForumEvents
