#pragma once

#include <cstdint>
#include <optional>

namespace Zorvan {

struct MasterArea;
struct MasterMeegree;
struct MasterMeegreeSection;
struct MasterSpawnPoint;

// For debug tools: a way into the rooms of a meet-and-greet. -1 takes the first that is open now.
struct DebugWarpUtils {
  struct MeegreeWarpData {
    const MasterArea* AreaRecord;
    const MasterSpawnPoint* SpawnPointRecord;
    const MasterMeegree* MeegreeRecord;
    // None for a waiting room.
    const MasterMeegreeSection* MeegreeSectionRecord;
  };

  static std::optional<MeegreeWarpData> TryCreateMeegreeWarpData(std::int32_t meegreeId = -1,
                                                                 std::int64_t sectionId = -1);
  static std::optional<MeegreeWarpData> TryCreateGiftingWarpData(std::int32_t meegreeId = -1,
                                                                 std::int64_t sectionId = -1);
  static std::optional<MeegreeWarpData> TryCreateWaitingWarpData(std::int32_t meegreeId = -1);
};

}  // namespace Zorvan
