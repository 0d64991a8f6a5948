#pragma once

#include "app/npc/script/NPCAction.h"

namespace Zorvan {

// A row that waits until the player taps the NPC. Right after a line of talk it goes on by itself.
//   class NPCConversationAction : public NPCInteractAction {
//     std::int32_t TargetMask() const override { return MaskOf({NPCActionType::AIConversation}); }
//     Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
//                               CancelToken token) override;
//   };
class NPCInteractAction : public NPCAction {
 public:
  Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& row, CancelToken token) final;

 protected:
  // The stick rests meanwhile. One that ends as cancelled makes the script start over.
  virtual Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                                    CancelToken token) = 0;
};

}  // namespace Zorvan
