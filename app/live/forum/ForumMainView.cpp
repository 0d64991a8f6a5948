/*
 * Gives area managers two extra tools in a forum: hiding the UI and looking through the stage
 * cameras. Two observed values, _isUIVisible and _isCameraMode, hold the state; buttons, back key
 * and rights set them, and their listeners change the screen. Both tools touch global parts such
 * as the shared buttons, the on-screen controls and the player's camera, so these have to be set
 * back when the view starts over or ends. Without stage cameras the camera mode is left out.
 */
#include "app/live/forum/ForumMainView.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/input/InputManager.h"
#include "app/live/LiveTexts.h"
#include "app/live/forum/ForumCameraController.h"
#include "app/media/photos/CameraButton.h"
#include "app/media/photos/CameraControl.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/ScreenRotateButton.h"
#include "app/ui/global/nameplates/NameplatePanel.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

GlobalUIManager& GlobalUI() {
  return GlobalUIManager::Current();
}

SceneObject* SharedButtons() {
  return GlobalUI().LeftShareButtonsGridLayout()->Owner();
}

}  // namespace

Task<> ForumMainView::InitAsync(CancelToken) {
  AddHideButton();
  _stageCameras = App::Current().Scenes().FindFirst<ForumCameraController>(true);
  if (_stageCameras) InitCameraMode();
  if (auto* camera = GlobalUI().GetGlobalControl<CameraButton>()) {
    camera->ClickedObservable().Subscribe(this, [this] { OnSystemCameraButtonClicked(); });
  }
  viewManager().BackViewFinishedObservable().Subscribe(this, [this] { OnBackViewFinished(); });
  FollowAuthorities();
  FollowUIVisibility();
  co_return;
}

void ForumMainView::AddHideButton() {
  _hideUIButton = CameraControl::Create("hideUIButton", "eye-off", Texts::HideUiText,
                                        SharedButtons(), [this] { HideUI(); });
}

void ForumMainView::InitCameraMode() {
  SceneObject* own = _cameraModeButtons->Owner();
  // Takes over the padding of the shared buttons, which the mode's own buttons replace, whenever
  // the orientation is reported.
  GlobalUI().orientation.Subscribe(this, [this] {
    _cameraModeButtons->Padding = GlobalUI().LeftShareButtonsGridLayout()->Padding;
  });
  _cameraModeOnButton =
      CameraControl::Create("cameraModeOnButton", "broadcast", Texts::StageCameraText,
                            SharedButtons(), [this] { _isCameraMode.Set(true); });
  CameraControl::Create("cameraModeOffButton", "close", Texts::CloseText, own,
                        [this] { _isCameraMode.Set(false); });
  if (_stageCameras->CameraCount() > 1) {
    CameraControl::Create("cameraSwitchButton", "refresh", Texts::SwitchCameraText, own,
                          [this] { _stageCameras->NextCamera(); });
  }
  CameraControl::Create("cameraModeHideUIButton", "eye-off", Texts::HideUiText, own,
                        [this] { HideUI(); });
  Template::Instantiate<ScreenRotateButton>(RoundControl::DefaultTemplateKey, own);

  // Sets the starting layout, since the listener below answers to changes.
  RefreshUILayout(false);
  _isCameraMode.SubscribeChanges(this, [this](bool isCameraMode) {
    RefreshUILayout(isCameraMode);
    ApplyCameraMode(isCameraMode);
  });
}

// Also while the user is here: a moderator's time comes, and goes.
void ForumMainView::FollowAuthorities() {
  SignedIn::Character().AuthoritiesObservable().Subscribe(
      this, [this](SystemAuthority authorities) {
        _isAdvancedUser =
            SystemAuthorityExtensions::Intersect(authorities, SystemAuthority::AreaManager);
        // Whoever films as the next event begins has no button left for the way back.
        if (!_isAdvancedUser) {
          ShowUI();
          _isCameraMode.Set(false);
        }
        ShowOwnButtons();
      });
}

// Shown to area managers, but not while the photo camera is open. The camera mode's own buttons
// are just hidden here when the right is missing; RefreshUILayout is what shows them.
void ForumMainView::ShowOwnButtons() {
  const bool isShown = _isAdvancedUser && !_isPhotoCameraOpen;
  if (_hideUIButton) _hideUIButton->SetActive(isShown);
  if (_cameraModeOnButton) _cameraModeOnButton->SetActive(isShown);
  if (!_isAdvancedUser) _cameraModeButtons->SetActive(false);
}

void ForumMainView::FollowUIVisibility() {
  // A long press brings everything back, and so does the back key.
  MainSystem::Instance()->InputManager->OnLongClickedObservable().Subscribe(this,
                                                                            [this] { ShowUI(); });
  _isUIVisible.SubscribeChanges(this, [this](bool isVisible) {
    MainSystem* system = MainSystem::Instance();
    const MainSystem::BackAction back(this, &ForumMainView::ShowUI);
    // Taken off first in either case, so the back key holds this action at most once, and only
    // while the UI is hidden.
    system->RemoveBackKeyHash(back.Hash());
    if (!isVisible) system->AddBackKeyEvent(back);
    SetActive(isVisible);
    system->UIManager->SetVisibility(isVisible);
    // Camera mode keeps the controls off even when the UI comes back.
    GlobalUI().SetOnScreenControlEnable(isVisible && !_isCameraMode.Value());
  });
}

// Nobody would find the way back alone.
void ForumMainView::HideUI() {
  static AppStatic<bool> isExplained;
  // std::exchange returns the old value: the first call sees false and goes on to the hint, later
  // calls see true and hide at once.
  if (std::exchange(*isExplained, true)) return _isUIVisible.Set(false);
  OkCancelDialog::OpenAsync({.Message = Texts::HiddenUiHintText()}, LifeToken())
      .OnEnd([view = Ref(this)] {
        if (view) view->_isUIVisible.Set(false);
      });
}

// Swaps the player's camera, the shared buttons and the controls for the mode's own buttons, or
// back.
void ForumMainView::RefreshUILayout(bool isCameraMode) {
  MainSystem::Instance()->CharacterCameraManager->SetEnable(!isCameraMode);
  SharedButtons()->SetActive(!isCameraMode);
  GlobalUI().SetOnScreenControlEnable(!isCameraMode);
  _cameraModeButtons->SetActive(isCameraMode);
}

// The side menu gives the shared buttons back when it has shown a dialog.
void ForumMainView::OnEachFrame() {
  if (_isCameraMode.Value() && SharedButtons()->IsActiveSelf()) SharedButtons()->SetActive(false);
}

void ForumMainView::ApplyCameraMode(bool isCameraMode) {
  isCameraMode ? _stageCameras->Activate() : _stageCameras->Deactivate();
  if (auto* camera = GlobalUI().GetGlobalControl<CameraButton>()) {
    // After the mode, the photo button returns only where the current controls include it.
    camera->SetActive(!isCameraMode &&
                      Contain(GlobalUI().CurrentControlType(), ControlType::Camera));
  }
  const Ref<Camera> eye = isCameraMode
                              ? _stageCameras->MainCamera()
                              : MainSystem::Instance()->CharacterCameraManager->MainCamera();
  GlobalUI().NameplatePanel()->SetCamera(eye.Get());
}

void ForumMainView::OnBackViewFinished() {
  // Going back can also end at another main view, which is no concern of this one.
  if (viewManager().MainViewType() != ViewClass::Of<ForumMainView>()) return;
  _isPhotoCameraOpen = false;
  ShowOwnButtons();
  if (!_isAdvancedUser || !_stageCameras) return;
  // Puts the current mode back in place, as the view that was on top may have changed the shared
  // parts.
  RefreshUILayout(_isCameraMode.Value());
  ApplyCameraMode(_isCameraMode.Value());
}

void ForumMainView::OnSystemCameraButtonClicked() {
  // Cleared again when the view on top has gone back or this view starts over.
  _isPhotoCameraOpen = true;
  ShowOwnButtons();
}

Task<> ForumMainView::OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) {
  co_await SceneViewBase::OnFocusChangedAsync(isFocus, token, covering);
  if (isFocus) StartOverAsync().Forget();
}

// With the player's own camera.
Task<> ForumMainView::StartOverAsync() {
  // The view stack may change during this frame, so both conditions are tested after the wait.
  co_await NextFrame(LifeToken());
  const bool isOnTop = viewManager().PeekViewType() == ViewClass::Of<ForumMainView>();
  if (!isOnTop || sceneTransition().IsChangingScene()) co_return;
  _isPhotoCameraOpen = false;
  ShowUI();
  ShowOwnButtons();
  _isCameraMode.Set(false);
  // Needed even if the mode was off already, when there is no change for the listener to answer.
  if (_stageCameras) RefreshUILayout(false);
}

void ForumMainView::Format() {
  MainSystem* system = MainSystem::Instance();
  // No hide button means that nothing was set up that has to be undone.
  if (!system || !_hideUIButton) return;
  // Comes before the buttons go: the listeners give back the UI, the controls and the player's
  // camera.
  ShowUI();
  _isCameraMode.Set(false);
  // These buttons hang among the shared ones and not below this view, so they have to be destroyed
  // separately.
  Destroy(_hideUIButton->Owner());
  if (_cameraModeOnButton) Destroy(_cameraModeOnButton->Owner());
}

}  // namespace Zorvan
