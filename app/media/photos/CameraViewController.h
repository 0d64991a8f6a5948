#pragma once

#include <array>
#include <functional>
#include <memory>

#include "app/emote/area/AreaMotionMenuButton.h"
#include "app/media/photos/SelfieCameraController.h"
#include "app/ui/MainServices.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class AreaControlSceneBase;
class AreaMotionPanel;
class EmotePanel;
class PlayerNameSwitcher;
class SceneMainBase;
class Texture;
class UIPanel;

}  // namespace Zorvan

namespace Zorvan::UI::Scene::Global {

// What lies over the world while the user takes photos: the shutter, the last photo, selfies, poses
// and whose names show.
class CameraViewController : public Component, protected MainServices {
 public:
  UiEvent<> OnUseCamera;

  // What the last photo's button opens.
  void Initialized(std::function<void()> onChangeView);
  void Open();
  // True when a menu was open, which then goes.
  bool CloseMenu();
  // Gives the shared controls back what they were.
  void RestoreGlobalUI();

  // Ends when no photo is on its way to the album any more.
  Task<> WaitForPhotoAsync(CancelToken token) const;

  bool IsSelfieMode() const { return _isSelfieMode; }
  void ChangeSelfieMode(bool isSelfieMode);
  void SetEmoteButtonInteractable(bool isInteractable);

 protected:
  void OnCreate() override;
  void OnEachFrame() override;
  void OnDestroyed() override;

 private:
  void BuildControls();
  void BuildMenus();
  void ShowNameSwitcher();
  void ShowAreaMotionButton();
  Task<bool> PlayMotion();
  std::array<UIPanel*, 2> Menus() const;
  void ShowMenu(UIPanel* menu);
  void Arrange(bool isLandscape);
  void PlaceSelfieButtons();
  void PlaceStepButton();

  void OnClickCaptureButton();
  Task<> CaptureAsync();
  Task<std::shared_ptr<Texture>> TakeWithFlashAsync();
  Task<> FlashAsync();
  void LoadPrevImageIfHave();

  std::function<void()> _onChangeView;
  bool _isSelfieMode = false;
  bool _isRestoreControlTypeUI = false;
  Ref<SceneMainBase> _scene;
  Ref<CameraControl> _selfieButton, _emoteButton;
  Ref<AreaMotionMenuButton> _areaMotionButton;
  Ref<PlayerNameSwitcher> _playerNameSwitcher;
  Ref<EmotePanel> _emoteMenu;
  Ref<AreaMotionPanel> _areaMotionPanel;

  // In a row or, on a screen that lies, in a column.
  ELEMENT(GridLayoutGroup, _shutterArea);
  ELEMENT(Button, _prevButton);
  ELEMENT(Image, _capturePrevImage);
  ELEMENT(Button, _captureButton);
  ELEMENT(SceneObject, _selfiePlace);
  ELEMENT(SceneObject, _rightButtons);
  ELEMENT(SceneObject, _topButtons);
  ELEMENT(SelfieCameraController, _selfieCameraController);
  ELEMENT(SceneObject, _emoteContents);
  // The world stands still in it while a photo is being drawn.
  ELEMENT(RawImage, _frozenWorld);
  ELEMENT(Image, _flashCanvas);
};

}  // namespace Zorvan::UI::Scene::Global
