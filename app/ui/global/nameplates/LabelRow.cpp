#include "app/ui/global/nameplates/LabelRow.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"
#include "engine/graphics/Rect.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

namespace {

// All in heights of the label. Farther up it would no longer belong to anybody. Who has found no
// room needs a little more than who keeps it, or labels in a crowd would come and go.
constexpr float MostRise = 6, MostRiseAtFirst = 4, Gap = 0.08f;
// Heads sway: who has made room keeps it until there is so much to spare.
constexpr float Spare = 0.4f;
constexpr float GlideSeconds = 0.12f;

// Metres. Her own label stands on it.
constexpr Vector2 Face{0.4f, 0.45f};
constexpr float AboveFace = 0.02f;

// As seen a metre ahead of the camera.
const AppStatic<std::vector<Rect>> takenPlaces, seenScreens;
const AppStatic<std::vector<Ref<Renderer>>> screens;

// None behind the eye: another camera may see the box.
std::optional<Rect> SeenFrom(const SceneObject& eye, const Bounds& box) {
  std::array<Vector3, 8> corners;
  for (int i = 0; i < 8; ++i) {
    const Vector3 way{i & 1 ? 1.f : -1.f, i & 2 ? 1.f : -1.f, i & 4 ? 1.f : -1.f};
    corners[i] = eye.InverseTransformPoint(box.Center + Vector3::Scale(box.Extents, way));
  }
  constexpr float JustAhead = 0.1f;
  Vector2 min{INFINITY, INFINITY}, max = min * -1;
  for (const Vector3& from : corners) {
    if (from.Z < JustAhead) continue;
    for (const Vector3& to : corners) {
      // What passes the eye is seen up to there.
      const float part = to.Z < JustAhead ? (from.Z - JustAhead) / (from.Z - to.Z) : 1;
      const Vector3 end = Vector3::Lerp(from, to, part);
      const Vector2 point = Vector2{end.X, end.Y} / end.Z;
      min = {std::min(min.X, point.X), std::min(min.Y, point.Y)};
      max = {std::max(max.X, point.X), std::max(max.Y, point.Y)};
    }
  }
  return min.X <= max.X ? std::optional(Rect::FromMinMax(min, max)) : std::nullopt;
}

}  // namespace

void LabelRow::KeepClear(Renderer& screen) {
  screens->push_back(&screen);
}

void LabelRow::LookForScreens(const Camera& camera) {
  std::erase_if(*screens, [](const Ref<Renderer>& screen) { return !screen; });
  seenScreens->clear();
  for (const Ref<Renderer>& screen : *screens) {
    if (!screen->IsActiveAndEnabled() || !screen->IsVisible()) continue;
    if (const auto seen = SeenFrom(*camera.Owner(), screen->WorldBounds()))
      seenScreens->push_back(*seen);
  }
}

void LabelRow::KeepFaceClear(const Camera& camera, Vector3 foot) {
  const Vector3 seen = camera.Owner()->InverseTransformPoint(foot);
  if (seen.Z <= 0) return;
  takenPlaces->push_back(
      Rect::FromMinMax(Vector2{seen.X - Face.X / 2, seen.Y - AboveFace - Face.Y} / seen.Z,
                       Vector2{seen.X + Face.X / 2, seen.Y - AboveFace} / seen.Z));
}

void LabelRow::ClearAll() {
  takenPlaces->clear();
}

std::optional<Vector3> LabelRow::Find(const Camera& camera, Vector3 foot, Vector2 size) {
  const SceneObject& eye = *camera.Owner();
  const Vector3 seen = eye.InverseTransformPoint(foot);
  if (seen.Z <= 0) return foot;
  const Vector2 seenSize = size / seen.Z;
  const float spare = _rise.value_or(0) > Gap * seenSize.Y ? Spare * seenSize.Y : 0;
  const float width = seenSize.X + 2 * spare;
  const Rect wanted{seen.X / seen.Z - width / 2, seen.Y / seen.Z, width, seenSize.Y * (1 + Gap)};

  Rect place = wanted;
  const auto covered = [&] {
    return std::ranges::find_if(*takenPlaces, [&](const Rect& one) { return place.Overlaps(one); });
  };
  for (auto other = covered(); other != takenPlaces->end(); other = covered())
    place.Y = other->MaxY();
  const float rise = place.Y - wanted.Y;
  const Rect core = place.Grown(_rise ? -Spare * seenSize.Y : 0);
  const bool isInTheWay =
      !MayCoverScreens &&
      std::ranges::any_of(*seenScreens, [&](const Rect& screen) { return core.Overlaps(screen); });
  if (isInTheWay || rise > (_rise ? MostRise : MostRiseAtFirst) * seenSize.Y) {
    _rise.reset();
    return std::nullopt;
  }
  takenPlaces->push_back(place);

  const float share = 1 - std::exp(-App::Current().Time().Delta() / GlideSeconds);
  _rise = Math::Lerp(_rise.value_or(rise), rise, share);
  return foot + eye.Up() * (*_rise * seen.Z);
}

}  // namespace Zorvan
