/*
 * Asks the server for a stamp, shows the reply and, when that completes the Expo's card, the
 * closing tips. The running flag lets one stamp at a time through this action. While the tutorial
 * scene is loaded, the reply for the Expo's card is rewritten before it is shown.
 */
#include "app/npc/actions/NPCStampGetAction.h"

#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/npc/NpcStampCardRecords.h"
#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/economy/rewards/StampCardReceiveView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/masterdata/controllers/MasterStampCardController.h"
#include "app/npc/script/NPCBrainContext.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

namespace {

// The binder of the Expo; none while there is no Expo.
const MasterStampCard* ExpoCard() {
  const MasterDataManager& master = MasterDataManager::Current();
  return master.StampCard->TryGetRecordByItemId(master.ExpoBasic->GetExpoTutorialStampCardItemId());
}

bool IsExpoTutorialSceneLoaded() {
  return App::Current().Scenes().IsLoaded("ExpoTutorial");
}

// Who takes the tour sees what the first stamp brings, also when they have had it before.
void OverrideResponseIfNeed(std::int32_t cardId, NpcStampCardReceiveResponse& reply) {
  const MasterStampCard* card = ExpoCard();
  if (!card || card->Id != cardId) return;
  const MasterStampCardReward* first =
      MasterStampCardExtensions::GetStampCardRewards(*card)
          .Where([](const auto* reward) { return reward->RequiredCount == 1; })
          .FirstOrNone();
  if (!first) return;
  reply.IsAlreadyReceived = false;
  reply.Items = {};
  reply.Items.Edit();
  // One entry for each piece: an amount of 3 gives three entries with the same item.
  for (int i = 0; i < first->ItemAmount; ++i) reply.Items.Add({.MasterItemId = first->ItemId});
}

// What all stamps together are good for.
Task<> CheckTipsAsync(CancelToken token) {
  const CompletionSource<> closed(token);
  const bool isOpen =
      co_await MainSystem::Instance()->UIManager->Dialoger->TryCreateTutorialTipsAsync(
          static_cast<int>(Constants::TutorialType::StampCardFinalReport),
          [closed] { closed.TrySetResult(); });
  // If the tips did not open, nobody would complete the source, and this would wait until
  // cancelled.
  if (isOpen) co_await closed.GetTask();
}

}  // namespace

Task<> NPCStampGetAction::BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                                             CancelToken token) {
  // Whoever comes second is thrown out as cancelled, which makes the script start over. This
  // happens before the guard below exists, so the flag of the first stays set.
  if (std::exchange(_isRunning, true)) throw Canceled();
  const std::int32_t cardId = Whole(row.Param1);
  bool isComplete = false;
  {
    // Clears the flag when the receive view is done or anything in the block throws; the tips come
    // after that and do not hold up the next stamp.
    const AtEnd done([this] { _isRunning = false; });
    auto reply = co_await NetworkClientNpc::Current().RequestStampCardReceiveAsync(
        cardId, Whole(row.Param2));
    // The card that came with the first stamp, or a reward that somebody trades in next door.
    if (!reply.IsAlreadyReceived)
      NetworkClientItem::Current().RequestItemInventory(RequestLevel::Silent).Forget();
    // Checked only here because the stamp may be given by now: the request takes no token, and the
    // inventory is refreshed even when the script is gone.
    token.ThrowIfCanceled();
    if (IsExpoTutorialSceneLoaded()) {
      // Comes after the refresh, which has to go by the server's own IsAlreadyReceived. IsComplete
      // is left alone.
      OverrideResponseIfNeed(cardId, reply);
      context.StopInteraction();
    }
    isComplete = reply.IsComplete;
    co_await StampCardReceiveView::ShowAsync(reply, token);
  }
  const MasterStampCard* expo = ExpoCard();
  if (isComplete && expo && expo->Id == cardId) co_await CheckTipsAsync(token);
}

}  // namespace Zorvan
