/*
 * Each try moves the time at which its name is out of debt one minute on, counted from now at the
 * earliest; at five minutes ahead, further tries are refused.
 */
#include "city/server/WrongPasswords.h"

#include <algorithm>

namespace Zorvan {

namespace {

constexpr TimeSpan PriceOfTry = TimeSpan::FromMinutes(1);
constexpr TimeSpan Credit = TimeSpan::FromMinutes(5);

}  // namespace

bool WrongPasswords::TakeTry(const std::string& name, DateTime now) {
  if (now >= _nextSweep) {
    std::erase_if(_debts, [now](const auto& debt) { return debt.second <= now; });
    _nextSweep = now + PriceOfTry;
  }
  DateTime& paidAt = _debts.try_emplace(name, now).first->second;
  if (paidAt >= now + Credit) return false;
  paidAt = std::max(paidAt, now) + PriceOfTry;
  return true;
}

}  // namespace Zorvan
