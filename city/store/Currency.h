#pragma once

#include <cstdint>
#include <string_view>

namespace Zorvan {

struct Call;

struct CurrencyChange {
  // Below 0 for what is spent.
  std::int64_t Amount = 0;
  std::string_view Reason;
  // What it was spent on, if that was a package of the shop, and how many of it.
  std::int32_t PackageId = 0;
  std::int32_t Count = 1;
};

std::int64_t BalanceOf(Call& call);
// Changes the signed-in account's balance and notes that in its history.
void ChangeBalance(Call& call, const CurrencyChange& change);

}  // namespace Zorvan
