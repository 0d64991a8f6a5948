/*
 * Carries out the script rows that store a flag, branch, talk or hand over an item. Each action
 * reads its row's parameters, with a fallback for missing ones, and leaves the work to the
 * context, NPCJudge or the network client. A flag stored by one row can be asked for by a later
 * judgement.
 */
#include "app/npc/script/NPCScriptActions.h"

#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/npc/NpcRecords.h"
#include "app/npc/script/NPCBrainContext.h"
#include "app/npc/script/NPCJudge.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

Task<> NPCUpdateFlagAction::ExecuteAsync(NPCBrainContext&, const MasterNpcAi& action, CancelToken) {
  if (action.FlagName.IsEmpty()) co_return;
  const NpcFlag flag{action.FlagName, Whole(action.Param1)};
  co_await NetworkClientNpc::Current().RequestNpcUpdateFlag({flag}, RequestLevel::Block);
}

Task<> NPCJudgeAction::ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                                    CancelToken) {
  const std::int32_t yes = Whole(action.Param2, -1), no = Whole(action.Param3, -1);
  // Here -1 stands for a missing value. Without a judgement or a row for "yes" the script just
  // goes on.
  if (Whole(action.Param1, -1) == -1 || yes == -1) co_return;
  const std::optional<bool> verdict = NPCJudge::Judge(Whole(action.Param1));
  // An unknown judgement equals neither true nor false, so no jump is made and the next row
  // follows.
  if (verdict == true) context.Jump(yes);
  if (verdict == false && no != -1) context.Jump(no);
}

Task<> NPCSerifConversationAction::ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                                                CancelToken token) {
  context.SetUserInputEnable(false);
  // Gives the input back however the talk ends, also when turning or speaking is cancelled.
  const AtEnd again([&] { context.SetUserInputEnable(true); });
  co_await context.RotateToPlayerCharacterAsync(token);
  co_await context.DisplaySerifAsync(Whole(action.Param1), token);
}

Task<> NPCItemDeliveryAction::ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                                           CancelToken token) {
  return context.RequestNpcReceiveItem(Whole(action.Param1), Whole(action.Param2, 1), token);
}

}  // namespace Zorvan
