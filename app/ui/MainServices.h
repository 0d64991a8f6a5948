#pragma once

namespace Zorvan {

class DialogManager;
class NetworkClient;
class RemoteAssetManager;
class SceneTransitionManager;
class ViewManager;

// Short ways to the app's managers for every view and dialog.
class MainServices {
 protected:
  static RemoteAssetManager& assets();
  static SceneTransitionManager& sceneTransition();
  static ViewManager& viewManager();
  static DialogManager& dialogManager();
  static NetworkClient& networkClient();
};

}  // namespace Zorvan
