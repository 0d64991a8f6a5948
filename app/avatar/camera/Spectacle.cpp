#include "app/avatar/camera/Spectacle.h"

#include <cmath>

#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/math/Math.h"

namespace Zorvan {

namespace {

// Who sits closer has turned away from the audience, or belongs to the show.
constexpr float Nearest = 2, Farthest = 25;
// A sofa at the wall looks across the room.
constexpr float MostDegreesAside = 75;

}  // namespace

std::optional<Vector3> Spectacle::SeenFrom(const SceneObject& guest) {
  const float leastAhead = std::cos(MostDegreesAside * Math::ToRadians);
  std::optional<Vector3> closest;
  for (const Spectacle* one : App::Current().Scenes().FindAll<Spectacle>()) {
    const Vector3 way = (one->Owner()->Position() - guest.Position()).WithY(0);
    const float distance = way.Length();
    if (distance < Nearest || distance > (closest ? closest->Length() : Farthest)) continue;
    if (Vector3::Dot(way, guest.Forward()) > leastAhead * distance) closest = way;
  }
  return closest ? std::optional(closest->Normalized()) : std::nullopt;
}

}  // namespace Zorvan
