#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <vector>

#include "app/api/ops/building/BuildingArea.h"
#include "city/server/Call.h"
#include "engine/store/Database.h"

namespace Zorvan {

// A performer with the registration, the stream and the boards that she has now, or with nulls in
// their place.
using Performer = DatabaseRow;

std::vector<Performer> AllPerformers(Call& call);

template <class F>
std::optional<Performer> FindPerformer(const std::vector<Performer>& performers, F test) {
  const auto found = std::ranges::find_if(performers, test);
  return found == performers.end() ? std::nullopt : std::optional(*found);
}
// None when the caller is no performer.
std::optional<Performer> CallingPerformer(Call& call);

// Whether she has a place to stream from.
bool IsRegistered(const Performer& performer);
bool IsOnAir(const Performer& performer);

// An area, or a room of a building, furnished in a style or by its performer.
struct StreamPlace {
  std::optional<std::int32_t> AreaId = std::nullopt;
  std::optional<std::int32_t> BuildingId = std::nullopt, RoomNumber = std::nullopt,
                              StyleId = std::nullopt;
  std::string_view CustomRoomId = {};
  std::string_view PortalText = {};
  DateTime Until;
};
// In place of the one that the performer holds or held last, whose text stays unless there is a new
// one.
void HoldPlace(Database& db, std::string_view performerId, const StreamPlace& place);

// A room of a building: 200 is the lobby of the second floor, 201 its first stream room.
BuildingArea RoomOf(std::int32_t buildingId, std::int32_t roomNumber, std::int32_t styleId = 0);
// By its id; one without a building for an id that no room has.
BuildingArea RoomOf(std::int64_t buildingAreaId);
// None for a performer who has none.
Box<BuildingArea> RoomOf(const Performer& performer);

}  // namespace Zorvan
