#pragma once

#include "app/ui/views/SceneViewBase.h"
#include "app/ui/views/ViewClass.h"
#include "app/user/SystemAuthority.h"
#include "engine/core/Stream.h"
#include "engine/ui/GridLayoutGroup.h"

namespace Zorvan {

class CameraControl;
class CharacterBase;
class ForumCameraController;

// The main view of forums. Only those who look after an event find buttons on it: they can hide the
// whole interface and, where the stage has cameras, film with them.
class ForumMainView : public SceneViewBase, public EmptyTransitionView {
 public:
  Task<> OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) override;
  void Format() override;

 protected:
  void OnEachFrame() override;
  void OnDestroyed() override { Format(); }
  Task<> InitAsync(CancelToken token);

 private:
  void AddHideButton();
  void InitCameraMode();
  void FollowAuthorities();
  void FollowUIVisibility();
  void ShowOwnButtons();
  void RefreshUILayout(bool isCameraMode);
  void ApplyCameraMode(bool isCameraMode);
  void HideUI();
  void ShowUI() { _isUIVisible.Set(true); }
  void OnBackViewFinished();
  void OnSystemCameraButtonClicked();
  Task<> StartOverAsync();

  ObservableValue<bool> _isUIVisible{true};
  ObservableValue<bool> _isCameraMode;
  // None in a forum without stage cameras.
  Ref<ForumCameraController> _stageCameras;
  bool _isAdvancedUser = false;
  // The player's camera has the screen.
  bool _isPhotoCameraOpen = false;
  // They lie among the shared buttons, and outlive the view.
  Ref<CameraControl> _hideUIButton;
  Ref<CameraControl> _cameraModeOnButton;

  ELEMENT(GridLayoutGroup, _cameraModeButtons);
};

}  // namespace Zorvan
