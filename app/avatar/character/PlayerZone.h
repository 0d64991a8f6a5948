#pragma once

#include <optional>
#include <vector>

#include "engine/core/Stream.h"
#include "engine/physics/Collider.h"

namespace Zorvan {

class CharacterBase;

namespace ColliderExtension {
// On the very object of the player's character.
bool IsMyPlayerCollider(const Collider& collider);
}  // namespace ColliderExtension

// Beside a trigger: whether the player's own character is in it. The character has several
// colliders, so it may enter more than once; it leaves with the last of them.
//   portal->GetOrAdd<PlayerZone>()->OnEntered.Subscribe(this, [this] { Warp(); });
class PlayerZone : public Component, public ITriggerListener {
 public:
  Subject<Ref<CharacterBase>> OnEntered;
  // Only with the first of its colliders.
  Subject<Ref<CharacterBase>> OnArrived;
  // The same for doors: an emote changes the colliders too, and whoever waves in a doorway has not
  // come through it again.
  Subject<Ref<CharacterBase>> OnWalkedIn;
  Subject<Ref<CharacterBase>> OnExited;

  bool IsPlayerInside() const;

  void OnTriggerEnter(Collider& other) override;
  void OnTriggerStay(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 protected:
  void OnPhysicsStep() override;
  void OnDisabled() override;

 private:
  struct Contact {
    Ref<Collider> With;
    int StepsUnheard = 0;
  };

  bool IsPlayerWhereItStood() const;

  std::vector<Contact> _inside;
  // Where the player was last inside, until it goes from there.
  std::optional<Vector3> _standing;
};

}  // namespace Zorvan
