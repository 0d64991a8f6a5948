/*
 * Keeps two observable states for somebody the visitor can talk to: whether the visitor is near,
 * and whether a talk is going on. The trigger zone drives the first, which also switches the
 * outline. TryBeginInteract raises the second, and it stays up until StopInteract is called.
 */
#include "app/events/expo/tutorial/ExpoTutorialDoctorNPCController.h"

#include "app/avatar/character/PlayerZone.h"
#include "app/events/EventsTexts.h"
#include "app/npc/people/TurnToPlayer.h"
#include "engine/render/Outline.h"

namespace Zorvan {

void ExpoTutorialDoctorNPCController::OnCreate() {
  auto* reach = _interactTriggerObject->GetOrAdd<PlayerZone>();
  reach->OnArrived.Subscribe(this, [this] { _isInteractable.Set(true); });
  reach->OnExited.Subscribe(this, [this] { _isInteractable.Set(false); });
  auto* outline = Owner()->GetOrAdd<Outline>();
  outline->Mode = OutlineMode::Visible;
  _isInteractable.Subscribe(this, [outline](bool isNear) { outline->SetEnabled(isNear); });
  _npcHeadBubble->SetText(Texts::OverHereText());
  _npcHeadBubble->TakeTaps();
  _npcHeadBubble->Disappear();
}

void ExpoTutorialDoctorNPCController::SetHeadBubbleVisible(bool isVisible) {
  if (!isVisible) return _npcHeadBubble->Disappear();
  _npcHeadBubble->Appear();
  _npcHeadBubble->ResetBillboardRotation();
}

void ExpoTutorialDoctorNPCController::TryBeginInteract() {
  // A tap from outside the zone or during a talk is dropped, so a talk begins once until
  // StopInteract.
  if (!_isInteractable.Value() || _isInteracting.Value()) return;
  SetHeadBubbleVisible(false);
  LookPlayerCharacter();
  _isInteracting.Set(true);
}

void ExpoTutorialDoctorNPCController::LookPlayerCharacter() {
  TurnToPlayerAsync(*this, _npcHeadBubble.Get(), LifeToken()).Forget();
}

}  // namespace Zorvan
