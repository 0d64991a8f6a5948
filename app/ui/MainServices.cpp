/*
 * Fetches a manager from the main system at each call and keeps none. The main system and the
 * manager asked for must exist by then, as a reference can't be empty.
 */
#include "app/ui/MainServices.h"

#include "app/core/MainSystem.h"

namespace Zorvan {

RemoteAssetManager& MainServices::assets() { return *MainSystem::Instance()->RemoteAssets; }
SceneTransitionManager& MainServices::sceneTransition() {
  return *MainSystem::Instance()->SceneTransition;
}
ViewManager& MainServices::viewManager() { return *MainSystem::Instance()->ViewManager; }
DialogManager& MainServices::dialogManager() { return *MainSystem::Instance()->Dialog; }
NetworkClient& MainServices::networkClient() { return *MainSystem::Instance()->NetworkClient; }

}  // namespace Zorvan
