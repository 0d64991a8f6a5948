/*
 * Answers rays, sphere sweeps and overlap questions by going through the colliders that the
 * current world lets pass for a mask and a trigger choice. A query first drops a collider by its
 * bounds and only then asks its exact shape. The single-hit forms gather the whole list and take
 * its nearest entry. Nothing is kept between calls.
 */
#include "engine/physics/Physics.h"

#include <algorithm>

#include "engine/physics/PhysicsWorld.h"

namespace Zorvan::Physics {

namespace {

// Of several at the same distance the first in the list wins, which is the collider that was made
// first.
std::optional<RaycastHit> Nearest(const std::vector<RaycastHit>& hits) {
  if (hits.empty()) return std::nullopt;
  return *std::ranges::min_element(hits, {}, &RaycastHit::Distance);
}

// How far along the ray something of this radius may begin to touch the solid.
std::optional<float> Approach(const Ray& ray, float radius, float distance, const Solid& solid) {
  Bounds bounds = solid.WorldBounds();
  // Growing the box by the radius turns a moving sphere into a plain ray. The box keeps its
  // corners square, so this may let through a near miss but loses no hit, and the small extra
  // gives the box of a flat shape some thickness.
  bounds.Extents += Vector3::One() * (radius + 0.001f);
  const std::optional<float> along = bounds.Raycast(ray);
  return along && *along <= distance ? along : std::nullopt;
}

std::optional<Contact> SweepSphere(const Ray& ray, float radius, float distance,
                                   const Solid& solid) {
  const Solid sphere = Solid::Round(ray.Origin, ray.Origin, radius);
  const Bounds bounds = solid.WorldBounds();
  // Beyond this the sphere has left the solid behind. With a distance of 100000, a centre 10 away,
  // a half diagonal of 2 and a radius of 0.5, it goes no further than 12.5, which keeps the box
  // around the way small.
  distance = std::min(
      distance, Vector3::Distance(ray.Origin, bounds.Center) + bounds.Extents.Length() + radius);
  Bounds way = sphere.WorldBounds();
  way.Encapsulate(sphere.Moved(ray.Direction * distance).WorldBounds());
  std::optional<Contact> nearest;
  solid.VisitConvexParts(way, [&](const Solid& part) {
    // Each hit shortens the reach, so a later part replaces it only if it is met no farther away.
    const float reach = nearest ? nearest->Distance : distance;
    // The sphere moves the same way as the triangle's normal points, so it comes from behind.
    const bool isBack =
        part.Kind == Solid::Form::Triangle &&
        Vector3::Dot(Vector3::Cross(part.B - part.A, part.C - part.A), ray.Direction) > 0;
    if ((isBack && !Settings().QueriesHitBackfaces) || !Approach(ray, radius, reach, part)) return;
    if (const auto hit = sphere.Sweep(ray.Direction, reach, part)) nearest = hit;
  });
  return nearest;
}

std::vector<RaycastHit> CastSphere(const Ray& ray, float radius, float distance, int mask,
                                   QueryTriggers triggers, bool listsStart) {
  const Solid start = Solid::Round(ray.Origin, ray.Origin, radius);
  std::vector<RaycastHit> hits;
  PhysicsWorld::Current().Visit(mask, triggers, [&](Collider& collider, const Solid& solid) {
    if (!Approach(ray, radius, distance, solid)) return;
    const bool startsIn = start.Overlaps(solid);
    if (startsIn && listsStart) {
      // No contact is worked out here: the point is the sphere's centre and the normal faces back
      // along the ray.
      hits.push_back({&collider, ray.Origin, -ray.Direction, 0});
    } else if (!startsIn || solid.Kind == Solid::Form::Mesh) {
      // A mesh that it touches at first has more surfaces on the way.
      const auto hit = SweepSphere(ray, radius, distance, solid);
      if (hit) hits.push_back({&collider, hit->Point, hit->Normal, hit->Distance});
    }
  });
  return hits;
}

std::vector<Collider*> Overlapping(const Solid& shape, int mask, QueryTriggers triggers) {
  const Bounds bounds = shape.WorldBounds();
  std::vector<Collider*> found;
  PhysicsWorld::Current().Visit(mask, triggers, [&](Collider& collider, const Solid& solid) {
    if (bounds.Intersects(solid.WorldBounds()) && shape.Overlaps(solid)) found.push_back(&collider);
  });
  return found;
}

}  // namespace

Switches& Settings() {
  return PhysicsWorld::Current().Switches;
}

std::optional<RaycastHit> Raycast(const Ray& ray, float distance, int mask,
                                  QueryTriggers triggers) {
  return Nearest(RaycastAll(ray, distance, mask, triggers));
}

std::vector<RaycastHit> RaycastAll(const Ray& ray, float distance, int mask,
                                   QueryTriggers triggers) {
  const bool hitsBackfaces = Settings().QueriesHitBackfaces;
  std::vector<RaycastHit> hits;
  PhysicsWorld::Current().Visit(mask, triggers, [&](Collider& collider, const Solid& solid) {
    if (!Approach(ray, 0, distance, solid)) return;
    const auto hit = solid.Raycast(ray, distance, hitsBackfaces);
    if (hit) hits.push_back({&collider, hit->Point, hit->Normal, hit->Distance});
  });
  return hits;
}

std::optional<RaycastHit> SphereCast(const Ray& ray, float radius, float distance, int mask,
                                     QueryTriggers triggers) {
  // What the sphere starts in must stay out of the list, or its distance of 0 would win over every
  // real hit.
  return Nearest(CastSphere(ray, radius, distance, mask, triggers, false));
}

std::vector<RaycastHit> SphereCastAll(const Ray& ray, float radius, float distance, int mask,
                                      QueryTriggers triggers) {
  return CastSphere(ray, radius, distance, mask, triggers, true);
}

std::vector<Collider*> OverlapSphere(Vector3 center, float radius, int mask,
                                     QueryTriggers triggers) {
  return Overlapping(Solid::Round(center, center, radius), mask, triggers);
}

std::vector<Collider*> OverlapBox(Vector3 center, Vector3 halfExtents, Quaternion rotation,
                                  int mask, QueryTriggers triggers) {
  // A box reaches from -1 to 1 in its own space, so half extents serve as the scale: {2, 3, 1}
  // gives one of 4 by 6 by 2.
  return Overlapping(Solid::Box(Matrix4::TRS(center, rotation, halfExtents)), mask, triggers);
}

bool Overlaps(const Collider& a, const Collider& b) {
  return a.GetSolid().Overlaps(b.GetSolid());
}

}  // namespace Zorvan::Physics
