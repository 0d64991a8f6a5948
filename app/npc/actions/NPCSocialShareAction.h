#pragma once

#include "app/npc/actions/NPCInteractAction.h"

namespace Zorvan {

// A riddle whose reward is a word to tell the world. Param1 is what is shared, Param2 the
// milliseconds until the player may try again.
class NPCSocialShareAction : public NPCInteractAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::SocialShare}); }

 protected:
  Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                            CancelToken token) override;
};

}  // namespace Zorvan
