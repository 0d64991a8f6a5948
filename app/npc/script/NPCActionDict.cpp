/*
 * Keeps the action objects that features register, and finds the one for a row's type by asking
 * them in turn for their masks.
 */
#include "app/npc/script/NPCActionDict.h"

#include <vector>

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<std::vector<std::unique_ptr<NPCAction>>> KnownActions;

}  // namespace

void NPCActionDict::Add(std::unique_ptr<NPCAction> action) {
  KnownActions->push_back(std::move(action));
}

NPCAction* NPCActionDict::TryGetNPCAction(NPCActionType actionType) {
  const auto number = static_cast<std::int32_t>(actionType);
  // The mask has 32 bits, so other numbers belong to nobody.
  if (number < 0 || number > 31) return nullptr;
  for (const auto& action : *KnownActions) {
    // Where two masks share a type, the action added first wins.
    if (BitMask::Contain(action->TargetMask(), actionType)) return action.get();
  }
  return nullptr;
}

}  // namespace Zorvan
