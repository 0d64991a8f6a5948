#pragma once

#include <vector>

#include "engine/physics/Collider.h"

namespace Zorvan {

class CharacterTransparencyController;
class LiveCharacterCameraTrigger;

// Moves with the main camera and keeps avatars from filling the picture: other people vanish while
// it is inside them, and the player's own avatar turns transparent.
class LiveCharacterCameraCollider : public Component, public ITriggerListener {
 public:
  // With its trigger, on an object of its own.
  static LiveCharacterCameraCollider* Create(SceneObject* camera);

  // Others vanish earlier there than where the player looks at them from near.
  void SetBehindPlayer(bool isBehind) { _isBehindPlayer = isBehind; }
  bool CheckTransparency() const { return _checkTransparency; }
  // Only for a player who stands. With the distance, an avatar that the camera is in already
  // counts.
  void EnableCheckCharacterTransparency(bool checkCameraDistance);
  void DisableCheckCharacterTransparency();

  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 protected:
  void OnPhysicsStep() override;
  void OnDisabled() override;

 private:
  void ReachTowardsPlayer();
  void TouchOwnAvatarWithin(float radius);
  void ReleaseOwnAvatar();

  std::vector<Ref<LiveCharacterCameraTrigger>> _hiddenTriggers;
  bool _isBehindPlayer = false;
  bool _checkTransparency = false;
  Ref<CharacterTransparencyController> _transparencyController;
  float _checkSphereRadius = 0.5f;
};

}  // namespace Zorvan
