#include "app/events/expo/tutorial/ExpoTutorialDoctorNPCController.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/text/LocalizeUtil.h"
#include "engine/render/Outline.h"

namespace Zorvan {

namespace {

constexpr double TurnToPlayerSeconds = 0.3;

}  // namespace

void ExpoTutorialDoctorNPCController::OnCreate() {
  auto* reach = _interactTriggerObject->GetOrAdd<PlayerZone>();
  reach->OnArrived.Subscribe(this, [this] { _isInteractable.Set(true); });
  reach->OnExited.Subscribe(this, [this] { _isInteractable.Set(false); });
  auto* outline = Owner()->GetOrAdd<Outline>();
  outline->Mode = OutlineMode::Visible;
  _isInteractable.Subscribe(this, [outline](bool isNear) { outline->SetEnabled(isNear); });
  _npcHeadBubble->SetText(LocalizeUtil::GetTextByMasterData("OverHere", "こっちこっち"));
  _npcHeadBubble->Disappear();
}

void ExpoTutorialDoctorNPCController::SetHeadBubbleVisible(bool isVisible) {
  if (!isVisible) return _npcHeadBubble->Disappear();
  _npcHeadBubble->Appear();
  _npcHeadBubble->ResetBillboardRotation();
}

void ExpoTutorialDoctorNPCController::TryBeginInteract() {
  if (!_isInteractable.Value() || _isInteracting.Value()) return;
  SetHeadBubbleVisible(false);
  LookPlayerCharacter();
  _isInteracting.Set(true);
}

void ExpoTutorialDoctorNPCController::LookPlayerCharacter() {
  const Ref<CharacterBase> player = MainSystem::Instance()->PlayerData->PlayerCharacter;
  if (!player) return;
  const Vector3 way = (player->Owner()->Position() - Owner()->Position()).WithY(0);
  if (way.Length() < 0.01f) return;
  const Quaternion from = Owner()->Rotation(), to = Quaternion::LookRotation(way);
  Animate(this, TurnToPlayerSeconds, [this, from, to](float share) {
    Owner()->SetRotation(Quaternion::Slerp(from, to, share));
    _npcHeadBubble->ResetBillboardRotation();
  });
}

}  // namespace Zorvan
