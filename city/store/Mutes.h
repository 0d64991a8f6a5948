#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Zorvan {

struct Call;

// Who is muted where: the operator's mute holds everywhere, a performer's in the place that she has
// registered. Neither are presents taken from them: by anybody, and by her.
namespace Mutes {

// The performer of an area or of a building's room; empty without one. 0 stands for neither.
std::string PerformerAt(Call& call, std::int64_t areaId, std::int64_t buildingAreaId);
bool IsMuted(Call& call, std::string_view performerId, std::string_view characterId);

}  // namespace Mutes

}  // namespace Zorvan
