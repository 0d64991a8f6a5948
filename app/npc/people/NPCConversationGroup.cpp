/*
 * Hides or shows the NPCs that hold AI conversations by how many questions the player has left
 * with each. NPCs come in through RegisterNPC and the numbers through
 * FetchRemainAndUpdateNPCAsync; either may be first, so both store their half and call ShowOrHide,
 * which acts once it has the two. The numbers are fetched when an NPC of another area registers,
 * and again at midnight.
 */
#include "app/npc/people/NPCConversationGroup.h"

#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/npc/NpcConversationRecords.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/Midnight.h"
#include "app/masterdata/controllers/MasterNpcController.h"
#include "app/npc/people/NPCController.h"

namespace Zorvan {

namespace {

std::optional<std::int32_t> ConversationNpcOf(const MasterNpc& npc) {
  const auto* row = MasterNpcExtensions::FindAIAction(npc, NPCActionType::AIConversation);
  if (!row) return std::nullopt;
  return static_cast<std::int32_t>(row->Param1.value_or(0));
}

}  // namespace

void NPCConversationGroup::OnCreate() {
  Midnight::InCity().Subscribe(this, [this] {
    if (!_npcs.empty()) FetchRemainAndUpdateNPCAsync().Forget();
  });
}

void NPCConversationGroup::RegisterNPC(NPCController& npc) {
  const std::int32_t id = ConversationNpcOf(npc.Master()).value_or(0);
  _npcs[id] = &npc;
  ShowOrHide(id);
  const std::int32_t area = npc.Master().AreaId;
  // exchange stores the new area before the request, which may read _areaId, and returns the old
  // one. Three NPCs of area 7 in a row thus cause one request, at the first of them.
  if (std::exchange(_areaId, area) == area) return;
  FetchRemainAndUpdateNPCAsync().Forget();
}

void NPCConversationGroup::ShowOrHide(std::int32_t conversationNpcId) {
  const auto npc = _npcs.find(conversationNpcId);
  const auto remaining = _remaining.find(conversationNpcId);
  if (npc == _npcs.end() || !npc->second || remaining == _remaining.end()) return;
  // An empty optional is not equal to 0, so no limit means shown: 0 hides, 2 shows, none shows.
  npc->second->SetHidden(remaining->second == 0);
}

// Also of those who happen not to be here today.
std::vector<std::int32_t> NPCConversationGroup::ConversationNpcsOfArea() const {
  std::vector<std::int32_t> ids;
  for (const MasterNpc* npc : MasterDataManager::Current().Npc->GetRecordsByAreaId(_areaId).Where(
           OpenTermExtension::WhenOpen)) {
    if (const auto id = ConversationNpcOf(*npc)) ids.push_back(*id);
  }
  return ids;
}

Task<> NPCConversationGroup::FetchRemainAndUpdateNPCAsync() {
  if (!_areaConversationNpcIds) _areaConversationNpcIds = ConversationNpcsOfArea();
  const auto response = co_await NetworkClientNpc::Current().NpcConversationGetRemainAsync(
      *_areaConversationNpcIds, RequestLevel::Silent, LifeToken());
  for (const NpcConversationGetRemainResponseResult& one : response.Result) {
    _remaining[one.MasterConversationNpcId] = one.Remain;
    ShowOrHide(one.MasterConversationNpcId);
  }
}

}  // namespace Zorvan
