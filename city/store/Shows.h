#pragma once

#include <string>

#include "app/api/ops/specialevent/SpecialEventRecords.h"

namespace Zorvan {

struct Call;

// The shows of the master data.
namespace Shows {

// Whether the doors are open and the character has a ticket, if it takes one.
bool MayEnter(const Call& call, const std::string& characterId, const MasterLive& live);

// What apps are told: /specialEvent/lives for the signed-in character, and the areas of
// /specialEvent/gmGetJoinableList that are halls for anybody's.
List<SpecialEventLiveDetail> DetailsFor(const Call& call, const SpecialEventRequest& request);
List<SpecialEventGmGetJoinableListDetail> AreasFor(const Call& call,
                                                   const std::string& characterId);

}  // namespace Shows

}  // namespace Zorvan
