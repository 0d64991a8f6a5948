/*
 * Waits for a tap unless a conversation is on already, then runs the subclass's part with user
 * input switched off.
 */
#include "app/npc/actions/NPCInteractAction.h"

#include "app/npc/script/NPCBrainContext.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

Task<> NPCInteractAction::ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& row,
                                       CancelToken token) {
  if (!context.IsOnConversation()) {
    const CompletionSource<> tap(token);
    context.SetUserInteractCompletionSource(tap);
    co_await tap.GetTask();
  }
  context.SetUserInputEnable(false);
  // Gives input back however the action ends, also when it throws or is cancelled.
  const AtEnd again([&] { context.SetUserInputEnable(true); });
  co_await BeginInteractAsync(context, row, token);
}

}  // namespace Zorvan
