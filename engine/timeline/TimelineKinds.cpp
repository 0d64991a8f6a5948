/*
 * Looks up track kinds by name in a table for each app, which adds the engine's kinds on first
 * use.
 */
#include "engine/timeline/TimelineKinds.h"

#include "engine/core/AppStatic.h"
#include "engine/timeline/tracks/EngineTracks.h"

namespace Zorvan {

TimelineKinds& TimelineKinds::Current() {
  static AppStatic<TimelineKinds> kinds;
  // The flag must be set before the call: each Add comes back through Current() and would
  // otherwise recurse without end.
  if (!std::exchange(kinds->_hasEngineKinds, true)) AddEngineTracks();
  return *kinds;
}

const TimelineKinds::Kind* TimelineKinds::Find(std::string_view name) {
  const auto& kinds = Current()._byName;
  const auto found = kinds.find(name);
  return found == kinds.end() ? nullptr : &found->second;
}

}  // namespace Zorvan
