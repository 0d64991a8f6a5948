#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// One of the city's own performers. The hours are those of clocks in Japan, and may lead over
// midnight. tour/stage/Repertoire.h has the voices; without one she lets the band play and dances.
struct PerformerRow {
  RECORD(PerformerRow,
         (int32_t, Id, Required), (String, Name, Required), (String, Profile), (String, PortalText),
         (int32_t, BuildingId, Required), (int32_t, RoomNumber, Required),
         (int32_t, StyleId, Required), (int32_t, From), (int32_t, Until),
         (List<int32_t>, Outfit, Required), (List<int32_t>, Emotes), (String, Voice), (String, Songs));

  bool IsOnAt(int hour) const {
    return From < Until ? hour >= From && hour < Until : hour >= From || hour < Until;
  }
};

}  // namespace Zorvan
