/*
 * An interactable object that stands for one room, whose ID comes in through SetID. Entering the
 * range of _activateCollider switches _interactCollider on, and leaving it switches it off again,
 * so the terminal answers to a player who is near.
 */
#pragma once

#include "app/world/interactables/InteractableObject.h"
#include "engine/physics/Collider.h"

namespace Zorvan {

// The terminal beside the door of a karaoke room. It can be asked who is inside, by several at a
// time.
class InteractableKaraokeRoomPortal : public InteractableObject {
 public:
  static void AddKind() {
    InteractableObject::AddKind<InteractableKaraokeRoomPortal>("InteractableKaraokeRoomPortal");
  }
  void SetID(std::int32_t roomId) { _roomId = roomId; }

  InteractableType Type() const override { return InteractableType::KaraokeRoomPortal; }
  Objects InteractColliders() const override { return {_interactCollider}; }
  bool AllowPlayMotion() const override { return false; }
  std::string ConfirmMessage() const override;

 protected:
  void OnFirstFrame() override;
  SceneObject* RangeObject() const override { return _activateCollider->Owner(); }
  void OnPlayerTriggerEnter() override { _interactCollider->SetActive(true); }
  void OnPlayerTriggerExit() override { _interactCollider->SetActive(false); }
  Task<> InteractInternalAsync(Ref<CharacterBase> character, CancelToken token) override;

 private:
  Task<> OpenParticipantDialogAsync(CancelToken token);

  ELEMENT(SceneObject, _interactCollider);
  ELEMENT(Collider, _activateCollider);
  // Zero until SetID is called. The request for the members sends whatever stands here, so SetID
  // has to come before the first interaction.
  std::int32_t _roomId = 0;
};

}  // namespace Zorvan
