#pragma once

#include <cstdint>
#include <string>

namespace Zorvan {

struct MasterExchangeLineup;

// An offer of an exchange counter, as it stands for the user.
struct ExchangeScrollData {
  std::string ItemName;
  std::int32_t RestStock = 0;
  std::int32_t RestUserLimit = 0;
  // How many of the offered thing the user has.
  int UserPossession = 0;
  // It can be traded now.
  bool Exchangeble = false;
  // The user has all that it costs.
  bool Sufficient = false;
  const MasterExchangeLineup* MasterData = nullptr;
  bool operator==(const ExchangeScrollData&) const = default;
};

}  // namespace Zorvan
