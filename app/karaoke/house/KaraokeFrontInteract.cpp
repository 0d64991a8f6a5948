/*
 * Gives an NPC a desk object with a camera that looks at the NPC. The desk registers its camera
 * controller with the character camera manager when it is created and takes it out again when it
 * is destroyed. LocalInteractAsync starts the view and EndInteract gives it up, so each start
 * needs its end.
 */
#include "app/karaoke/house/KaraokeFrontInteract.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/karaoke/house/InteractableNpcCameraController.h"
#include "app/npc/people/NPCController.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// In the NPC's space.
constexpr Vector3 DeskPlace{-1.7f, 1.3f, 0.7f};
// The camera comes to rest along the desk's forward axis, so this turn decides from which side it
// sees the NPC.
constexpr Vector3 DeskTurn{0, 25, 0};
// Beside the NPC, who so stands clear of the list.
constexpr Vector3 LookedAt{-1.1f, 1.05f, 0};

}  // namespace

KaraokeFrontInteract* KaraokeFrontInteract::Of(NPCController& npc) {
  if (auto* desk = npc.GetInChildren<KaraokeFrontInteract>(true)) return desk;
  SceneObject* object = SceneObject::Create("KaraokeFrontInteract", npc.Owner());
  object->SetLocalPosition(DeskPlace);
  object->SetLocalEulerAngles(DeskTurn);
  // The object hangs under the NPC before the component is added, because OnCreate asks for its
  // parent.
  return object->Add<KaraokeFrontInteract>();
}

void KaraokeFrontInteract::OnCreate() {
  // Made beside the desk and not under it, so that LookedAt counts from the NPC and is not turned
  // along with the desk.
  SceneObject* target = SceneObject::Create("lookedAt", Owner()->Parent());
  target->SetLocalPosition(LookedAt);
  _interactableNpcCameraController =
      SceneObject::Create("camera", Owner())->Add<InteractableNpcCameraController>();
  _interactableNpcCameraController->Init(Owner(), target);
  MainSystem::Instance()->CharacterCameraManager->RegisterCustomCamera(
      _interactableNpcCameraController.Get());
}

void KaraokeFrontInteract::OnDestroyed() {
  MainSystem* system = MainSystem::Instance();
  // At shutdown the main system or its camera manager may have gone before the desk.
  if (system && system->CharacterCameraManager && _interactableNpcCameraController)
    system->CharacterCameraManager->UnregisterCustomCamera(_interactableNpcCameraController.Get());
}

Task<> KaraokeFrontInteract::LocalInteractAsync(CancelToken token) {
  co_await _interactableNpcCameraController->DoInteractAsync(token);
  // With the camera's move of 0.5 seconds the whole takes about one second.
  co_await Delay(0.5, token);
}

void KaraokeFrontInteract::EndInteract() {
  _interactableNpcCameraController->StopInteract();
}

void KaraokeFrontInteract::NpcOutlineVisible(bool isVisible) {
  if (auto* npc = GetInParents<NPCController>()) npc->ShowHighLight(isVisible);
}

}  // namespace Zorvan
