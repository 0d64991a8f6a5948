#pragma once

#include <vector>

#include "app/api/ops/specialevent/SpecialEventRecords.h"
#include "app/masterdata/tables/LiveTables.h"

namespace Zorvan {

class CharacterSpecialEventDetailInventory;
class MasterDataManager;

// The meet-and-greets that the player may join, in the server's order, as rows of the master data.
// What that lacks is left out.
namespace JoinableEvents {

// The server's word on what may be joined is asked for anew whenever the city's dates or its day
// change.
void FollowCalendar(MasterDataManager& master);

CharacterSpecialEventDetailInventory& Inventory();
std::vector<const MasterMeegree*> Meegrees(SpecialEventStatus status);
// The first section whose meet-and-greet has this area in this column.
const MasterMeegreeSection* SectionIn(std::int32_t MasterMeegree::*areaColumn, std::int32_t areaId,
                                      SpecialEventStatus status);

}  // namespace JoinableEvents

}  // namespace Zorvan
