/*
 * Opens the presentation's view when the player interacts with the NPC. It does nothing while the
 * camera view is open or the player is away from the default motion state. Otherwise it prepares
 * the camera mode, the highlight and the NPC's target tag, and then waits for the change of view.
 */
#include "app/events/expo/presentation/NPCVirtualCPSAction.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/events/expo/presentation/VirtualCpsCameraTarget.h"
#include "app/events/expo/presentation/VirtualCpsView.h"
#include "app/media/photos/CameraView.h"
#include "app/npc/people/NPCController.h"
#include "app/npc/script/NPCBrainContext.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

Task<> NPCVirtualCPSAction::BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi&,
                                               CancelToken token) {
  const Ref<MainSystem> system = MainSystem::Instance();
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  // Both checks come before the first change, so a refused start leaves camera and highlight as
  // they were.
  if (system->ViewManager->MainViewType() == ViewClass::Of<CameraView>()) co_return;
  if (!player || !player->MotionController() || !player->MotionController()->IsDefaultState())
    co_return;
  system->CharacterCameraManager->TrySetMode(CharacterCameraMode::ThirdPerson);
  context.ShowHighLight(false);
  // GetOrAdd keeps to one target when the NPC is used again. The tag is set before the view opens,
  // so that it can be found from the start.
  context.Npc().Owner()->GetOrAdd<VirtualCpsCameraTarget>()->TargetTag = "CPS_NPC_reze";
  // Without its scripts there is no presentation, but the host stays.
  co_await OrNone(system->ViewManager->ChangeViewAsync<VirtualCpsView>({}, {}, token), token);
}

}  // namespace Zorvan
