#pragma once

#include <cstdint>
#include <string>

namespace Zorvan {

struct LiverListRow;
struct MasterAreaPortalSpawnPointGroup;

// One of the destinations of a portal that has several, such as a lift.
struct SelectFloorOptionData {
  static constexpr std::int32_t None = -1;

  const MasterAreaPortalSpawnPointGroup* AreaPortalSpawnPointGroup = nullptr;
  // The dialog's choice when the record was made.
  std::int32_t SelectedSpawnPoint = None;

  std::int32_t SpawnPoint() const;
  std::int32_t Priority() const;
  std::string Name() const;
  // The performer that the player is being guided to, if she is on this floor.
  const LiverListRow* SoughtLiver() const;

  bool operator==(const SelectFloorOptionData&) const = default;
};

}  // namespace Zorvan
