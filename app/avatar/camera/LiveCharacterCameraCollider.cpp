#include "app/avatar/camera/LiveCharacterCameraCollider.h"

#include <algorithm>

#include "app/avatar/camera/CharacterTransparencyController.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/character/LiveCharacterCameraTrigger.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/util/ZorvanLayers.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"

namespace Zorvan {

namespace {

constexpr float TriggerRadius = 0.7f;
// Behind the player's back nobody is looked at, and in a crowd somebody's head would fill the view.
constexpr float RadiusBehindPlayer = 1.25f;
// A wall may bring the camera so near that it looks at people as the player does.
constexpr float NearPlayer = 2.5f;
// Of the way to the player, whom somebody right before the lens would hide.
constexpr float ShareOfWay = 0.15f;

bool IsPlayerStanding() {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  return player && player->MotionController() && player->MotionController()->IsStand();
}

// The colliders stand upright even then, where the camera is and the avatar isn't.
bool IsPlayerInBed() {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  return player && player->IsInBed();
}

void SetHidden(const LiveCharacterCameraTrigger* trigger, bool isHidden) {
  if (trigger && trigger->LiveCharacter) trigger->LiveCharacter->SetHiddenByCamera(isHidden);
}

}  // namespace

LiveCharacterCameraCollider* LiveCharacterCameraCollider::Create(SceneObject* camera) {
  SceneObject* object = SceneObject::Create("CameraCollider", camera);
  object->Layer = ZorvanLayers::Sensor;
  auto* trigger = object->Add<SphereCollider>();
  trigger->Radius = TriggerRadius;
  trigger->IsTrigger = true;
  return object->Add<LiveCharacterCameraCollider>();
}

void LiveCharacterCameraCollider::ReachTowardsPlayer() {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  const float way = _isBehindPlayer && player
                        ? Vector3::Distance(player->Owner()->Position(), Owner()->Position())
                        : 0;
  auto* reach = Get<SphereCollider>();
  reach->Center = Vector3::Forward() * (way * ShareOfWay);
  reach->Radius = way > NearPlayer ? RadiusBehindPlayer : TriggerRadius;
}

void LiveCharacterCameraCollider::EnableCheckCharacterTransparency(bool checkCameraDistance) {
  if (!IsPlayerStanding()) return;
  _checkTransparency = true;
  if (checkCameraDistance) TouchOwnAvatarWithin(_checkSphereRadius);
}

void LiveCharacterCameraCollider::DisableCheckCharacterTransparency() {
  _checkTransparency = false;
  ReleaseOwnAvatar();
}

void LiveCharacterCameraCollider::OnTriggerEnter(Collider& other) {
  auto* trigger = other.Get<LiveCharacterCameraTrigger>();
  if (!trigger || !trigger->LiveCharacter || trigger->LiveCharacter->IsLocal()) return;
  if (std::ranges::count(_hiddenTriggers, trigger, &Ref<LiveCharacterCameraTrigger>::Get)) return;
  SetHidden(trigger, true);
  _hiddenTriggers.push_back(trigger);
}

void LiveCharacterCameraCollider::OnTriggerExit(Collider& other) {
  auto* trigger = other.Get<LiveCharacterCameraTrigger>();
  if (trigger && std::erase(_hiddenTriggers, trigger)) SetHidden(trigger, false);
}

// The player has several colliders, and they come and go with motions: no single exit tells that
// the camera is clear of the avatar.
void LiveCharacterCameraCollider::OnPhysicsStep() {
  ReachTowardsPlayer();
  // A selfie is there to look at it, from however near.
  if (!_isBehindPlayer || IsPlayerInBed()) return ReleaseOwnAvatar();
  if (!_transparencyController) {
    if (_checkTransparency) TouchOwnAvatarWithin(TriggerRadius);
    return;
  }
  const SceneObject* avatar = _transparencyController->Owner();
  const auto isOfAvatar = [&](const Collider* collider) {
    return collider->Get<CharacterBase>() && avatar->IsBelow(collider->Owner());
  };
  if (std::ranges::none_of(Physics::OverlapSphere(Owner()->Position(), TriggerRadius),
                           isOfAvatar)) {
    ReleaseOwnAvatar();
  }
}

void LiveCharacterCameraCollider::OnDisabled() {
  for (const auto& trigger : std::exchange(_hiddenTriggers, {})) SetHidden(trigger, false);
  ReleaseOwnAvatar();
}

void LiveCharacterCameraCollider::TouchOwnAvatarWithin(float radius) {
  for (Collider* collider : Physics::OverlapSphere(Owner()->Position(), radius)) {
    if (!collider->Get<CharacterBase>()) continue;
    auto* controller = collider->GetInChildren<CharacterTransparencyController>();
    if (!controller) continue;
    _transparencyController = controller;
    return controller->MakeTransparent();
  }
}

void LiveCharacterCameraCollider::ReleaseOwnAvatar() {
  if (const auto controller = std::exchange(_transparencyController, nullptr)) {
    controller->RevertTransparent();
  }
}

}  // namespace Zorvan
