/*
 * Keeps the list that All hands out: an obstacle enters it in OnEnabled and leaves it in
 * OnDisabled.
 */
#include "engine/navigation/NavMeshObstacle.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<std::vector<NavMeshObstacle*>> Obstacles;

}  // namespace

const std::vector<NavMeshObstacle*>& NavMeshObstacle::All() {
  return *Obstacles;
}

void NavMeshObstacle::OnEnabled() {
  Obstacles->push_back(this);
}

void NavMeshObstacle::OnDisabled() {
  std::erase(*Obstacles, this);
}

}  // namespace Zorvan
