/*
 * Draws a route as green lines from point to point.
 */
#include "app/world/creatures/ZombieRoute.h"

namespace Zorvan {

void ZombieRoute::DrawGizmos(Gizmos& gizmos) const {
  const std::size_t count = positionList.size();
  // Three points give two lines, and a loop adds the one from the last back to the first. Adding
  // on the left instead of subtracting from count keeps an empty list from wrapping round.
  for (std::size_t i = 0; i + (IsLoop ? 0 : 1) < count; ++i) {
    const SceneObject* from = positionList[i].Get();
    const SceneObject* to = positionList[(i + 1) % count].Get();
    if (from && to) gizmos.Line(from->Position(), to->Position(), {0, 1, 0});
  }
}

}  // namespace Zorvan
