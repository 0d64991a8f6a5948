/*
 * Finds the system lines of a conversation NPC, either all or a random one of a given type. Both
 * ways go through the NPC's SystemSerifGroupId and the current MasterDataManager.
 */
#include "app/masterdata/controllers/MasterConversationNpcSystemSerifController.h"

#include "app/core/util/CollectionExtensions.h"
#include "app/masterdata/MasterDataManager.h"

namespace Zorvan {

Rows<const MasterConversationNpcSystemSerif*>
MasterConversationNpcExtensions::GetMasterConversationNpcSystemSerifs(
    const MasterConversationNpc& npc) {
  return MasterDataManager::Current().ConversationNpcSystemSerif->GetRecordsByGroupId(
      npc.SystemSerifGroupId);
}

const MasterConversationNpcSystemSerif*
MasterConversationNpcExtensions::GetRandomMasterConversationNpcSystemSerif(
    const MasterConversationNpc& npc, EnumConversationNpcSystemSerifType serifType) {
  // The type is filtered before the draw, so a group that mixes types still yields a fitting line
  // whenever it has one.
  const auto lines = GetMasterConversationNpcSystemSerifs(npc)
                         .Where(&MasterConversationNpcSystemSerif::Type, serifType)
                         .ToList();
  return GetRandom(lines);
}

}  // namespace Zorvan
