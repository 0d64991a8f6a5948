/*
 * Two lookups, each answered by one query: who holds a place at this moment, and whether a
 * character is muted there.
 */
#include "city/store/Mutes.h"

#include "city/store/Performers.h"

namespace Zorvan {

std::string Mutes::PerformerAt(Call& call, std::int64_t areaId, std::int64_t buildingAreaId) {
  // 200201 is taken apart into building 2 and room 201, since registrations are kept by these two
  // numbers.
  const BuildingArea room = RoomOf(buildingAreaId);
  const auto place = call.Db.First(
      "SELECT performer_id FROM live_areas WHERE expires_at > ? "
      "AND (area_id = ? OR (building_id = ? AND room_number = ?))",
      call.Now, areaId, room.MasterBuildingId, room.RoomNumber);
  return place ? place->Text("performer_id") : "";
}

bool Mutes::IsMuted(Call& call, std::string_view performerId, std::string_view characterId) {
  // The account's own mute is looked at first, so it holds whichever performer is given, even an
  // empty one.
  return call.Db.Number(
             "SELECT is_muted OR EXISTS (SELECT 1 FROM mutes WHERE performer_id = ?1 "
             "AND mutes.character_id = ?2) FROM accounts JOIN characters ON account_id = "
             "accounts.id WHERE characters.character_id = ?2",
             performerId, characterId) != 0;
}

}  // namespace Zorvan
