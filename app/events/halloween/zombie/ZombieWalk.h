#pragma once

#include <optional>
#include <vector>

#include "engine/core/SceneObject.h"

namespace Zorvan {

// How far a zombie has come on its route.
class ZombieWalk {
 public:
  // The route with the waypoint nearest to the place, from that waypoint on. Without any route
  // there is nowhere to go.
  static ZombieWalk SearchNearestRoute(Vector3 place);

  std::optional<Vector3> Destination() const;
  // A way that is no loop is walked back, beginning with the waypoint at which it ended.
  void Next();
  // Where a purified zombie goes: its next waypoint if that is far enough, or any that is near.
  std::optional<Vector3> WayOut(Vector3 place, float minRange) const;

 private:
  std::vector<Ref<SceneObject>> _currentDestinationList;
  std::size_t _targetIndex = 0;
  bool _loopRoute = false;
};

}  // namespace Zorvan
