/*
 * Holds a talk between the player and an NPC, from the turn towards the player to the closing of
 * the panel. Once the panel is set up and no other screen shows, it opens the panel and a camera,
 * and moves the mouth with the voice in each frame. AtEnd guards put back the balloon, outline,
 * camera and mouth, also when the talk is cancelled.
 */
#include "app/npc/talk/NPCConversationAction.h"

#include "app/audio/lipsync/FabricatedLipSync.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterConversationNpcController.h"
#include "app/npc/people/NPCController.h"
#include "app/npc/people/NPCHeadFukidashi.h"
#include "app/npc/script/NPCBrainContext.h"
#include "app/npc/talk/AIChatPanel.h"
#include "app/npc/talk/TalkCameraController.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> NPCConversationAction::BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                                                 CancelToken token) {
  const Ref<AIChatPanel> panel = GlobalUIManager::Current().GetPanel<AIChatPanel>();
  if (panel->IsActive()) co_return;
  const auto* npc = MasterDataManager::Current().ConversationNpc->GetRecordById(Whole(row.Param1));
  if (!npc) co_return;
  // Balloon and outline invite to what has begun.
  const Ref<NPCHeadFukidashi> invitation = context.Npc().HeadFukidashi;
  if (invitation) invitation->Disappear();
  context.ShowHighLight(false);
  // The guards run in reverse order: the mouth stops, the camera ends, and the balloon comes back
  // last. The shared pointer keeps the context alive until then.
  const AtEnd again([context = context.shared_from_this(), invitation] {
    if (invitation) invitation->Appear();
    context->ShowHighLight(true);
  });
  co_await context.RotateToPlayerCharacterAsync(token);
  co_await panel->SetupAsync(*npc, token);
  // The panel would lie over a screen that the user has opened meanwhile.
  const ViewManager& views = *MainSystem::Instance()->ViewManager;
  co_await views.WaitForChangeAsync(token);
  if (views.IsShowing()) throw Canceled();
  // Somebody may close it while it still slides in.
  const Task<UIPanel*> hidden = panel->HiddenObservable().First(nullptr, token);
  // Not awaited, because the camera and the mouth start while the panel slides in.
  panel->ShowAsync(token).Forget();
  const AtEnd ownView([view = TalkCameraController::Begin(context.Npc(), panel)] {
    if (view) view->End();
  });
  const Ref<FabricatedLipSync> mouth =
      context.Npc().Owner()->GetInChildren<FabricatedLipSync>(true);
  const AtEnd silent([mouth] {
    if (mouth) mouth->SetSpeaking(false);
  });
  while (hidden.IsPending()) {
    if (mouth) mouth->SetSpeaking(panel->IsSpeaking());
    co_await NextFrame(token);
  }
  co_await hidden;
  // Comes after the panel has gone, so that the NPC does not vanish during the last answer.
  if (!panel->CanPlay()) context.Npc().SetHidden(true);
}

}  // namespace Zorvan
