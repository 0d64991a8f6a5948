#pragma once

#include "app/npc/actions/NPCInteractAction.h"

namespace Zorvan {

// Puts a stamp onto the player's card: Param1 is the card, Param2 its page.
class NPCStampGetAction : public NPCInteractAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::StampCollect}); }

 protected:
  Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                            CancelToken token) override;

 private:
  // One stamp after another, whoever gives them.
  bool _isRunning = false;
};

}  // namespace Zorvan
