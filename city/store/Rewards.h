#pragma once

#include <cstdint>
#include <vector>

#include "engine/record/String.h"

namespace Zorvan {

struct Call;

// What a new character begins with. The first look is chosen from all that the editor offers for it,
// one thing of each kind; what is put on is the newcomer's to keep.
void Welcome(Call& call, std::string_view characterId, const std::vector<std::int32_t>& firstLook);
// Leaves what has become due in the present boxes: badges that the signed-in character has won, and
// the prizes of draws whose day has come. Ask before telling somebody about presents, and after what
// wins a badge.
void HandOutRewards(Call& call);

// The shop's draws. An entry is a flag of the account, which the app sets; it goes with the draw.
// False when that lottery takes no entries now.
bool EnterLottery(Call& call, std::int32_t lotteryId);
// What stands before the lottery's id in the flag.
inline constexpr std::string_view LotteryFlag = "Shop_";

}  // namespace Zorvan
