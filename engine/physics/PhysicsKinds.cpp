/*
 * Registers the physics components under their names, together with the named fields that can be
 * set on them. What the round shapes have in common goes through one helper, and members that are
 * not plain fields get functions of their own for setting or copying.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/physics/TriggerEvents.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/EngineKinds.h"
#include "engine/scene/LayerNames.h"

namespace Zorvan {

namespace {

// T needs IsTrigger, Center and Radius. The fields are returned so that the caller can chain on
// what only its own kind has.
template <class T>
Fields<T> AddRound(std::string name) {
  return ComponentKinds::Add<T>(std::move(name))
      .Field("trigger", &T::IsTrigger)
      .Field("center", &T::Center)
      .Field("radius", &T::Radius);
}

}  // namespace

void AddPhysicsKinds() {
  ComponentKinds::Add<BoxCollider>("BoxCollider")
      .Field("trigger", &BoxCollider::IsTrigger)
      .Field("center", &BoxCollider::Center)
      .Field("size", &BoxCollider::Size);
  AddRound<SphereCollider>("SphereCollider");
  AddRound<CapsuleCollider>("CapsuleCollider").Field("height", &CapsuleCollider::Height);
  using Character = CharacterController;
  AddRound<Character>("CharacterController")
      .Field("height", &Character::Height)
      .Field("stepOffset", &Character::StepOffset)
      .Field("slopeLimit", &Character::SlopeLimit)
      .With<LayerNames>(
          "collides", [](Character& body, LayerNames layers) { body.CollisionMask = layers.Mask; })
      .OnCopy([](Character& copy, const Character& original, const CloneMap&) {
        // The mask is set by a function and not listed as a field, so it is handed to the copy
        // here.
        copy.CollisionMask = original.CollisionMask;
      });
  // Its triangles come from a model.
  ComponentKinds::Add<MeshCollider>("MeshCollider")
      .Field("trigger", &MeshCollider::IsTrigger)
      .OnCopy([](MeshCollider& copy, const MeshCollider& original, const CloneMap&) {
        // Both colliders then share one mesh; that is fine because it never changes.
        copy.SharedMesh = original.SharedMesh;
      });
  ComponentKinds::Add<Rigidbody>("Rigidbody");
  ComponentKinds::Add<TriggerEvents>("TriggerEvents");
}

}  // namespace Zorvan
