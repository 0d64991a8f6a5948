/*
 * Picks a free spawn point by chance and puts an object there. A point is free when it is in the
 * base list but not in the current one.
 */
#include "app/events/halloween/level/EventLocalGenerate.h"

#include <algorithm>

#include "engine/math/Random.h"

namespace Zorvan {

Ref<SceneObject> EventLocalGenerate::ReSpawn(SceneObject& object, const Points& basePositionList,
                                             const Points& currentPositionList) {
  const auto has = [](const Points& points, const Ref<SceneObject>& point) {
    return std::ranges::find(points, point) != points.end();
  };
  Points free;
  for (const Ref<SceneObject>& point : basePositionList) {
    // A point listed twice enters once: with A, A, B and none taken, A and B get one entry each.
    if (!has(currentPositionList, point) && !has(free, point)) free.push_back(point);
  }
  if (free.empty()) return nullptr;
  const Ref<SceneObject> chosen = free[Random::Range(0, static_cast<int>(free.size()))];
  PlaceAt(object, *chosen);
  return chosen;
}

void EventLocalGenerate::PlaceAt(SceneObject& object, const SceneObject& point) {
  object.SetLocalPosition(point.LocalPosition());
  object.SetLocalRotation(point.LocalRotation());
}

}  // namespace Zorvan
