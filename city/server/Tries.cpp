#include "city/server/Tries.h"

#include <algorithm>

namespace Zorvan {

namespace {

constexpr TimeSpan PriceOfTry = TimeSpan::FromMinutes(1);

}  // namespace

bool Tries::Take(const std::string& name, DateTime now, int price) {
  const TimeSpan cost = TimeSpan::FromMinutes(price);
  if (now >= _nextSweep) {
    std::erase_if(_debts, [now](const auto& debt) { return debt.second <= now; });
    _nextSweep = now + PriceOfTry;
  }
  DateTime& paidAt = _debts.try_emplace(name, now).first->second;
  // Nobody can owe so much: the clock was set back.
  if (paidAt > now + _credit + cost) paidAt = now;
  if (paidAt >= now + _credit) return false;
  paidAt = std::max(paidAt, now) + cost;
  return true;
}

void Tries::GiveBack(const std::string& name) {
  const auto debt = _debts.find(name);
  if (debt != _debts.end()) debt->second = debt->second - PriceOfTry;
}

}  // namespace Zorvan
