/*
 * Registers the Expo's five component types with the engine, each under a name.
 */
#include "app/events/expo/ExpoFeature.h"

#include "app/events/expo/DivisionFendra.h"
#include "app/events/expo/ExhibitionManager.h"
#include "app/events/expo/ExpoWarpGateController.h"
#include "app/events/expo/NavMeshObstacleCollider.h"
#include "app/events/expo/NpcFigure.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddExpoFeature() {
  // The string doesn't follow the type: renaming a class leaves it as it is, and whatever finds
  // the kind by name relies on it.
  ComponentKinds::Add<ExpoWarpGateController>("ExpoWarpGateController");
  ComponentKinds::Add<ExhibitionManager>("ExhibitionManager");
  ComponentKinds::Add<DivisionFendra>("DivisionFendra");
  ComponentKinds::Add<NavMeshObstacleCollider>("NavMeshObstacleCollider");
  ComponentKinds::Add<NpcFigure>("NpcFigure");
}

}  // namespace Zorvan
