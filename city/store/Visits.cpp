#include "city/store/Visits.h"

#include "city/relay/Admission.h"
#include "city/store/Whereabouts.h"

namespace Zorvan {

void Visits::Count(Call& call, const Admission& visitor) {
  constexpr double MinutesOfOneVisit = 10;
  // A game master may be there unseen, and her list must not tell.
  if (visitor.Service != RelayService::Session || visitor.IsGameMaster) return;
  const std::string performer = Admission::PerformerAt(call, visitor.Place);
  const std::string& id = visitor.Who.CharacterId;
  if (performer.empty() || performer == id) return;
  const auto host = FindPerformer(AllPerformers(call), [&](const Performer& one) {
    return one.Text("character_id") == performer;
  });
  const bool isToStream = host && Whereabouts::IsOnAirAtHerPlace(call, *host);
  const DateTime recently = call.Now.AddMinutes(-MinutesOfOneVisit);
  // Who was early for the stream has come to it now.
  if (call.Db.Run("UPDATE visits SET is_to_stream = max(is_to_stream, ?) "
                  "WHERE performer_id = ? AND visitor_id = ? AND created_at > ?",
                  isToStream, performer, id, recently)) {
    return;
  }
  call.Db.Run(
      "INSERT INTO visits (performer_id, visitor_id, is_to_stream, created_at) VALUES (?, ?, ?, ?)",
      performer, id, isToStream, call.Now);
}

}  // namespace Zorvan
