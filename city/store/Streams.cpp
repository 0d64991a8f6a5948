#include "city/store/Streams.h"

#include <algorithm>

#include "city/server/Call.h"
#include "city/store/CityDay.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// An app on the air gives a sign each minute. With the half minute after which the other apps notice,
// a stream that broke off is over for everybody within two minutes.
constexpr double SecondsOnAir = 90;
// An app gives up after five minutes without an answer or in the background, and may have gone there
// a minute after its last sign. It must not take a stream for alive that is over here.
constexpr double MinutesToComeBack = 6.5;
// Who begins again so soon goes on with a new one in its place. Else going on and off all the time
// would fill the history without end.
constexpr double SecondsOfFalseStart = 10;
constexpr double MinutesOfBreak = 10;

}  // namespace

DateTime Streams::OldestSign(const Call& call) { return call.Now.AddSeconds(-SecondsOnAir); }

void Streams::Begin(Call& call, const std::string& portalText) {
  const DateTime recently = call.Now.AddMinutes(-MinutesOfBreak);
  const bool isTold = std::ranges::any_of(
      Between(call, call.CharacterId, recently, call.Now),
      [](const DatabaseRow& stream) { return stream.Number("is_told") != 0; });
  End(call);
  call.Db.Run("DELETE FROM streams WHERE performer_id = ? AND started_at > ?", call.CharacterId,
              call.Now.AddSeconds(-SecondsOfFalseStart));
  call.Db.Run(
      "INSERT INTO streams (performer_id, portal_text, started_at, seen_at, is_told) "
      "VALUES (?, ?, ?3, ?3, ?4)",
      call.CharacterId, portalText, call.Now, isTold);
}

bool Streams::IsNews(Call& call) {
  return call.Db.Number(
             "SELECT count(*) FROM streams WHERE performer_id = ? AND ended_at IS NULL "
             "AND NOT is_told",
             call.CharacterId) > 0;
}

void Streams::SetTold(Call& call) {
  call.Db.Run("UPDATE streams SET is_told = 1 WHERE performer_id = ? AND ended_at IS NULL",
              call.CharacterId);
}

bool Streams::End(Call& call) {
  return call.Db.Run(
      "UPDATE streams SET ended_at = CASE WHEN seen_at > ?2 THEN ?3 ELSE seen_at END "
      "WHERE performer_id = ?1 AND ended_at IS NULL",
      call.CharacterId, OldestSign(call), call.Now);
}

void Streams::Beat(Call& call) {
  call.Db.Run(
      "UPDATE streams SET seen_at = ?1 WHERE performer_id = ?2 AND ended_at IS NULL AND seen_at > ?3 "
      "AND EXISTS (SELECT 1 FROM live_areas WHERE performer_id = ?2 AND expires_at > ?1)",
      call.Now, call.CharacterId, call.Now.AddMinutes(-MinutesToComeBack));
}

bool Streams::IsOnAir(Call& call, std::string_view performerId) {
  return call.Db.Number(
             "SELECT count(*) FROM streams JOIN live_areas USING (performer_id) "
             "WHERE performer_id = ? AND ended_at IS NULL AND seen_at > ? AND expires_at > ?",
             performerId, OldestSign(call), call.Now) > 0;
}

std::vector<DatabaseRow> Streams::Between(Call& call, std::string_view performerId, DateTime from,
                                          DateTime to) {
  return call.Db.All(
      "SELECT * FROM (SELECT id, portal_text, started_at, is_told, "
      "coalesce(ended_at, CASE WHEN seen_at > ?4 THEN ?5 ELSE seen_at END) AS ended_at FROM streams "
      "WHERE performer_id = ?1) WHERE started_at < ?3 AND ended_at >= ?2 ORDER BY started_at",
      performerId, from, to, OldestSign(call), call.Now);
}

std::int32_t Streams::SecondsToday(Call& call, std::string_view performerId) {
  const DateTime midnight = CityDay::BeginningOf(call.Now);
  double seconds = 0;
  for (const DatabaseRow& stream : Between(call, performerId, midnight, call.Now.AddSeconds(1))) {
    const DateTime start = std::max(stream.Date("started_at"), midnight);
    seconds += (stream.Date("ended_at") - start).TotalSeconds();
  }
  return static_cast<std::int32_t>(seconds);
}

}  // namespace Zorvan
