#include "city/store/Whereabouts.h"

#include <algorithm>

#include "app/masterdata/AllMasterdata.h"
#include "app/realtime/session/PlaceName.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/relay/Relay.h"

namespace Zorvan {

namespace {

// She walks from one place to the next, or has lost the line.
constexpr double SecondsOnTheWay = 60;

// In the style in which it is furnished now.
BuildingArea RoomAt(Call& call, std::int64_t id) {
  const BuildingArea room = RoomOf(id);
  const std::int32_t building = room.MasterBuildingId, number = room.RoomNumber;
  const auto held = call.Db.First(
      "SELECT style_id FROM live_areas WHERE building_id = ? AND room_number = ? AND expires_at > ?",
      building, number, call.Now);
  const auto* studio = FindRow(call.Content.OpenStudios, [&](const OpenStudio& one) {
    return one.BuildingId == building && one.RoomNumber == number;
  });
  return RoomOf(building, number, held ? held->Int("style_id") : studio ? studio->StyleId : 0);
}

}  // namespace

Whereabouts Whereabouts::Of(Call& call, const Performer& performer) {
  if (!IsOnAir(performer)) return Registered(performer);
  const double onAir = (call.Now - performer.Date("streaming_since")).TotalSeconds();
  const std::string name =
      call.Town.Relay().PlaceOf(performer.Text("character_id"), std::min(onAir, SecondsOnTheWay));
  // The city's own performers come as soon as somebody waits for them.
  if (name.empty() && !performer.IsNull("city_performer")) return Registered(performer);
  const PlaceName place = PlaceName::Read(name);
  if (const std::int64_t room = place.NumberOf(PlaceKind::BuildingRoom))
    return {0, RoomAt(call, room)};
  const auto* area = FindId(call.Content.Master().MasterAreas, place.NumberOf(PlaceKind::Area));
  const bool isForOthersToo = area && area->ParticipaintLimit > 1;
  return {isForOthersToo ? area->Id : 0, nullptr};
}

}  // namespace Zorvan
