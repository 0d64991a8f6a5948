/*
 * Leads a zombie along a list of waypoints by index. SearchNearestRoute copies the list of the
 * closest route, Destination reads the current waypoint and Next advances. Next may reverse the
 * list, which is why the walk has its own copy and the route stays as it was.
 */
#include "app/events/halloween/zombie/ZombieWalk.h"

#include <algorithm>
#include <limits>

#include "app/world/creatures/ZombieRoute.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

namespace {

constexpr float NearbyRange = 15;

}  // namespace

ZombieWalk ZombieWalk::SearchNearestRoute(Vector3 place) {
  ZombieWalk walk;
  float best = std::numeric_limits<float>::infinity();
  for (const ZombieRoute* route : App::Current().Scenes().FindAll<ZombieRoute>()) {
    for (std::size_t i = 0; i < route->positionList.size(); ++i) {
      const SceneObject* waypoint = route->positionList[i].Get();
      // Empty entries are skipped, and of two equally near waypoints the first one found stays.
      if (!waypoint || Vector3::Distance(place, waypoint->Position()) >= best) continue;
      best = Vector3::Distance(place, waypoint->Position());
      walk._currentDestinationList = route->positionList;
      walk._targetIndex = i;
      walk._loopRoute = route->IsLoop;
    }
  }
  return walk;
}

std::optional<Vector3> ZombieWalk::Destination() const {
  if (_currentDestinationList.empty() || !_currentDestinationList[_targetIndex]) return {};
  return _currentDestinationList[_targetIndex]->Position();
}

void ZombieWalk::Next() {
  if (++_targetIndex < _currentDestinationList.size()) return;
  _targetIndex = 0;
  // After A, B, C the list becomes C, B, A with index 0, so C is the destination once more before
  // B.
  if (!_loopRoute) std::ranges::reverse(_currentDestinationList);
}

std::optional<Vector3> ZombieWalk::WayOut(Vector3 place, float minRange) const {
  const std::optional<Vector3> next = Destination();
  if (next && Vector3::Distance(place, *next) > minRange) return next;
  // The first waypoint in list order within NearbyRange is taken, which need not be the nearest.
  for (const Ref<SceneObject>& waypoint : _currentDestinationList) {
    if (waypoint && Vector3::Distance(place, waypoint->Position()) < NearbyRange)
      return waypoint->Position();
  }
  return {};
}

}  // namespace Zorvan
