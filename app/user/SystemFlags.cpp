/*
 * Holds the system flags as texts by name and publishes each change. Both Update overloads pass
 * their entries one by one to SetFlagValue, so subscribers hear of single flags and not of a whole
 * batch.
 */
#include "app/user/SystemFlags.h"

#include <map>

#include "app/api/ops/system/SystemRecords.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<std::map<std::string, std::string, std::less<>>> Flags;
const AppStatic<Subject<SystemFlags::Change>> Changes;

}  // namespace

void SystemFlags::Update(const List<SystemFlagDetail>& flags) {
  for (const SystemFlagDetail& flag : flags) SetFlagValue(flag.Label, flag.Value);
}

void SystemFlags::Update(const List<SystemFlagData>& flags) {
  for (const SystemFlagData& flag : flags) SetFlagValue(flag.Label, flag.Value);
}

void SystemFlags::SetFlagValue(const std::string& flagName, const std::string& value) {
  const auto [known, isNew] = Flags->try_emplace(flagName, value);
  // A known flag with the same value is no change. A new one is published even when its value is
  // empty.
  if (!isNew && known->second == value) return;
  known->second = value;
  Changes->Publish({flagName, value});
}

std::string SystemFlags::GetFlagValue(std::string_view flagName) {
  const auto found = Flags->find(flagName);
  return found == Flags->end() ? std::string() : found->second;
}

Stream<SystemFlags::Change>& SystemFlags::SystemFlagUpdatedObservable() {
  return *Changes;
}

void SystemFlags::Clear() {
  // Subscribers are not told. Afterwards each flag counts as new, so the same value is published
  // again when it comes in.
  Flags->clear();
}

}  // namespace Zorvan
