#pragma once

#include <string>

#include "app/api/ops/specialevent/SpecialEventRecords.h"

namespace Zorvan {

struct Call;

// The meet-and-greets of the master data. Each section is for those who hold its ticket, its
// performer included; game masters look after all of them.
namespace MeetAndGreets {

// Whenever the section is.
bool MayJoin(Call& call, const std::string& characterId, const MasterMeegreeSection& section);
bool MayJoinNow(Call& call, const std::string& characterId, const MasterMeegreeSection& section);
// Whether the character may join one of its sections, and so wait and bring gifts.
bool IsGuest(Call& call, const std::string& characterId, std::int32_t meegreeId);

// What apps are told: /specialEvent/meegrees for the signed-in character, and the areas of
// /specialEvent/gmGetJoinableList that belong to meet-and-greets for anybody's.
List<SpecialEventMeegreeDetail> DetailsFor(Call& call, const SpecialEventRequest& request);
List<SpecialEventGmGetJoinableListDetail> AreasFor(Call& call, const std::string& characterId);

}  // namespace MeetAndGreets

}  // namespace Zorvan
