#include "app/ui/global/nameplates/LabelRow.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <iterator>
#include <utility>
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
// Of the way from the middle to the edge, since balloons aside are seen a little askew.
constexpr float Window = 0.95f;
// In widths: so far aside the tail of a balloon still reaches its speaker.
constexpr std::array Sides{0.f, -0.2f, 0.2f, -0.4f, 0.4f};

// Metres. Her own label stands on it.
constexpr Vector2 Face{0.4f, 0.45f};
constexpr float AboveFace = 0.02f;

// As seen a metre ahead of the camera.
const AppStatic<std::vector<Rect>> takenPlaces, seenScreens, seenFaces, placesOfTalk;

struct WatchedScreen {
  Ref<Renderer> Picture;
  std::function<bool()> IsInView;
};
const AppStatic<std::vector<WatchedScreen>> screens;

// Of the picture, a metre ahead.
float HalfHeightAhead(const Camera& camera) {
  return std::tan(camera.FieldOfView / 2 * Math::ToRadians);
}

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

Rect Above(const std::vector<Rect>& others, Rect place) {
  const auto covered = [&] {
    return std::ranges::find_if(others, [&](const Rect& one) { return place.Overlaps(one); });
  };
  for (auto other = covered(); other != others.end(); other = covered()) place.Y = other->MaxY();
  return place;
}

}  // namespace

void LabelRow::KeepClear(Renderer& screen, std::function<bool()> isInView) {
  screens->push_back({&screen, std::move(isInView)});
}

void LabelRow::LookForScreens(const Camera& camera) {
  std::erase_if(*screens, [](const WatchedScreen& screen) { return !screen.Picture; });
  seenScreens->clear();
  for (const auto& [picture, isInView] : *screens) {
    if (!picture->IsActiveAndEnabled() || !picture->IsVisible() || (isInView && !isInView()))
      continue;
    if (const auto seen = SeenFrom(*camera.Owner(), picture->WorldBounds()))
      seenScreens->push_back(*seen);
  }
}

void LabelRow::KeepFaceClear(const Camera& camera, Vector3 foot, bool alsoOfNames) {
  const Vector3 seen = camera.Owner()->InverseTransformPoint(foot);
  if (seen.Z <= 0) return;
  const float top = seen.Y - AboveFace;
  const Rect face = Rect::FromMinMax(Vector2{seen.X - Face.X / 2, top - Face.Y} / seen.Z,
                                     Vector2{seen.X + Face.X / 2, top} / seen.Z);
  seenFaces->push_back(face);
  if (alsoOfNames) takenPlaces->push_back(face);
}

float LabelRow::WayIntoWindow(const Camera& camera, Vector3 head, float width) {
  const Vector3 seen = camera.Owner()->InverseTransformPoint(head);
  const float edge = Window * HalfHeightAhead(camera) * camera.Aspect() * seen.Z;
  const float beyond = std::abs(seen.X) + width / 2 - edge;
  const float most = seen.Z > 0 ? std::min(std::abs(seen.X), width / 2) : 0;
  return -std::copysign(std::clamp(beyond, 0.f, most), seen.X);
}

void LabelRow::ClearAll() {
  takenPlaces->clear();
  seenFaces->clear();
  placesOfTalk->clear();
}

std::optional<Vector3> LabelRow::Find(const Camera& camera, Vector3 foot, Vector2 size) {
  const SceneObject& eye = *camera.Owner();
  const Vector3 seen = eye.InverseTransformPoint(foot);
  if (seen.Z <= 0) return foot;
  const Vector2 seenSize = size / seen.Z;
  const float spare = _way.value_or(Vector2()).Y > Gap * seenSize.Y ? Spare * seenSize.Y : 0;
  const float width = seenSize.X + 2 * spare;
  const Rect wanted{seen.X / seen.Z - width / 2, seen.Y / seen.Z, width, seenSize.Y * (1 + Gap)};

  const Rect place = Above(*takenPlaces, wanted);
  const float rise = place.Y - wanted.Y;
  const Rect core = place.Grown(_way ? -Spare * seenSize.Y : 0);
  const bool isInTheWay =
      std::ranges::any_of(*seenScreens, [&](const Rect& screen) { return core.Overlaps(screen); });
  if (isInTheWay || rise > (_way ? MostRise : MostRiseAtFirst) * seenSize.Y) {
    _way.reset();
    return std::nullopt;
  }
  takenPlaces->push_back(place);

  return MoveTo(camera, foot, {0, rise});
}

std::optional<Vector3> LabelRow::FindForTalk(const Camera& camera, Vector3 foot, Vector2 size) {
  return FindBeside(camera, foot, size, false);
}

std::optional<Vector3> LabelRow::FindForInvitation(const Camera& camera, Vector3 foot,
                                                   Vector2 size) {
  return FindBeside(camera, foot, size, true);
}

std::optional<Vector3> LabelRow::FindBeside(const Camera& camera, Vector3 foot, Vector2 size,
                                            bool isLasting) {
  const Vector3 seen = camera.Owner()->InverseTransformPoint(foot);
  if (seen.Z <= 0) return foot;
  const Vector2 speaker = Vector2{seen.X, seen.Y} / seen.Z, seenSize = size / seen.Z;
  const float top = Window * HalfHeightAhead(camera);
  const float highest = isLasting ? std::max(top, speaker.Y + seenSize.Y) : top;
  const Vector2 edge{top * camera.Aspect(), highest};
  if (std::abs(speaker.X) > edge.X + seenSize.X / 2) return foot;

  // Most of a crowd stands farther aside than it may hang.
  const Rect reach{speaker.X - 1.5f * seenSize.X, std::min(speaker.Y, edge.Y - seenSize.Y),
                   3 * seenSize.X, INFINITY};
  const auto add = [&](const std::vector<Rect>& places, std::vector<Rect>& near) {
    std::ranges::copy_if(places, std::back_inserter(near),
                         [&](const Rect& one) { return one.Overlaps(reach); });
  };
  std::vector<Rect> others;
  add(*placesOfTalk, others);
  add(*seenFaces, others);
  std::vector<Rect> all = others;
  add(*takenPlaces, all);
  std::optional<Rect> place = PlaceForTalk(all, speaker, seenSize, edge);
  // From close by there is none above the names, and the newest shows whatever it covers.
  if (!place && !isLasting) place = PlaceForTalk(others, speaker, seenSize, edge);
  if (!place && !isLasting && placesOfTalk->empty())
    place = PlaceForTalk({}, speaker, seenSize, edge);
  if (!place) {
    _way.reset();
    return std::nullopt;
  }
  placesOfTalk->push_back(*place);
  return MoveTo(camera, foot, Vector2{place->Center().X, place->Y} - speaker);
}

std::optional<Rect> LabelRow::PlaceForTalk(const std::vector<Rect>& others, Vector2 speaker,
                                           Vector2 size, Vector2 edge) {
  const float mostAside = std::max(edge.X - size.X / 2, 0.f), mostUp = edge.Y - size.Y;
  const float lowest = std::min(speaker.Y, mostUp);
  std::optional<Rect> best;
  float leastWay = INFINITY, chosen = 0;
  for (const float side : Sides) {
    const float x = std::clamp(speaker.X + side * size.X, -mostAside, mostAside);
    const Rect place = Above(others, {x - size.X / 2, lowest, size.X, size.Y * (1 + Gap)});
    // The others sway: it neither comes and goes nor changes sides for little.
    const float needed = _way || place.Y == lowest ? 0 : Spare * size.Y;
    const float way = place.Y + (std::abs(side) + (side == _side ? 0 : Spare)) * size.Y;
    if (place.Y + needed > mostUp || way >= leastWay) continue;
    best = place;
    leastWay = way;
    chosen = side;
  }
  if (best) _side = chosen;
  return best;
}

Vector3 LabelRow::MoveTo(const Camera& camera, Vector3 foot, Vector2 way) {
  const SceneObject& eye = *camera.Owner();
  const float distance = eye.InverseTransformPoint(foot).Z;
  const float share = 1 - std::exp(-App::Current().Time().Delta() / GlideSeconds);
  _way = Vector2::Lerp(_way.value_or(way), way, share);
  return foot + eye.Right() * (_way->X * distance) + eye.Up() * (_way->Y * distance);
}

}  // namespace Zorvan
