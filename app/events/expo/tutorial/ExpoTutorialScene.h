#pragma once

#include <memory>

#include "app/events/expo/ExpoTutorialSceneParams.h"
#include "app/events/expo/tutorial/ExpoTutorialCameraController.h"
#include "app/events/expo/tutorial/ExpoTutorialMainView.h"
#include "app/events/expo/tutorial/ExpoTutorialManager.h"
#include "app/events/expo/tutorial/ExpoTutorialMovieController.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

class RoomCharacter;
class RoomCharacterNameplateSource;

// The guided tour of the Expo, which the visitor has for themselves. It goes on where they left it,
// and ends at the Expo; whatever goes wrong leads home.
class ExpoTutorialScene : public MasterAreaControlSceneBase {
 public:
  using SceneParams = ExpoTutorialSceneParams;

  ExpoTutorialScene();
  ~ExpoTutorialScene() override;

  Ref<ExpoTutorialCameraController> TutorialCameraController;
  Ref<ExpoTutorialMovieController> TutorialMovieController;
  Ref<ExpoTutorialMainView> MainView;
  // By somebody who has finished it before; nothing is kept.
  bool IsReplay = false;

  // Of the shared controls; none at first.
  void ShowControls(ControlType controls);
  void ShowOnScreenControls();

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  void StartScene() override;
  void OnFormatted() override;
  std::optional<GlobalUISetting> GetGlobalUISetting() override { return CreateGlobalUISetting(); }
  DeeplinkNavigationAllowable RequestChangeSceneByDeeplink() override {
    return DeeplinkNavigationAllowable::Reject;
  }

 protected:
  // Also for what asks later, such as a camera that closes.
  GlobalUISetting CreateGlobalUISetting() override { return _globalUISetting; }

 private:
  struct Progress {
    // None for those who begin.
    std::optional<std::int32_t> TextId;
    TransformPoint Place;
  };
  static Task<Progress> GetProgressAsync(const SceneParams& params, CancelToken token);
  Task<> PlaceDoctorAsync(CancelToken token);
  Task<> CreateCharacterAsync(TransformPoint spawnPoint, CancelToken token);
  Task<> PlayTutorialSequenceAsync(CancelToken token);
  Task<bool> PlayPhasesAsync(CancelToken token);
  void GoToExit();
  static void GoHome();

  GlobalUISetting _globalUISetting;
  std::unique_ptr<ExpoTutorialManager> _expoTutorialManager;
  std::unique_ptr<RoomCharacterNameplateSource> _roomCharacterNameplateSource;
  // Ends as soon as the visitor leaves, before the screens close.
  CancelSource _visit;
};

}  // namespace Zorvan
