/*
 * Answers a judgement with yes, no or nothing. The first Judge looks up the row and asks the
 * second about one condition after another until one settles the AND or OR. The second wants a
 * flag's value, or the number of inventory entries for an item, to equal Param2 exactly, so more
 * than asked for is a no as well.
 */
#include "app/npc/script/NPCJudge.h"

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterNpcJudgeController.h"
#include "app/user/NPCFlags.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/CharacterItemInventory.h"

namespace Zorvan {

std::optional<bool> NPCJudge::Judge(std::int32_t masterNpcJudgeId) {
  const MasterNpcJudge* judge =
      MasterDataManager::Current().NpcJudge->GetRecordById(masterNpcJudgeId);
  if (!judge || !judge->JudgeType) return std::nullopt;
  // This is both the answer that settles the matter and the result it gives: OR ends with yes at
  // the first yes, AND with no at the first no.
  const bool isAnyEnough = *judge->JudgeType == EnumNpcJudgeJudgeType::OR;
  if (!isAnyEnough && *judge->JudgeType != EnumNpcJudgeJudgeType::AND) return std::nullopt;
  for (const auto* condition : MasterNpcJudgeExtensions::Conditions(*judge)) {
    // The first one that decides it.
    if (Judge(*condition) == isAnyEnough) return isAnyEnough;
  }
  // Nothing settled it, so OR gives no and AND gives yes, also when there are no conditions.
  return !isAnyEnough;
}

std::optional<bool> NPCJudge::Judge(const MasterNpcJudgeCondition& condition) {
  using enum EnumNpcJudgeConditionParamType;
  if (condition.ParamType == GET_FLAG) {
    return NPCFlags::GetFlagValue(condition.Param1.Str()) == condition.Param2;
  }
  if (condition.ParamType != GET_ITEM) return std::nullopt;
  const std::int32_t item = StringExtensions::ToInt32(condition.Param1.Str(), 0);
  const auto owned = SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(item);
  return std::ssize(owned) == condition.Param2;
}

}  // namespace Zorvan
