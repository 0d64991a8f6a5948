#pragma once

// An upright capsule that walks: it slides along walls, climbs steps and gentle slopes, and keeps
// to the ground on the way down. While it is switched off it neither moves nor is in anybody's way.
//
//   auto* body = avatar->Add<CharacterController>();
//   body->Center = {0, body->Height / 2, 0};   // the feet are at the object's place
//   body->SimpleMove(direction * speed);       // each frame

#include "engine/physics/CapsuleCollider.h"

namespace Zorvan {

class CharacterController : public CapsuleCollider {
 public:
  static constexpr float Gravity = 9.81f;

  CharacterController() { Height = 2; }

  float StepOffset = 0.3f;
  // Degrees.
  float SlopeLimit = 45;
  // The layers whose colliders are in its way; triggers never are.
  int CollisionMask = -1;

  // By this much, as far as it gets.
  void Move(Vector3 offset);
  // Units per second, for this frame. The vertical part is ignored: it falls by itself. Tells
  // whether it stands on the ground.
  bool SimpleMove(Vector3 velocity);

  // After the last move.
  bool IsGrounded() const { return _isGrounded; }
  Vector3 Velocity() const { return _velocity; }

  Solid GetSolid() const override;

 private:
  bool _isGrounded = false;
  float _fallSpeed = 0;
  Vector3 _velocity;
};

}  // namespace Zorvan
