#pragma once

#include "app/npc/actions/NPCInteractAction.h"

namespace Zorvan {

// The front desk of the Song House: tells which rooms are open, and leads there.
class NPCKaraokeFrontAction : public NPCInteractAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::KaraokeFront}); }
  // Of the rooms that take guests now; an empty list asks nobody.
  static Task<struct KaraokeRoomGetInfoResponse> RequestOpenRoomsAsync(CancelToken token);

 protected:
  Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                            CancelToken token) override;
};

}  // namespace Zorvan
