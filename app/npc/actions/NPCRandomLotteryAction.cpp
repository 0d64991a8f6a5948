/*
 * Takes the player from the list of possible slips to the drawn one. BeginInteractAsync asks for
 * consent and then starts TryBeginRandomLotteryAsync without waiting for it. That one has the
 * server draw, looks the result up in the master data and plays the animation, then the effect at
 * the NPC. While this shows, the NPC's interaction and highlight are off.
 */
#include "app/npc/actions/NPCRandomLotteryAction.h"

#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/npc/NpcRecords.h"
#include "app/core/MainSystem.h"
#include "app/economy/rewards/LotteryFxController.h"
#include "app/economy/rewards/RandomLotteryAnimationDialog.h"
#include "app/economy/rewards/RandomLotteryDetailDialog.h"
#include "app/economy/rewards/RandomLotteryGetInfoDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterNpcOmikujiController.h"
#include "app/masterdata/controllers/MasterNpcOmikujiRateController.h"
#include "app/npc/NpcTexts.h"
#include "app/npc/people/NPCController.h"
#include "app/npc/script/NPCBrainContext.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> NPCRandomLotteryAction::BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                                                  CancelToken token) {
  if (!row.Param1) co_return;
  const std::int32_t lotteryId = Whole(row.Param1);
  const auto slips = co_await NetworkClientNpc::Current().RequestOmikujiGetInfo(lotteryId, token);
  if (slips.empty()) co_return;
  const auto answer = co_await RandomLotteryGetInfoDialog::OpenAsync({.Items = slips}, token);
  if (!answer.IsSelect) co_return;
  std::set<std::int32_t> known;
  for (const NpcOmikujiGetInfoResponseItems& slip : slips) {
    // Noted before the draw, to tell a new slip from an old one. With slip 5 already got and slip
    // 6 not, the set is {5}: drawing 5 ends after the effect, drawing 6 also opens the detail
    // dialog.
    if (slip.IsAlreadyGet) known.insert(slip.MasterNpcOmikujiRateId);
  }
  // The task outlives this call, so it shares ownership of the context and has its own copy of the
  // set; references to either could dangle.
  TryBeginRandomLotteryAsync(context.shared_from_this(), lotteryId, known, token).Forget();
}

Task<> NPCRandomLotteryAction::TryBeginRandomLotteryAsync(Context context, std::int32_t lotteryId,
                                                          std::set<std::int32_t> knownResults,
                                                          CancelToken token) {
  // Takes no token: a draw once requested is not called off, and a cancel meanwhile is noticed
  // only after the reply.
  const NpcOmikujiLotteryResponse drawn =
      co_await NetworkClientNpc::Current().RequestOmikujiLottery(lotteryId);
  if (drawn.ResponseCode != NpcOmikujiLotteryResponseCode::SUCCESS) {
    co_await OkCancelDialog::OpenAsync({.Message = Texts::NpcRandomLotterySynchroErrorText()},
                                       {.DialogType = EDialogType::Leave});
    co_return;
  }
  const MasterDataManager& master = MasterDataManager::Current();
  const auto* result = master.NpcOmikujiRate->GetRecordById(drawn.MasterNpcOmikujiRateId);
  const auto* lottery = master.NpcOmikuji->GetRecordById(lotteryId);
  // Leaves before the interaction is stopped, so there is nothing to undone yet. A missing lottery
  // row, unlike a missing result, only skips the animation.
  if (!result || token.IsCanceled()) co_return;
  context->StopInteraction();
  context->ShowHighLight(false);
  // Holds the context by shared pointer, so it is still there to be resumed when a wait below is
  // cancelled.
  const AtEnd again([context] {
    context->ResumeInteraction();
    context->ShowHighLight(true);
  });
  if (lottery) co_await PlayLotteryAnimationAsync(*lottery);
  // The effect plays in the world, so it waits until no dialog is open, whoever opened it.
  co_await WaitUntil([] { return !MainSystem::Instance()->Dialog->IsOpenDialog(); }, token);
  co_await PlayLotteryResultAnimationAsync(context, *result, token);
  if (knownResults.contains(result->Id)) co_return;
  RandomLotteryDetailDialog::OpenAsync(
      {.Title = MasterNpcOmikujiRateExtensions::LocalizedName(*result),
       .Detail = MasterNpcOmikujiRateExtensions::LocalizedDescription(*result)})
      .Forget();
}

Task<> NPCRandomLotteryAction::PlayLotteryAnimationAsync(const MasterNpcOmikuji& lottery) {
  co_await RandomLotteryAnimationDialog::OpenAsync(
      {.AssetId = MasterNpcOmikujiExtensions::LocalizedAnimationAssetId(lottery),
       .IsMaskOn = lottery.MaskType == EnumNpcOmikujiMaskType::ROUND});
}

Task<> NPCRandomLotteryAction::PlayLotteryResultAnimationAsync(Context context,
                                                               const MasterNpcOmikujiRate& result,
                                                               CancelToken token) {
  SceneObject* npc = context->Npc().Owner();
  LiveCustomEvent::InvokeRandomLotteryEffectEvent(result.EffectAssetId, result.Duration,
                                                  npc->Position(), npc->Rotation());
  // Not a coroutine itself: the event goes out during the call, and the caller awaits the effect's
  // own task.
  return LotteryFxController::PresentAsync(result.EffectAssetId, result.Duration, npc, token);
}

}  // namespace Zorvan
