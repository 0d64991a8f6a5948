#pragma once

#include <cstdint>
#include <vector>

#include "engine/record/String.h"

namespace Zorvan {

struct MasterExchangeLineup;

// What an exchange costs, against what the user has.
namespace ExchangeCosts {

int CountOwned(std::int32_t masterItemId);
bool IsSufficient(const MasterExchangeLineup& lineup);
// The very copies to give up, the oldest first.
std::vector<String> GetCostItems(const MasterExchangeLineup& lineup);

}  // namespace ExchangeCosts

}  // namespace Zorvan
