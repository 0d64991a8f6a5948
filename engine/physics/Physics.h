#pragma once

// Questions to the colliders of the current app, as they stand at this moment.
//
//   if (const auto hit = Physics::Raycast(camera->ScreenPointToRay(at), 10, mask)) {
//     Tap(hit->Collider->Owner(), hit->Point);
//   }

#include <optional>
#include <vector>

#include "engine/core/Layers.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Ray.h"
#include "engine/physics/Collider.h"

namespace Zorvan {

struct RaycastHit {
  Ref<Zorvan::Collider> Collider;
  Vector3 Point;
  Vector3 Normal;
  float Distance = 0;
};

enum class QueryTriggers { AsSet, Ignore, Collide };

// Lists come in the order in which the colliders were made, each collider once.
namespace Physics {

struct Switches {
  bool QueriesHitTriggers = true;
  // Of meshes.
  bool QueriesHitBackfaces = false;
};
Switches& Settings();

inline constexpr float Far = 100000;

// A ray does not hit what it starts in.
std::optional<RaycastHit> Raycast(const Ray& ray, float distance = Far, int mask = Layers::AllMask,
                                  QueryTriggers triggers = QueryTriggers::AsSet);
std::vector<RaycastHit> RaycastAll(const Ray& ray, float distance = Far, int mask = Layers::AllMask,
                                   QueryTriggers triggers = QueryTriggers::AsSet);

// The distance is how far the sphere's centre gets. The nearest hit leaves out what the sphere
// starts in; the list has that with distance 0.
std::optional<RaycastHit> SphereCast(const Ray& ray, float radius, float distance = Far,
                                     int mask = Layers::AllMask,
                                     QueryTriggers triggers = QueryTriggers::AsSet);
std::vector<RaycastHit> SphereCastAll(const Ray& ray, float radius, float distance = Far,
                                      int mask = Layers::AllMask,
                                      QueryTriggers triggers = QueryTriggers::AsSet);

// What only touches does not overlap.
std::vector<Collider*> OverlapSphere(Vector3 center, float radius, int mask = Layers::AllMask,
                                     QueryTriggers triggers = QueryTriggers::AsSet);
std::vector<Collider*> OverlapBox(Vector3 center, Vector3 halfExtents, Quaternion rotation = {},
                                  int mask = Layers::AllMask,
                                  QueryTriggers triggers = QueryTriggers::AsSet);
// Whether these two overlap, switched on or not.
bool Overlaps(const Collider& a, const Collider& b);

}  // namespace Physics

}  // namespace Zorvan
