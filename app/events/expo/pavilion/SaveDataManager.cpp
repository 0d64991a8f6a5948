/*
 * Keeps the pavilion's progress in plain members and mirrors them to named flags on the server.
 * The constructor ties each name to its member in _flags, and loading and saving both walk that
 * list. Values are merged with "or", so progress goes from false to true and not back.
 */
#include "app/events/expo/pavilion/SaveDataManager.h"

#include <algorithm>

#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/npc/NpcRecords.h"
#include "app/user/NPCFlags.h"

namespace Zorvan {

namespace {

void MergeKnowledge(std::span<bool> known, const std::vector<bool>& found) {
  for (std::size_t i = 0; i < std::min(known.size(), found.size()); ++i) known[i] |= found[i];
}

}  // namespace

// Index 3 gives "zivaz_expo_013"; the clear flags have a 0 where this has the stage, so they
// cannot collide.
std::string SaveDataManager::Stage1KnowledgeFlagName(int index) {
  return std::string(FlagPrefix) + "1" + std::to_string(index);
}

std::string SaveDataManager::Stage2KnowledgeFlagName(int index) {
  return std::string(FlagPrefix) + "2" + std::to_string(index);
}

SaveDataManager::SaveDataManager()
    : _flags{{Stage1ClearFlagName, &Stage1Clear}, {Stage2ClearFlagName, &Stage2Clear}} {
  for (int i = 0; i < std::ssize(Stage1Knowledge); ++i)
    _flags.push_back({Stage1KnowledgeFlagName(i), &Stage1Knowledge[i]});
  for (int i = 0; i < std::ssize(Stage2Knowledge); ++i)
    _flags.push_back({Stage2KnowledgeFlagName(i), &Stage2Knowledge[i]});
}

Task<> SaveDataManager::LoadAsync(CancelToken token) {
  // Holds the object until the coroutine ends, even if its other owners let go meanwhile.
  const auto self = shared_from_this();
  std::vector<String> names;
  for (const Flag& flag : _flags) names.push_back(flag.Name);
  co_await NetworkClientNpc::Current().RequestNpcGetFlag(std::move(names), token);
  // Reached only when the request did not throw; otherwise the next save loads again.
  _isLoaded = true;
  TakeKnownFlags();
}

// The other room, or an earlier visit, may have earned more than is known here.
void SaveDataManager::TakeKnownFlags() {
  for (const Flag& flag : _flags) *flag.Value |= NPCFlags::GetFlagValue(flag.Name) == 1;
}

Task<> SaveDataManager::SaveAsync() {
  const auto self = shared_from_this();
  // Else what could not be read would be written back as not found.
  if (!_isLoaded) co_await LoadAsync({});
  TakeKnownFlags();
  // One request after another, ten for a full save.
  for (const Flag& flag : _flags) {
    co_await NetworkClientNpc::Current().RequestNpcUpdateFlag(
        {NpcFlag{.FlagName = flag.Name, .Value = *flag.Value ? 1 : 0}});
  }
}

// Not a coroutine itself: the merge is done before it returns, so the caller's vector may be a
// temporary.
Task<> SaveDataManager::SetStage1Knowledge(const std::vector<bool>& knowledgeStates) {
  MergeKnowledge(Stage1Knowledge, knowledgeStates);
  return SaveAsync();
}

Task<> SaveDataManager::SetStage2Knowledge(const std::vector<bool>& knowledgeStates) {
  MergeKnowledge(Stage2Knowledge, knowledgeStates);
  return SaveAsync();
}

Task<> SaveDataManager::ClearStage1() {
  Stage1Clear = true;
  return SaveAsync();
}

Task<> SaveDataManager::ClearStage2() {
  Stage2Clear = true;
  return SaveAsync();
}

}  // namespace Zorvan
