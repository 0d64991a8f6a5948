#pragma once

#include "app/npc/actions/NPCInteractAction.h"

namespace Zorvan {

// Lets the player ask the NPC questions. Whoever has answered the last one is away for today.
class NPCConversationAction : public NPCInteractAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::AIConversation}); }

 protected:
  Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                            CancelToken token) override;
};

}  // namespace Zorvan
