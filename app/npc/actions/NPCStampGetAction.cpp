#include "app/npc/actions/NPCStampGetAction.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/npc/NpcStampCardRecords.h"
#include "app/economy/rewards/StampCardReceiveView.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

// LATER(events): in the Expo's tutorial the first reward always shows, the NPC serves one stamp,
// and a full card opens tip 19
Task<> NPCStampGetAction::BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                                             CancelToken token) {
  if (std::exchange(_isRunning, true)) throw Canceled();
  const AtEnd done([this] { _isRunning = false; });
  const auto reply = co_await NetworkClient::Current().RequestStampCardReceiveAsync(
      Whole(row.Param1), Whole(row.Param2), token);
  co_await StampCardReceiveView::ShowAsync(reply, token);
}

}  // namespace Zorvan
