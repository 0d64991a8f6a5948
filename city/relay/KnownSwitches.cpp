/*
 * Keeps the latest state of up to Most switched things, and who brought each first. Set records a
 * live switch and Remember merges what a member knows from before a restart. Both go through Keep,
 * which makes room when the map is full.
 */
#include "city/relay/KnownSwitches.h"

#include <algorithm>

#include "engine/core/WhoMakesRoom.h"

namespace Zorvan {

void KnownSwitches::Set(std::int32_t thing, std::int32_t state, const std::string& user) {
  ++_number;
  Keep(thing, {state, user});
}

bool KnownSwitches::Remember(const States& states, std::uint32_t number, const std::string& user) {
  if (number <= _rememberedNumber || states.size() > Most) return false;
  _rememberedNumber = number;
  // One past the higher of the two: with 3 here and 10 brought, it becomes 11.
  _number = std::max(_number, number) + 1;
  for (const auto& [thing, state] : states) {
    const auto known = _known.find(thing);
    if (known == _known.end() || known->second.IsRemembered) Keep(thing, {state, user, true});
  }
  return true;
}

void KnownSwitches::Keep(std::int32_t thing, const Known& known) {
  const auto userOf = [](const auto& entry) { return entry.second.User; };
  if (_known.size() >= Most && !_known.contains(thing)) {
    const auto greediest = WhoMakesRoom(_known, known.User, userOf);
    if (!greediest) return;
    // The map is ordered, so that user loses the thing with the lowest number.
    _known.erase(std::ranges::find(_known, *greediest, userOf));
  }
  // For a known thing try_emplace changes nothing, so its User stays and only the two fields below
  // are replaced.
  Known& kept = _known.try_emplace(thing, known).first->second;
  kept.State = known.State;
  kept.IsRemembered = known.IsRemembered;
}

KnownSwitches::States KnownSwitches::Get() const {
  States states;
  for (const auto& [thing, known] : _known) states[thing] = known.State;
  return states;
}

}  // namespace Zorvan
