/*
 * Measures how far two convex solids are apart or overlap, using Bullet's GJK and EPA. Each query
 * wraps both solids in cores that leave out the radius, and asks for the distance between the
 * cores first. While these are apart, the radii are simply subtracted. Where cores meet, a round
 * solid in a triangle follows a plain rule, and EPA searches the way out for the rest.
 */
#include "engine/physics/Bullet.h"
#include "engine/physics/Solid.h"
// Only after the choice of precision.
#include <BulletCollision/CollisionShapes/btConvexInternalShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

namespace Zorvan {

namespace {

// What overlaps by less than this only touches.
constexpr double Slack = 0.0002;

// A solid without its radius, which is the margin.
class Core final : public btConvexInternalShape {
 public:
  // Shrinking shortens a box's half axes only: one of 0.5 shrunk by 0.0002 becomes 0.4998. An axis
  // no longer than that keeps its length, or it would vanish or turn around.
  explicit Core(const Solid& solid, double shrunk = 0) : _kind(solid.Kind) {
    m_shapeType = CUSTOM_CONVEX_SHAPE_TYPE;
    m_collisionMargin = solid.Radius;
    _center = ToBullet(solid.Place.Position());
    // A round solid has two points; the second is repeated to fill the third place.
    const Vector3 corners[] = {solid.A, solid.B, _kind == Solid::Form::Round ? solid.B : solid.C};
    for (int i = 0; i < 3; ++i) {
      _points[i] = ToBullet(_kind == Solid::Form::Box ? solid.Place.Column(i).Xyz() : corners[i]);
      if (_kind != Solid::Form::Box || shrunk == 0) continue;
      const double length = _points[i].length();
      if (length > shrunk) _points[i] *= 1 - shrunk / length;
    }
  }

  btVector3 localGetSupportingVertexWithoutMargin(const btVector3& way) const override {
    if (_kind != Solid::Form::Box) {
      return _points[way.dot3(_points[0], _points[1], _points[2]).maxAxis()];
    }
    btVector3 corner = _center;
    for (const btVector3& axis : _points) corner += way.dot(axis) < 0 ? -axis : axis;
    return corner;
  }
  void batchedUnitVectorGetSupportingVertexWithoutMargin(const btVector3* ways, btVector3* corners,
                                                         int count) const override {
    for (int i = 0; i < count; ++i) corners[i] = localGetSupportingVertexWithoutMargin(ways[i]);
  }
  void calculateLocalInertia(btScalar, btVector3& inertia) const override { inertia.setZero(); }
  const char* getName() const override { return "Core"; }

 private:
  Solid::Form _kind;
  btVector3 _center;
  // Corners, or a box's half axes.
  btVector3 _points[3];
};

using Results = btGjkEpaSolver2::sResults;
// Cores hold world positions already, so neither is moved.
const btTransform InPlace(btMatrix3x3(1, 0, 0, 0, 1, 0, 0, 0, 1), btVector3(0, 0, 0));

// The lower limit keeps ContactWith from dividing by a distance near zero.
bool AreApart(const Core& a, const Core& b, Results& results) {
  return btGjkEpaSolver2::Distance(&a, InPlace, &b, InPlace, {0, 1, 0}, results) &&
         results.distance > 1e-7;
}

}  // namespace

Contact Solid::ContactWith(const Solid& other) const {
  const Core own(*this), theirs(other);
  Results results;
  if (AreApart(own, theirs, results)) {
    const btVector3 normal = (results.witnesses[0] - results.witnesses[1]) / results.distance;
    // Two spheres of radius 0.5 whose centres are 0.8 apart give -0.2 here, without EPA.
    return {static_cast<float>(results.distance - Radius - other.Radius),
            FromBullet(results.witnesses[1] + normal * other.Radius), FromBullet(normal)};
  }
  if (Kind == Form::Round && other.Kind == Form::Triangle) {
    // The shortest way out might lead past an edge, into the next triangle of the same floor.
    const Vector3 face = Vector3::Cross(other.B - other.A, other.C - other.A);
    const Vector3 normal = face == Vector3{} ? Vector3::Up() : face / face.Length();
    const Vector3 deepest = Vector3::Dot(A - B, normal) < 0 ? A : B;
    // An end 0.1 under the face with a radius of 0.4 gives a height of -0.1 and a distance of
    // -0.5.
    const float height = Vector3::Dot(deepest - other.A, normal);
    return {height - Radius, deepest - normal * height, normal};
  }
  // Unlike Distance, this counts the margins, so no radius is subtracted below.
  if (!btGjkEpaSolver2::Penetration(&own, InPlace, &theirs, InPlace, {0, 1, 0}, results)) {
    return {0, WorldBounds().Center};
  }
  return {static_cast<float>(results.distance), FromBullet(results.witnesses[1]),
          FromBullet(results.normal)};
}

// Spheres of radius 0.5 with centres 0.9999 apart don't overlap, as the limit is 0.9998. Without
// radii the limit is negative, and the cores alone decide.
bool Solid::OverlapsConvex(const Solid& other) const {
  Results results;
  return !AreApart(Core(*this, Slack), Core(other, Slack), results) ||
         results.distance < Radius + other.Radius - Slack;
}

}  // namespace Zorvan
