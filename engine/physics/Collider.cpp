/*
 * Works out each collider's world-space Solid from its owner's place at every call, and the bounds
 * and closest point from that Solid. Colliders stand in the PhysicsWorld between OnEnabled and
 * OnDisabled.
 */
#include "engine/physics/Collider.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/SphereCollider.h"

namespace Zorvan {

namespace {

float ScaleOf(const Matrix4& place, int axis) {
  return place.Column(axis).Xyz().Length();
}

}  // namespace

Collider::Collider() : _order(PhysicsWorld::Current().NextOrder()) {}

void Collider::OnEnabled() {
  PhysicsWorld::Current().Add(*this);
}

void Collider::OnDisabled() {
  PhysicsWorld::Current().Remove(*this);
}

Bounds Collider::WorldBounds() const {
  return GetSolid().WorldBounds();
}

Vector3 Collider::ClosestPoint(Vector3 point) const {
  return GetSolid().ClosestPoint(point);
}

Solid BoxCollider::GetSolid() const {
  // A Solid's box reaches from -1 to 1, so a Size of 4 becomes a scale of 2.
  return Solid::Box(Owner()->LocalToWorld() * Matrix4::TRS(Center, {}, Size / 2));
}

Solid SphereCollider::GetSolid() const {
  const Matrix4& place = Owner()->LocalToWorld();
  const Vector3 center = place.MultiplyPoint(Center);
  // A sphere stays round, so under uneven scaling the longest axis counts.
  const float scale = std::max({ScaleOf(place, 0), ScaleOf(place, 1), ScaleOf(place, 2)});
  return Solid::Round(center, center, Radius * scale);
}

Solid CapsuleCollider::GetSolid() const {
  const Matrix4& place = Owner()->LocalToWorld();
  const Vector3 center = place.MultiplyPoint(Center);
  const float radius = Radius * std::max(ScaleOf(place, 0), ScaleOf(place, 2));
  // From the centre to the middle of a round end: height 2 and radius 0.5 at scale 1 give 0.5. A
  // capsule lower than its two ends becomes a sphere.
  const float half = std::max(0.0f, Height * ScaleOf(place, 1) / 2 - radius);
  const Vector3 up = place.Column(1).Xyz().Normalized() * half;
  return Solid::Round(center - up, center + up, radius);
}

Solid MeshCollider::GetSolid() const {
  return Solid::Mesh(SharedMesh.get(), Owner()->LocalToWorld(), IsTrigger);
}

}  // namespace Zorvan
