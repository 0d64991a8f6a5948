#pragma once

// What rays hit and characters bump into, or, as a trigger, what notices others entering it.
// Measured in its object's own space; every change counts at once.
//
//   auto* zone = door->Add<BoxCollider>();
//   zone->Size = {2, 3, 1};
//   zone->IsTrigger = true;   // components of the door that are an ITriggerListener hear of it

#include <cstdint>

#include "engine/core/Component.h"
#include "engine/math/Bounds.h"

namespace Zorvan {

class Collider;
struct Solid;

// For components on the object of either collider, or on that of its Rigidbody. In each physics
// step, once for each pair of colliders of which one at least is a trigger: also for the ground, so
// look at who it is. Colliders of one object or one Rigidbody ignore each other. One that is
// switched off or destroyed leaves without an exit, and enters anew when it is back.
struct ITriggerListener {
  virtual void OnTriggerEnter(Collider& other) {}
  // In every later step while it is inside.
  virtual void OnTriggerStay(Collider& other) {}
  virtual void OnTriggerExit(Collider& other) {}
};

class Collider : public Component {
 public:
  bool IsTrigger = false;

  // These two also answer while it is switched off.
  Bounds WorldBounds() const;
  // The point itself when it is inside.
  Vector3 ClosestPoint(Vector3 point) const;

  // As it stands in the world now.
  virtual Solid GetSolid() const = 0;

 protected:
  Collider();
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class PhysicsWorld;

  // Rises in the order in which an app's colliders are made.
  std::uint64_t _order;
};

}  // namespace Zorvan
