#pragma once

#include <cstdint>

#include "app/api/ops/building/BuildingArea.h"
#include "city/store/Performers.h"

namespace Zorvan {

// Where people find a performer: in an area or in a room of a building.
struct Whereabouts {
  // The place that she has registered.
  static Whereabouts Registered(const Performer& performer) {
    return {performer.Int("area_id"), RoomOf(performer)};
  }
  // While she is on the air, the one where she is: none where nobody can get to.
  static Whereabouts Of(Call& call, const Performer& performer);
  // Whether her own door leads to her stream.
  static bool IsOnAirAtHerPlace(Call& call, const Performer& performer) {
    return IsOnAir(performer) && Of(call, performer) == Registered(performer);
  }

  bool IsKnown() const { return AreaId != 0 || Room; }
  bool operator==(const Whereabouts&) const = default;

  std::int32_t AreaId = 0;
  Box<BuildingArea> Room;
};

}  // namespace Zorvan
