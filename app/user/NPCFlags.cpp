/*
 * Holds the NPC flags of the current user in memory and tells subscribers about each change. Every
 * access goes through NpcFlags, which first drops the values if the user has changed. That switch
 * publishes nothing.
 */
#include "app/user/NPCFlags.h"

#include <map>

#include "app/api/ops/npc/NpcRecords.h"
#include "app/core/MainSystem.h"
#include "app/user/SignedIn.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

using NpcValues = std::map<std::string, std::int32_t, std::less<>>;

const AppStatic<std::pair<std::string, NpcValues>> LastNpcUser;
const AppStatic<Subject<NPCFlags::Change>> NpcFlagChanges;

// Another user on the same phone begins without any.
NpcValues& NpcFlags() {
  // Without a MainSystem there is no user to ask, and the values belong to the empty id.
  const std::string user = MainSystem::IsInstance() ? SignedIn::User().ID() : "";
  if (LastNpcUser->first != user) *LastNpcUser = {user, {}};
  return LastNpcUser->second;
}

}  // namespace

void NPCFlags::Update(const List<NpcFlag>& flags) {
  for (const NpcFlag& flag : flags) {
    const auto [known, isNew] = NpcFlags().try_emplace(flag.FlagName, flag.Value);
    // A flag seen for the first time is published even when its value is 0, which GetFlagValue
    // already gave for it.
    if (!isNew && known->second == flag.Value) continue;
    // Stored before publishing, so a subscriber that asks GetFlagValue gets the new number.
    known->second = flag.Value;
    NpcFlagChanges->Publish({flag.FlagName, flag.Value});
  }
}

std::int32_t NPCFlags::GetFlagValue(std::string_view flagName) {
  const NpcValues& flags = NpcFlags();
  const auto found = flags.find(flagName);
  return found == flags.end() ? 0 : found->second;
}

Stream<NPCFlags::Change>& NPCFlags::NPCFlagUpdatedObservable() {
  return *NpcFlagChanges;
}

}  // namespace Zorvan
