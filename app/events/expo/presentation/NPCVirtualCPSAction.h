#pragma once

#include "app/npc/actions/NPCInteractAction.h"

namespace Zorvan {

// Starts the presentation, whose camera looks at this NPC as "CPS_NPC_reze".
class NPCVirtualCPSAction : public NPCInteractAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::VirtualCPS}); }

 protected:
  Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                            CancelToken token) override;
};

}  // namespace Zorvan
