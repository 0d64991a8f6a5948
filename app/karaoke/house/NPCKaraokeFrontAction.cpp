/*
 * Opens the front desk's view when the user turns to its NPC. The open rooms come from master
 * data, their current state from the network, and only with that answer is the screen touched. The
 * desk's interaction and the view then run as tasks of their own, so this action ends without
 * waiting for them.
 */
#include "app/karaoke/house/NPCKaraokeFrontAction.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeRoomRecords.h"
#include "app/core/MainSystem.h"
#include "app/karaoke/house/KaraokeFrontInteract.h"
#include "app/karaoke/house/KaraokeFrontMainView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeRoomController.h"
#include "app/npc/people/NPCController.h"
#include "app/npc/people/NPCHeadFukidashi.h"
#include "app/npc/script/NPCBrainContext.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

Task<KaraokeRoomGetInfoResponse> NPCKaraokeFrontAction::RequestOpenRoomsAsync(CancelToken token) {
  std::vector<std::int32_t> ids;
  for (const auto* room : MasterDataManager::Current().KaraokeRoom->GetOpeningRooms())
    ids.push_back(room->Id);
  if (ids.empty()) co_return KaraokeRoomGetInfoResponse();
  co_return co_await NetworkClientKaraoke::Current().GetKaraokeRoomsInfoAsync(ids, token);
}

Task<> NPCKaraokeFrontAction::BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi&,
                                                 CancelToken token) {
  const KaraokeRoomGetInfoResponse rooms = co_await RequestOpenRoomsAsync(token);
  const Ref<NPCController> npc = &context.Npc();
  auto* view = MainSystem::Instance()->ViewManager->GetMainView<KaraokeFrontMainView>();
  // Checked after the request, since the main view may have changed or the list may have been
  // opened during the wait.
  if (!view || view->IsListOpen()) co_return;
  if (npc->HeadFukidashi) npc->HeadFukidashi->Disappear();
  KaraokeFrontInteract* desk = KaraokeFrontInteract::Of(*npc);
  // Bound to the NPC's life rather than to `token`, as it goes on after this action has returned.
  desk->LocalInteractAsync(npc->LifeToken()).Forget();
  view->SetNpcComponent(npc->HeadFukidashi, desk);
  view->OpenFrontViewAsync(rooms).Forget();
}

}  // namespace Zorvan
