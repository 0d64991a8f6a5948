#pragma once

#include "app/api/facade/ZorvanServiceSettings.h"

namespace Zorvan {

class MainSystem;

// The running app, put together: its managers, the client of the web API and its scenes. The
// window, the tour and the tests all start it here.
class ZorvanApp {
 public:
  // In the current app, which has its platform already. Opens the splash scene.
  static void Start(ZorvanServiceSettings settings);

 private:
  static void ConnectClient();
  static void AddManagers(MainSystem& mainSystem);
  static void AddNetworkClient(MainSystem& mainSystem);
  static void AddSceneTransition(MainSystem& mainSystem);
  static void RegisterScenes();
};

}  // namespace Zorvan
