#pragma once

#include <functional>

namespace Zorvan {

class CharacterHoldings;

// From now on these holdings, and what else the device keeps of the player, are as the server's
// answers told last.
void FollowAnswers(std::function<CharacterHoldings&()> holdings);

}  // namespace Zorvan
