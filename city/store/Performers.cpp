/*
 * Reads performers with all that belongs to them now in a single query, and turns rooms of
 * buildings into ids and back. The other questions about a performer are answered from the nulls
 * in such a row, without asking the database again. HoldPlace writes the registration that the
 * query finds until it expires.
 */
#include "city/store/Performers.h"

#include <utility>

#include "city/store/Streams.h"

namespace Zorvan {

namespace {
// Room numbers have to stay below this, or they would run into the next building's ids.
constexpr std::int64_t RoomsOfBuilding = 100'000;
}  // namespace

std::vector<Performer> AllPerformers(Call& call) {
  // The conditions on time stand in the joins and not in WHERE, so a performer without a valid
  // place keeps her row, with nulls. Streams are joined through the place: once that has expired,
  // she isn't on the air either. CROSS JOIN makes SQLite begin with the few accounts that have a
  // rank.
  return call.Db.All(
      "SELECT characters.*, user_id, city_performer, area_id, building_id, room_number, style_id, "
      "custom_room_id, live_areas.portal_text, expires_at, streams.started_at AS streaming_since, "
      "poster.picture AS poster, signboard.picture AS signboard FROM accounts "
      "CROSS JOIN characters ON accounts.id = account_id "
      "LEFT JOIN live_areas ON live_areas.performer_id = characters.character_id "
      "AND expires_at > ? "
      "LEFT JOIN streams ON streams.performer_id = live_areas.performer_id "
      "AND ended_at IS NULL AND seen_at > ? "
      "LEFT JOIN boards AS poster ON poster.performer_id = characters.character_id "
      "AND poster.kind = 'poster' AND poster.is_shown AND poster.picture <> '' "
      "LEFT JOIN boards AS signboard ON signboard.performer_id = characters.character_id "
      "AND signboard.kind = 'signboard' AND signboard.is_shown AND signboard.picture <> '' "
      "WHERE liver_rank NOT NULL ORDER BY code",
      call.Now, Streams::OldestSign(call));
}

std::optional<Performer> CallingPerformer(Call& call) {
  return FindPerformer(AllPerformers(call), [&](const Performer& one) {
    return one.Text("character_id") == call.CharacterId;
  });
}

bool IsRegistered(const Performer& performer) { return !performer.IsNull("expires_at"); }

void HoldPlace(Database& db, std::string_view performerId, const StreamPlace& place) {
  // An empty text becomes null, and then the former row's text is taken, which is read before
  // REPLACE removes that row. All other columns are overwritten.
  db.Run(
      "REPLACE INTO live_areas (performer_id, area_id, building_id, room_number, style_id, "
      "custom_room_id, portal_text, expires_at) VALUES (?1, ?2, ?3, ?4, ?5, ?6, "
      "coalesce(nullif(?7, ''), (SELECT portal_text FROM live_areas WHERE performer_id = ?1), ''), "
      "?8)",
      performerId, place.AreaId, place.BuildingId, place.RoomNumber, place.StyleId,
      place.CustomRoomId, place.PortalText, place.Until);
}

bool IsOnAir(const Performer& performer) { return !performer.IsNull("streaming_since"); }

BuildingArea RoomOf(std::int32_t buildingId, std::int32_t roomNumber, std::int32_t styleId) {
  // Building 3 and room 201 make 300201, on floor 2. Room 200 leaves no rest by 100 and is an
  // entrance.
  return {.Id = buildingId * RoomsOfBuilding + roomNumber,
          .BuildingAreaType = roomNumber % 100 == 0 ? EnumBuildingAreaType::ENTRANCE_FLOOR
                                                    : EnumBuildingAreaType::STREAM_ROOM,
          .MasterBuildingId = buildingId,
          .FloorNumber = roomNumber / 100,
          .RoomNumber = roomNumber,
          .MasterStreamRoomSettingId = styleId};
}

BuildingArea RoomOf(std::int64_t buildingAreaId) {
  const std::int64_t building = buildingAreaId / RoomsOfBuilding;
  // An id of 201 gives building 0, and one too large wouldn't survive the cast below.
  if (building <= 0 || !std::in_range<std::int32_t>(building)) return {};
  return RoomOf(static_cast<std::int32_t>(building),
                static_cast<std::int32_t>(buildingAreaId % RoomsOfBuilding));
}

Box<BuildingArea> RoomOf(const Performer& performer) {
  if (performer.IsNull("building_id")) return nullptr;
  return RoomOf(performer.Int("building_id"), performer.Int("room_number"),
                performer.Int("style_id"));
}

}  // namespace Zorvan
