#include "app/ui/global/nameplates/LabelRow.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"
#include "engine/graphics/Rect.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

// All in heights of the label. Farther up it would no longer belong to anybody. Who has found no
// room needs a little more than who keeps it, or labels in a crowd would come and go.
constexpr float MostRise = 6, MostRiseAtFirst = 4, Gap = 0.08f;
// Heads sway: who has made room keeps it until there is so much to spare.
constexpr float Spare = 0.4f;
constexpr float GlideSeconds = 0.12f;

// As seen a metre ahead of the camera.
const AppStatic<std::vector<Rect>> takenPlaces;

}  // namespace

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
  if (rise > (_rise ? MostRise : MostRiseAtFirst) * seenSize.Y) {
    _rise.reset();
    return std::nullopt;
  }
  takenPlaces->push_back(place);

  const float share = 1 - std::exp(-App::Current().Time().Delta() / GlideSeconds);
  _rise = Math::Lerp(_rise.value_or(rise), rise, share);
  return foot + eye.Up() * (*_rise * seen.Z);
}

}  // namespace Zorvan
