#include "engine/physics/CharacterController.h"

#include <algorithm>

#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Math.h"
#include "engine/physics/PhysicsWorld.h"

namespace Zorvan {

namespace {

// The gap that it keeps to everything, so that sliding along a surface is no hit.
constexpr float Skin = 0.002f;
constexpr float LongestStride = 0.15f;
constexpr int MostStrides = 200;
constexpr int MostSlides = 4;
constexpr float FastestFall = 50;

// A capsule on its way among the convex parts around it.
class Walker {
 public:
  Walker(const CharacterController& body, Vector3 way)
      : _capsule(body.GetSolid()),
        _step(body.StepOffset),
        _flatEnough(std::cos(body.SlopeLimit * Math::ToRadians) - 0.001f) {
    Bounds near = _capsule.WorldBounds();
    near.Extents += way.Abs() + Vector3{0.1f, 0.1f + _step + way.WithY(0).Length(), 0.1f};
    PhysicsWorld::Current().Visit(
        body.CollisionMask, QueryTriggers::Ignore, [&](Collider& other, const Solid& solid) {
          if (!near.Intersects(solid.WorldBounds())) return;
          if (other.Owner() == body.Owner() || other.Owner()->IsBelow(body.Owner())) return;
          solid.VisitConvexParts(near, [&](const Solid& part) {
            _parts.push_back(part);
            _bounds.push_back(part.WorldBounds());
          });
        });
  }

  // It may have been put anywhere, and things may have moved into it.
  void GetClear() {
    for (int round = 0; round < MostSlides; ++round) {
      const Solid capsule = _capsule.Moved(Moved);
      const Bounds bounds = capsule.WorldBounds();
      Contact deepest;
      for (std::size_t i = 0; i < _parts.size(); ++i) {
        if (!bounds.Intersects(_bounds[i])) continue;
        const Contact contact = capsule.ContactWith(_parts[i]);
        if (contact.Distance < deepest.Distance) deepest = contact;
      }
      if (deepest.Distance >= 0) return;
      Moved += deepest.Normal * (Skin - deepest.Distance);
    }
  }

  // Lifted by a step, forward, and down again. False when there is no ground to come down on.
  bool Stride(Vector3 way) {
    const Vector3 start = Moved;
    const float feet = _capsule.A.Y + Moved.Y - _capsule.Radius;
    Go(Vector3::Up() * _step);
    Slide(way);
    const auto ground = Go(Vector3::Down() * (Moved.Y - start.Y + _step));
    // The round foot would roll over an edge that is higher than a step.
    const float highest = feet + _step + 0.01f;
    if (ground && IsFooting(*ground) && (ground->Point.Y <= highest || IsSlope(*ground)))
      return true;
    Moved = start;
    Slide(way, false);
    const Vector3 level = Moved;
    if (const auto below = Go(Vector3::Down() * _step); below && IsFooting(*below)) return true;
    Moved = level;
    return false;
  }

  void Slide(Vector3 way, bool climbs = true) {
    const Vector3 wanted = way;
    for (int slide = 0; slide < MostSlides; ++slide) {
      const Vector3 from = Moved;
      const auto hit = Go(way);
      if (!hit) return;
      way -= Moved - from;
      if (hit->Normal.Y >= _flatEnough && (climbs || IsSlope(*hit))) {
        way.Y = 0.0005f - Vector3::Dot(way.WithY(0), hit->Normal) / std::max(hit->Normal.Y, 0.1f);
      } else {
        // What is too steep stands like a wall.
        const Vector3 wall = hit->Normal.WithY(0).Normalized();
        way = Vector3::ProjectOnPlane(way.WithY(0), wall) + wall * 0.00005f;
      }
      // In a corner it would tremble between the two walls.
      if (Vector3::Dot(way, wanted) <= 0) return;
    }
  }

  // True when it lands; what is too steep it slides down.
  bool Fall(float depth) {
    Vector3 way = Vector3::Down() * depth;
    for (int slide = 0; slide < MostSlides; ++slide) {
      const Vector3 from = Moved;
      const auto hit = Go(way);
      if (!hit) return false;
      if (IsFooting(*hit)) return true;
      way = Vector3::ProjectOnPlane(way - (Moved - from), hit->Normal) + hit->Normal * 0.00005f;
    }
    // Wedged between steep faces, which carry it.
    return true;
  }

  // Straight on, as far as it gets.
  std::optional<Contact> Go(Vector3 way) {
    float length = way.Length();
    if (length < 0.00001f) return std::nullopt;
    const Vector3 direction = way / length;
    const Solid capsule = _capsule.Moved(Moved);
    Bounds swept = capsule.WorldBounds();
    swept = {swept.Center + way / 2, swept.Extents + way.Abs() / 2 + Vector3::One() * Skin};
    std::optional<Contact> first;
    for (std::size_t i = 0; i < _parts.size(); ++i) {
      if (!swept.Intersects(_bounds[i])) continue;
      const auto hit = capsule.Sweep(direction, length, _parts[i], Skin);
      if (hit && (!first || hit->Distance < length)) length = (first = hit)->Distance;
    }
    Moved += direction * length;
    return first;
  }

  Vector3 Moved;

 private:
  // The surface just beyond the point of contact.
  std::optional<Contact> SurfaceAt(const Contact& contact) const {
    const Ray down(
        contact.Point - contact.Normal.WithY(0).Normalized() * 0.01f + Vector3{0, 0.03f, 0},
        Vector3::Down());
    std::optional<Contact> top;
    for (const Solid& part : _parts) {
      if (const auto hit = part.Raycast(down, top ? top->Distance : 0.06f, true)) top = hit;
    }
    return top;
  }

  // A face that is flat enough, and not just an edge that the foot meets at such an angle.
  bool IsSlope(const Contact& contact) const {
    const auto surface = SurfaceAt(contact);
    return surface && Vector3::Dot(surface->Normal, contact.Normal) > 0.999f;
  }

  // The edge of a stair meets the round foot steeply, and yet carries it.
  bool IsFooting(const Contact& contact) const {
    if (contact.Normal.Y >= _flatEnough) return true;
    const auto surface = contact.Normal.Y > 0.01f ? SurfaceAt(contact) : std::nullopt;
    return surface && surface->Normal.Y >= _flatEnough;
  }

  Solid _capsule;
  float _step;
  float _flatEnough;
  std::vector<Solid> _parts;
  std::vector<Bounds> _bounds;
};

}  // namespace

Solid CharacterController::GetSolid() const {
  // Upright, however its object is turned.
  const Solid capsule = CapsuleCollider::GetSolid();
  const Vector3 center = (capsule.A + capsule.B) / 2;
  const Vector3 up = Vector3::Up() * Vector3::Distance(center, capsule.B);
  return Solid::Round(center - up, center + up, capsule.Radius);
}

void CharacterController::Move(Vector3 offset) {
  if (!IsActiveAndEnabled() || !offset.IsFinite()) return;
  Walker walker(*this, offset);
  walker.GetClear();
  const Vector3 level = offset.WithY(0);
  const float strides = std::min<float>(std::ceil(level.Length() / LongestStride), MostStrides);
  bool stands = _isGrounded && offset.Y <= 0;
  if (offset.Y > 0) walker.Go(Vector3::Up() * offset.Y);
  for (float stride = 0; stride < strides; ++stride) {
    if (stands) {
      stands = walker.Stride(level / strides);
    } else {
      walker.Slide(level / strides);
    }
  }
  const bool hasLanded = stands && strides > 0;
  _isGrounded = hasLanded || (offset.Y <= 0 && walker.Fall(std::max(-offset.Y, Skin)));

  const float seconds = App::Current().Time().Delta();
  _velocity = seconds > 0 ? walker.Moved / seconds : Vector3{};
  Owner()->SetPosition(Owner()->Position() + walker.Moved);
}

bool CharacterController::SimpleMove(Vector3 velocity) {
  if (!IsActiveAndEnabled()) return false;
  const float seconds = App::Current().Time().Delta();
  const float before = _isGrounded ? 0 : _fallSpeed;
  _fallSpeed = std::min(before + Gravity * seconds, FastestFall);
  Move(velocity.WithY(-(before + _fallSpeed) / 2) * seconds);
  return _isGrounded;
}

}  // namespace Zorvan
