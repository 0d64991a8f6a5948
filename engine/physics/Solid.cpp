/*
 * Answers rays, sweeps, overlaps and nearest points for shapes held as plain values: round ones,
 * boxes, triangles and meshes. Meshes are taken apart by VisitConvexParts into triangles in world
 * space, so that the tests between two shapes deal with convex parts only. Rays against boxes and
 * triangles are solved directly, while round shapes and sweeps creep up to the contact in Advance.
 * A mesh is held by a plain pointer and must outlive the solid.
 */
#include "engine/physics/Solid.h"

#include <algorithm>
#include <limits>

#include "engine/math/Math.h"
#include "engine/physics/CollisionMesh.h"

namespace Zorvan {

namespace {

// A gap smaller than this counts as contact in Advance.
constexpr float Touching = 0.00002f;
constexpr int MostAdvances = 40;

// The nearest point of the stretch between the two ends. With both ends equal it is that point,
// which avoids a division by zero and lets a sphere pass as a capsule without length.
Vector3 OnLine(Vector3 from, Vector3 to, Vector3 point) {
  const float square = (to - from).SqrLength();
  if (square == 0) return from;
  return Vector3::Lerp(from, to, Math::Clamp01(Vector3::Dot(point - from, to - from) / square));
}

// Towards a convex thing one can always go on as far as the plane that touches its nearest point.
template <class F>
std::optional<Contact> Advance(Vector3 direction, float distance, float gap, F contactAt) {
  float along = 0;
  for (int i = 0;; ++i) {
    const Contact contact = contactAt(along);
    // How much nearer the plane comes per unit of way. Close to 0 or below, the movement runs
    // alongside or away and would never arrive.
    const float closing = -Vector3::Dot(direction, contact.Normal);
    if (closing < 0.0001f) return std::nullopt;
    const float left = contact.Distance - gap;
    // A grazing path closes the gap ever more slowly; after the last advance allowed, the place
    // reached is taken as the hit.
    if (left < Touching || i == MostAdvances) return Contact{along, contact.Point, contact.Normal};
    // With 3 left to the plane and a closing of 0.5, it can go on by 6 without passing through.
    along += left / closing;
    // Put as a negation so that a NaN ends the search as well.
    if (!(along <= distance)) return std::nullopt;
  }
}

std::optional<Contact> RaycastRound(const Solid& round, const Ray& ray, float distance) {
  const auto contactAt = [&](float along) {
    // The distance to a round shape is that to its core line less the radius: 2 away from the core
    // with a radius of 0.5 leaves 1.5.
    const Vector3 point = ray.GetPoint(along), core = OnLine(round.A, round.B, point);
    const Vector3 normal = (point - core).Normalized();
    return Contact{Vector3::Distance(point, core) - round.Radius, core + normal * round.Radius,
                   normal};
  };
  // Advance would take a negative distance for contact and could report a hit at 0.
  if (contactAt(0).Distance < 0) return std::nullopt;
  return Advance(ray.Direction, distance, 0, contactAt);
}

// Between the planes of each pair of faces; a box may be as flat as a sheet.
std::optional<Contact> RaycastBox(const Matrix4& place, const Ray& ray, float distance) {
  // Stays below 0 when the ray starts inside the box or beyond it, which the last line turns into
  // no hit.
  Contact enter{-1};
  float leave = distance;
  for (int i = 0; i < 3; ++i) {
    // The face's normal comes from the two other columns, so it is right for a skewed box and for
    // one whose own column is zero. The factor does not change the direction but keeps the product
    // of very short columns from getting lost.
    const Vector3 across = Vector3::Cross(place.Column((i + 1) % 3).Xyz() * 1000,
                                          place.Column((i + 2) % 3).Xyz() * 1000)
                               .Normalized();
    const float half = std::abs(Vector3::Dot(across, place.Column(i).Xyz()));
    const float offset = Vector3::Dot(across, ray.Origin - place.Position());
    const float slope = Vector3::Dot(across, ray.Direction);
    if (std::abs(slope) < 1e-9f) {
      // A ray along these faces either misses the box outright or is not limited by them.
      if (std::abs(offset) > half) return std::nullopt;
      continue;
    }
    const float side = -Math::Sign(slope);
    // With a half of 1, an offset of -5 and a slope of 1, the side is -1: the ray enters at 4 and
    // leaves at 6.
    const float near = (side * half - offset) / slope;
    if (near > enter.Distance) enter = {near, ray.GetPoint(near), across * side};
    leave = std::min(leave, (-side * half - offset) / slope);
  }
  // The ray is inside all three pairs at once only if the last entry comes before the first exit;
  // leave began as the distance, which limits the hit too.
  return enter.Distance >= 0 && enter.Distance <= leave ? std::optional(enter) : std::nullopt;
}

std::optional<Contact> RaycastTriangle(const Solid& triangle, const Ray& ray, float distance,
                                       bool hitsBackfaces) {
  const Vector3 ab = triangle.B - triangle.A, ac = triangle.C - triangle.A;
  const Vector3 normal = Vector3::Cross(ab, ac), start = ray.Origin - triangle.A;
  // Above 0 when the ray comes from the front. Near 0 it runs along the triangle, or the triangle
  // has no area, and the divisions below would fail.
  const float facing = -Vector3::Dot(normal, ray.Direction);
  if (std::abs(facing) < 1e-12f || (facing < 0 && !hitsBackfaces)) return std::nullopt;
  const Vector3 turned = Vector3::Cross(start, ray.Direction);
  const float along = Vector3::Dot(start, normal) / facing;
  // The shares of B and C in the point that is hit; the rest up to 1 is A's. All three must not be
  // negative, apart from the seam.
  const float u = Vector3::Dot(ac, turned) / facing, v = -Vector3::Dot(ab, turned) / facing;
  // No ray slips through between two neighbours.
  constexpr float Seam = 0.00002f;
  if (along < 0 || along > distance || u < -Seam || v < -Seam || u + v > 1 + Seam) {
    return std::nullopt;
  }
  // Turned by the sign so that the normal faces the ray's start even on a back face.
  return Contact{along, ray.GetPoint(along), normal * (Math::Sign(facing) / normal.Length())};
}

Solid InWorld(const CollisionMesh::Triangle& corners, const Matrix4& place) {
  // A mirroring place would turn front into back, so two corners change places to make up for it.
  const int second = place.Determinant3() < 0 ? 2 : 1;
  return Solid::Triangle(place.MultiplyPoint(corners[0]), place.MultiplyPoint(corners[second]),
                         place.MultiplyPoint(corners[3 - second]));
}

std::optional<Contact> RaycastMesh(const Solid& mesh, const Ray& ray, float distance,
                                   bool hitsBackfaces) {
  // No further than the mesh reaches, so that the far end stays exact.
  const Bounds bounds = mesh.WorldBounds();
  distance = std::min(distance,
                      Vector3::Distance(ray.Origin, bounds.Center) + bounds.Extents.Length() + 1);
  // The tree is searched in the mesh's own space, but triangles are tested in the world, so
  // distances stay right under any scale. An inverse exists because Mesh() turns a place without
  // volume into no shape.
  const Matrix4 inward = mesh.Place.Inverse();
  std::optional<Contact> nearest;
  mesh.Triangles->VisitAlong(
      inward.MultiplyPoint(ray.Origin), inward.MultiplyPoint(ray.GetPoint(distance)),
      [&](const CollisionMesh::Triangle& corners) {
        const float reach = nearest ? nearest->Distance : distance;
        const auto hit = RaycastTriangle(InWorld(corners, mesh.Place), ray, reach, hitsBackfaces);
        if (hit) nearest = hit;
      });
  return nearest;
}

// Of two whose surfaces do not cross, where one point tells for all.
bool Holds(const Solid& outer, const Solid& inner) {
  if (!outer.IsFilled || inner.Kind == Solid::Form::None) return false;
  // For a mesh, a corner that an index uses is taken, as its centre may lie off the surface and a
  // position may belong to no triangle.
  if (inner.Kind != Solid::Form::Mesh) return outer.Encloses(inner.WorldBounds().Center);
  const CollisionMesh& mesh = *inner.Triangles;
  return !mesh.Indices().empty() &&
         outer.Encloses(inner.Place.MultiplyPoint(mesh.Positions()[mesh.Indices()[0]]));
}

}  // namespace

Solid Solid::Round(Vector3 from, Vector3 to, float radius) {
  return {.Kind = Form::Round, .A = from, .B = to, .Radius = std::abs(radius)};
}

// The cube from -1 to 1 on each axis, as the place puts it into the world; the columns are thus
// half edges.
Solid Solid::Box(const Matrix4& place) {
  return {.Kind = Form::Box, .Place = place};
}

Solid Solid::Triangle(Vector3 a, Vector3 b, Vector3 c) {
  return {.Kind = Form::Triangle, .A = a, .B = b, .C = c};
}

Solid Solid::Mesh(const CollisionMesh* mesh, const Matrix4& place, bool isFilled) {
  // Without this, later calls would follow a null pointer or invert a matrix that has no inverse.
  const bool isThere = mesh && place.Determinant3() != 0;
  return {.Kind = isThere ? Form::Mesh : Form::None,
          .Place = place,
          .Triangles = mesh,
          .IsFilled = isFilled};
}

Bounds Solid::WorldBounds() const {
  switch (Kind) {
    case Form::Round:
      // A capsule from (0, 0, 0) to (0, 2, 0) with radius 0.5 has its centre at (0, 1, 0) and
      // extents of (0.5, 1.5, 0.5).
      return {(A + B) / 2, (B - A).Abs() / 2 + Vector3::One() * Radius};
    case Form::Box:
      return Bounds{{}, Vector3::One()}.Transformed(Place);
    case Form::Triangle:
      return Bounds::Around(std::array{A, B, C});
    case Form::Mesh:
      return Triangles->LocalBounds().Transformed(Place);
    default:
      return {Place.Position(), {}};
  }
}

Solid Solid::Moved(Vector3 offset) const {
  Solid moved = *this;
  for (Vector3* point : {&moved.A, &moved.B, &moved.C}) *point += offset;
  moved.Place.SetColumn(3, Vector4::From(Place.Position() + offset, 1));
  return moved;
}

void Solid::VisitConvexParts(const Bounds& near,
                             const std::function<void(const Solid&)>& visit) const {
  if (Kind == Form::None || !near.Intersects(WorldBounds())) return;
  if (Kind != Form::Mesh) return visit(*this);
  // Turning the box into the mesh's space makes it larger, and the search itself is generous, so
  // each triangle is checked once more in the world.
  Triangles->VisitNear(near.Transformed(Place.Inverse()), [&](const auto& corners) {
    const Solid triangle = InWorld(corners, Place);
    if (near.Intersects(triangle.WorldBounds())) visit(triangle);
  });
}

// From the inside, the first face that a ray meets is seen from behind.
bool Solid::Encloses(Vector3 point) const {
  if (Kind != Form::Mesh || !WorldBounds().Contains(point)) return false;
  const auto isBehindFace = [&](Vector3 direction) {
    const Ray ray(point, direction);
    const float far = std::numeric_limits<float>::max();
    // The nearest surface is seen from behind if leaving out back faces finds nothing or only
    // something farther away.
    const auto any = Raycast(ray, far, true), front = Raycast(ray, far, false);
    return any && (!front || front->Distance > any->Distance);
  };
  constexpr Vector3 Askew{0.31f, 0.9f, 0.17f};
  // Both ways must agree: behind a single open sheet one ray meets its back, but the opposite one
  // meets nothing, so the point is outside.
  return isBehindFace(Askew) && isBehindFace(-Askew);
}

Vector3 Solid::ClosestPoint(Vector3 point) const {
  if (IsFilled && Encloses(point)) return point;
  const Solid dot = Round(point, point, 0);
  // Starts with the point itself, which is what a solid without parts returns.
  Contact nearest{std::numeric_limits<float>::max(), point};
  const Bounds bounds = WorldBounds();
  VisitConvexParts({bounds.Center, bounds.Extents + Vector3::One()}, [&](const Solid& part) {
    // A part whose bounds are already farther than the best contact cannot win, which spares the
    // exact test.
    if (Vector3::Distance(part.WorldBounds().ClosestPoint(point), point) > nearest.Distance) return;
    const Contact contact = dot.ContactWith(part);
    if (contact.Distance < nearest.Distance) nearest = contact;
  });
  return nearest.Distance <= 0 ? point : nearest.Point;
}

std::optional<Contact> Solid::Raycast(const Ray& ray, float distance, bool hitsBackfaces) const {
  switch (Kind) {
    case Form::Round:
      return RaycastRound(*this, ray, distance);
    case Form::Box:
      return RaycastBox(Place, ray, distance);
    case Form::Triangle:
      return RaycastTriangle(*this, ray, distance, hitsBackfaces);
    case Form::Mesh:
      return RaycastMesh(*this, ray, distance, hitsBackfaces);
    default:
      return std::nullopt;
  }
}

bool Solid::Overlaps(const Solid& other) const {
  bool overlaps = false;
  VisitConvexParts(other.WorldBounds(), [&](const Solid& own) {
    // A visit cannot be stopped early, so the remaining parts are passed over once the answer is
    // known.
    if (overlaps) return;
    other.VisitConvexParts(own.WorldBounds(), [&](const Solid& theirs) {
      overlaps = overlaps || own.OverlapsConvex(theirs);
    });
  });
  // Something wholly inside a filled mesh crosses none of its triangles, so enclosure is asked
  // separately, both ways round.
  return overlaps || Holds(*this, other) || Holds(other, *this);
}

// Both shapes must be convex, so a mesh has to be taken apart first. The gap is kept free: heading
// straight at something 2 away with a gap of 0.1, it stops at 1.9.
std::optional<Contact> Solid::Sweep(Vector3 direction, float distance, const Solid& other,
                                    float gap) const {
  return Advance(direction, distance, gap,
                 [&](float along) { return Moved(direction * along).ContactWith(other); });
}

}  // namespace Zorvan
