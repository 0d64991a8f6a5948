#include "engine/render/BlobShadow.h"

#include "engine/physics/Physics.h"
#include "engine/render/frame/FrameRecorder.h"

namespace Zorvan {

namespace {

// Above paving that is not quite level.
constexpr float Lift = 0.025f;
// The soft edge lies beyond the radius.
constexpr float Softness = 1.2f;
// How far above and below its object the ground may be, which is less than a seat.
constexpr float GroundReach = 0.25f;
constexpr float LeastMove = 0.01f;
constexpr float SteepestGround = 0.6f;

}  // namespace

Bounds BlobShadow::WorldBounds() const {
  const float reach = Radius * Softness * Owner()->LocalToWorld().Column(0).Xyz().Length();
  return {Owner()->Position(), Vector3::One() * reach};
}

std::optional<Plane> BlobShadow::FindGround() const {
  const Ray down(Owner()->Position() + Vector3::Up() * GroundReach, Vector3::Down());
  const auto hit = Physics::Raycast(down, 2 * GroundReach, Layers::AllMask, QueryTriggers::Ignore);
  if (!hit || hit->Normal.Y < SteepestGround) return std::nullopt;
  return Plane::Through(hit->Point + Vector3::Up() * Lift, hit->Normal);
}

void BlobShadow::Record(FrameRecorder& recorder) {
  const auto [place, reach] = WorldBounds();
  if (!place.IsFinite() || !reach.IsFinite()) return;
  if (!_ground || Vector3::Distance(place, _askedAt) > LeastMove) {
    _askedAt = place;
    _ground = FindGround();
  }
  const Plane level = Plane::Through(place + Vector3::Up() * Lift, Vector3::Up());
  recorder.AddBlobShadow(place, reach.X, _ground.value_or(level), Opacity);
}

}  // namespace Zorvan
