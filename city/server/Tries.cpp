/*
 * Keeps for each name the time at which its tries are paid off, and refuses one that would push it
 * too far ahead.
 */
#include "city/server/Tries.h"

#include <algorithm>

namespace Zorvan {

namespace {

constexpr TimeSpan PriceOfTry = TimeSpan::FromMinutes(1);

}  // namespace

bool Tries::Take(const std::string& name, DateTime now, int price) {
  const DateTime limit = now + _credit + PriceOfTry;
  if (now >= _nextSweep) {
    std::erase_if(_debts, [now](const auto& debt) { return debt.second <= now; });
    _nextSweep = now + PriceOfTry;
  }
  DateTime& paidAt = _debts.try_emplace(name, now).first->second;
  // Nobody can owe so much: the clock was set back.
  if (paidAt > limit) paidAt = now;
  const DateTime paidLater = std::max(paidAt, now) + TimeSpan::FromMinutes(price);
  // With a credit of 5 minutes, five tries at price 1 reach now + 5; a sixth would reach the
  // limit, now + 6.
  if (paidLater >= limit) return false;
  paidAt = paidLater;
  return true;
}

void Tries::GiveBack(const std::string& name) {
  const auto debt = _debts.find(name);
  if (debt != _debts.end()) debt->second = debt->second - PriceOfTry;
}

}  // namespace Zorvan
