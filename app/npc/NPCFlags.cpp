/*
 * Keeps the last known value of each flag in one shared map and publishes changes only, so the
 * same list coming twice is silent the second time.
 */
#include "app/npc/NPCFlags.h"

#include <map>

#include "app/api/ops/npc/NpcRecords.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<std::map<std::string, std::int32_t, std::less<>>> Flags;
const AppStatic<Subject<NPCFlags::Change>> Changes;

}  // namespace

void NPCFlags::Update(const List<NpcFlag>& flags) {
  for (const NpcFlag& flag : flags) {
    const auto [known, isNew] = Flags->try_emplace(flag.FlagName, flag.Value);
    // A flag seen for the first time is published too, even with value 0. The map is written
    // before publishing, so a subscriber that calls GetFlagValue reads the new value.
    if (!isNew && known->second == flag.Value) continue;
    known->second = flag.Value;
    Changes->Publish({flag.FlagName, flag.Value});
  }
}

std::int32_t NPCFlags::GetFlagValue(std::string_view flagName) {
  const auto found = Flags->find(flagName);
  return found == Flags->end() ? 0 : found->second;
}

Stream<NPCFlags::Change>& NPCFlags::NPCFlagUpdatedObservable() { return *Changes; }

}  // namespace Zorvan
