#include "city/relay/KnownSwitches.h"

#include <algorithm>

#include "engine/core/WhoMakesRoom.h"

namespace Zorvan {

void KnownSwitches::Set(std::int32_t thing, std::int32_t state, const std::string& user) {
  const auto userOf = [](const auto& entry) { return entry.second.User; };
  if (_known.size() >= Most && !_known.contains(thing)) {
    const auto greediest = WhoMakesRoom(_known, user, userOf);
    if (!greediest) return;
    _known.erase(std::ranges::find(_known, *greediest, userOf));
  }
  _known.try_emplace(thing, Known{state, user}).first->second.State = state;
}

KnownSwitches::States KnownSwitches::Get() const {
  States states;
  for (const auto& [thing, known] : _known) states[thing] = known.State;
  return states;
}

}  // namespace Zorvan
