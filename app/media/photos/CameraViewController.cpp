/*
 * Runs the camera's screen: its buttons and menus, selfie mode and the shutter. OnCreate builds
 * the controls once, Initialized supplies the way to the album and must come before that button is
 * used, and Open refreshes the screen on each return. A capture runs from the button through
 * CaptureAsync and TakeWithFlashAsync to the stored photo. Meanwhile the shutter is not
 * interactable, and WaitForPhotoAsync relies on just that state. Changes to the shared UI are
 * undone partly in RestoreGlobalUI and partly in OnDestroyed.
 */
#include "app/media/photos/CameraViewController.h"

#include <algorithm>

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/emote/SequentialEmoteController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneMainBase.h"
#include "app/core/scene/GlobalUISetting.h"
#include "app/emote/area/AreaMotionController.h"
#include "app/emote/area/AreaMotionPanel.h"
#include "app/emote/panel/EmotePanel.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/media/MediaTexts.h"
#include "app/media/album/AlbumFolder.h"
#include "app/media/album/AlbumReader.h"
#include "app/media/album/KeepPhoto.h"
#include "app/media/album/PhotoStorage.h"
#include "app/media/photos/CameraControl.h"
#include "app/media/photos/OpenEyes.h"
#include "app/media/photos/PhotoShot.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/buttons/ButtonMultiTapBlocker.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/gestures/WorldKey.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/nameplates/PlayerNameSwitcher.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewBase.h"
#include "app/user/SignedIn.h"
#include "app/world/areas/AreaControlSceneBase.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"
#include "engine/render/WorldPicture.h"
#include "engine/ui/Canvas.h"

namespace Zorvan::UI::Scene::Global {

namespace {

constexpr double FlashSeconds = 0.5;
constexpr float EmoteMenuLandscapeMargin = 550;
constexpr float MenuHeight = 600;

bool IsPerformer() {
  return SignedIn::Character().IsLiver();
}

// Anchor and pivot share one corner, so the offset runs from the parent's corner to the same
// corner of the group. With {1, 0} and {-330, 40} the group's lower right corner lies 330 to the
// left of the parent's and 40 above it.
void Place(SceneObject* group, Vector2 corner, Vector2 offset) {
  auto* rect = RectTransform::Of(group);
  rect->SetAnchors(corner, corner);
  rect->SetPivot(corner);
  rect->SetAnchoredPosition(offset);
}

}  // namespace

void CameraViewController::OnCreate() {
  _scene = App::Current().Scenes().FindFirst<SceneMainBase>();
  BuildControls();
  BuildMenus();
  ShowNameSwitcher();
  ShowAreaMotionButton();
  GlobalUIManager& ui = GlobalUIManager::Current();
  if (IsPerformer()) ui.DisplayLiverUI(false);
  // Subscribed last, because Arrange reaches for the controls and menus that are built above.
  ui.orientation.Subscribe(this, [this] { Arrange(GlobalUIManager::IsScreenLandscape()); });
}

// Nobody writes here, so the enter key stays with the shutter also after a step.
void CameraViewController::OnEachFrame() {
  if (WorldKeyPresses(Key::Enter, *_captureButton)) _captureButton->Click();
}

void CameraViewController::BuildControls() {
  const auto act = [](Button* button, std::function<void()> action) {
    auto* blocker = button->Owner()->Add<ButtonMultiTapBlocker>();
    blocker->Sound = Se::Ok;
    // The action is copied into the stored handler, as the parameters of act are gone by the time
    // of a tap.
    blocker->OnClickInternal = [action]() -> Task<> {
      action();
      co_return;
    };
  };
  act(_captureButton, [this] { OnClickCaptureButton(); });
  // Reads _onChangeView at the tap and not now, since Initialized may set it after the controls
  // are built.
  act(_prevButton, [this] { _onChangeView(); });
  _selfieButton = CameraControl::Create("selfieButton", "camera", Texts::EmoteTabSelfText,
                                        _selfiePlace, [this] { ChangeSelfieMode(!_isSelfieMode); });
  _emoteButton = CameraControl::Create("emoteButton", "smile", Texts::EmoteText, _rightButtons,
                                       [this] { ShowMenu(_emoteMenu.Get()); });
  _areaMotionButton =
      Template::Instantiate<AreaMotionMenuButton>("GlobalUI/AreaMotionMenuButton", _rightButtons);
  _areaMotionButton->Owner()->SetName("areaMotionButton");
  _areaMotionButton->Hide();
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  _selfieButton->SetActive(player && player->MotionController() &&
                           !player->MotionController()->IsNone());
}

void CameraViewController::BuildMenus() {
  _emoteMenu = Template::Instantiate<EmotePanel>("Emote/EmotePanel", _emoteContents);
  _emoteMenu->SetActive(false);
  _areaMotionPanel =
      Template::Instantiate<AreaMotionPanel>("Emote/AreaMotionPanel", _emoteContents);
  _areaMotionPanel->IsCloseAfterPlayEmote = false;
  _areaMotionPanel->SetActive(false);
  for (UIPanel* menu : Menus()) {
    // Hiding takes time, so the selfie buttons are placed again when a menu reports that it is
    // hidden; ShowMenu does the same on opening.
    menu->HiddenObservable().Subscribe(this, [this] { PlaceSelfieButtons(); });
  }
}

std::array<UIPanel*, 2> CameraViewController::Menus() const {
  return {_emoteMenu.Get(), _areaMotionPanel.Get()};
}

void CameraViewController::Initialized(std::function<void()> onChangeView) {
  _onChangeView = std::move(onChangeView);
}

void CameraViewController::Open() {
  GlobalUIManager& ui = GlobalUIManager::Current();
  ui.SetMoveControlEnable(false);
  // Takes over the state of the shared emote button; RestoreGlobalUI writes the state back when
  // the view ends.
  _emoteButton->SetInteractable(ui.GetEmoteButtonInteractable());
  CloseMenu();
  LoadPrevImageIfHave();
}

// In places that let the user choose whose names show, the photo's names can be chosen too.
void CameraViewController::ShowNameSwitcher() {
  const auto setting = _scene ? _scene->GetGlobalUISetting() : std::nullopt;
  if (!setting || !Contain(setting->Control, ControlType::NameSwitcher)) return;
  GlobalUIManager& ui = GlobalUIManager::Current();
  _playerNameSwitcher = Template::Instantiate<PlayerNameSwitcher>(
      PlayerNameSwitcher::DefaultTemplateKey, _topButtons);
  _playerNameSwitcher->Owner()->SetName("playerNameSwitcher");
  const Ref<PlayerNameSwitcher> shared = ui.PlayerNameSwitcher();
  // Starts with the mode of the shared switcher. From then on a choice made here is copied there,
  // but a change made there does not come back.
  _playerNameSwitcher->Mode.Set(shared->Mode.Value());
  _playerNameSwitcher->Mode.Subscribe(
      this, [shared](PlayerNameSwitcher::ShowMode mode) { shared->Mode.Set(mode); });
  // CameraView has switched the shared controls off. They come on again here, cut down to the HUD,
  // and the flag tells RestoreGlobalUI whether the scene's own set must be brought back.
  ui.SetShareControlEnable(true);
  _isRestoreControlTypeUI = ui.DisplayControlType(_scene.Get(), {ControlType::HUD});
}

void CameraViewController::RestoreGlobalUI() {
  // It never came to show, as in a picker.
  if (!_emoteButton) return;
  if (_isSelfieMode) ChangeSelfieMode(false);
  GlobalUIManager& ui = GlobalUIManager::Current();
  ui.SetEmoteButtonInteractable(_emoteButton->IsInteractable());
  // The exchange clears the flag, so a second call does not restore the controls twice.
  if (std::exchange(_isRestoreControlTypeUI, false) && _scene) {
    ui.RestoreDisplayControlType(_scene.Get());
  }
}

void CameraViewController::OnDestroyed() {
  if (App::Current().IsQuitting()) return;
  GlobalUIManager& ui = GlobalUIManager::Current();
  const Ref<SequentialEmoteController> sequence = ui.SequentialEmoteController;
  sequence->ChangeEmoteButtonPositionDefault();
  // While a sequential emote is still playing, the move control that Open switched off is left as
  // it is.
  if (!sequence->IsPlaySequentialEmote()) ui.SetMoveControlEnable(true);
  if (IsPerformer()) ui.DisplayLiverUI(true);
}

// --- Poses.

void CameraViewController::SetEmoteButtonInteractable(bool isInteractable) {
  _emoteButton->SetInteractable(isInteractable);
  if (!isInteractable) _emoteMenu->HideAsync().Forget();
}

void CameraViewController::ShowMenu(UIPanel* menu) {
  // Makes the buttons toggles: if either menu is open, the tap closes it and opens nothing, even
  // when it was meant for the other menu.
  if (CloseMenu()) return;
  menu->ShowAsync(LifeToken()).Forget();
  PlaceSelfieButtons();
}

bool CameraViewController::CloseMenu() {
  bool wasOpen = false;
  for (UIPanel* menu : Menus()) {
    // Read before the call to hide, which may change it. The result also tells CameraView that the
    // back button has done its work by closing a menu.
    wasOpen |= menu->Owner()->IsActiveSelf();
    menu->HideAsync(LifeToken()).Forget();
  }
  return wasOpen;
}

void CameraViewController::ShowAreaMotionButton() {
  auto* area = dynamic_cast<AreaControlSceneBase*>(_scene.Get());
  // A dynamic_cast of null gives null, so a scene of another kind, or none, returns here and area
  // is valid below.
  if (!dynamic_cast<IAreaMotionValidatorProvider*>(area) || area->areaMotionGroupId() == 0) return;
  const std::string icon = area->areaMotionButtonAssetId();
  if (icon.empty()) return;
  _areaMotionPanel->Initialize(area, area->areaMotionGroupId());
  const AreaMotionPanel::Controllers& motions = _areaMotionPanel->PlayableMotionList();
  // Several motions open the panel and a single one plays at once. There is no button for an empty
  // list or for a single motion marked OnceOnly.
  if (motions.size() > 1) {
    _areaMotionButton->Show(icon, [this]() -> Task<bool> {
      ShowMenu(_areaMotionPanel.Get());
      co_return true;
    });
  } else if (motions.size() == 1 && !motions[0]->Record->OnceOnly) {
    _areaMotionButton->Show(icon, [this] { return PlayMotion(); });
  }
}

Task<bool> CameraViewController::PlayMotion() {
  // A copy, so that motions[0] stays valid through the await even if the panel's list changes
  // meanwhile.
  const AreaMotionPanel::Controllers motions = _areaMotionPanel->PlayableMotionList();
  if (motions.empty()) co_return true;
  co_await motions[0]->PlayAsync();
  co_return motions[0]->IsPlayable;
}

void CameraViewController::ChangeSelfieMode(bool isSelfieMode) {
  CloseMenu();
  _isSelfieMode = isSelfieMode;
  _emoteMenu->IsForSelfies = isSelfieMode;
  _selfieButton->SetHighlighted(isSelfieMode);
  isSelfieMode ? _selfieCameraController->PlaySelfieCamera()
               : _selfieCameraController->StopSelfieCamera();
  PlaceStepButton();
}

void CameraViewController::PlaceStepButton() {
  SequentialEmoteController& sequence = *GlobalUIManager::Current().SequentialEmoteController;
  _isSelfieMode ? sequence.ChangeEmoteButtonPositionSelfie()
                : sequence.ChangeEmoteButtonPositionCameraView();
}

// --- Photos.

void CameraViewController::OnClickCaptureButton() {
  // Turns away a second press, by tap or enter key, while a photo is under way.
  if (!_captureButton->IsInteractable()) return;
  CaptureAsync().Forget();
}

Task<> CameraViewController::CaptureAsync() {
  // Comes before the shutter is locked and OnUseCamera fires, so an attempt without room is not
  // reported as a use of the camera.
  if (!PhotoStorage::HasRoom()) {
    if (co_await PhotoStorage::ShowWarningAsync() && !IsDestroyed())
      co_await GetInParents<ViewBase>()->CloseViewAsync();
    co_return;
  }
  _captureButton->SetInteractable(false);
  // Unlocks the shutter on success, failure and cancellation alike. After a failure that happens
  // only once the dialog at the end is closed.
  const AtEnd ready([this] {
    if (!IsDestroyed()) _captureButton->SetInteractable(true);
  });
  OnUseCamera.Invoke();
  std::exception_ptr failure;
  try {
    co_await WaitForOpenEyesAsync(LifeToken());
    // The photo is kept also when the user has left by then.
    co_await KeepPhotoAsync(co_await TakeWithFlashAsync());
  } catch (const Canceled&) {
    // Leaving the screen is no failure, so a cancellation passes through without a report or a
    // dialog.
    throw;
  } catch (...) {
    // A handler may not contain co_await, so the exception is kept here and the dialog opens after
    // the try block.
    failure = std::current_exception();
  }
  if (!IsDestroyed() && !failure) LoadPrevImageIfHave();
  if (!failure) co_return;
  App::Current().ReportFailure(failure);
  co_await OkCancelDialog::OpenAsync({.Message = Texts::PhotoNotSavedText()});
}

Task<> CameraViewController::WaitForPhotoAsync(CancelToken token) const {
  // Holds the button and not this controller, so the wait also ends when the button is gone.
  return WaitUntil(
      [shutter = Ref(&*_captureButton)] { return !shutter || shutter->IsInteractable(); }, token);
}

// The screen must not wait for the photo, which is drawn where the world is: it shows the world as
// it was.
Task<std::shared_ptr<Texture>> CameraViewController::TakeWithFlashAsync() {
  const GlobalUIManager& ui = GlobalUIManager::Current();
  const Ref<SequentialEmoteController> sequence = ui.SequentialEmoteController;
  const Ref<Camera> camera = MainSystem::Instance()->CharacterCameraManager->MainCamera();
  // Runs also when the photo fails, or the world would stay frozen and the step button hidden. The
  // references are captured by value because the controller may be destroyed during the wait.
  const AtEnd taken([this, sequence, camera] {
    if (sequence) sequence->DisplayEmoteButton(true);
    // Behind the album, which the user may have opened meanwhile, it stays off.
    if (camera && (IsDestroyed() || IsActive())) camera->SetEnabled(true);
    if (!IsDestroyed()) _frozenWorld->SetActive(false);
  });
  // The still picture has to be drawn and shown before the camera goes off below, or the screen
  // would have no world to show.
  _frozenWorld->SetTexture(WorldPicture::Current().Draw());
  _frozenWorld->SetActive(true);
  FlashAsync().Forget();
  sequence->DisplayEmoteButton(false);
  // Kept and not awaited yet, so that the camera can be switched off before the wait for the
  // photo.
  Task<std::shared_ptr<Texture>> photo = TakePhotoAsync(camera, ui.ControlCanvas());
  camera->SetEnabled(false);
  co_return co_await photo;
}

Task<> CameraViewController::FlashAsync() {
  _flashCanvas->SetAlpha(1);
  _flashCanvas->SetActive(true);
  // The frame of the shutter is a long one.
  co_await Frames(2, LifeToken());
  Animate(this, 1.f, 0.f, FlashSeconds, [this](float alpha) {
    _flashCanvas->SetAlpha(alpha);
    // At 0 the canvas is invisible but still active, so it is switched off. The exact comparison
    // relies on the animation ending on its target value.
    if (alpha == 0) _flashCanvas->SetActive(false);
  });
}

void CameraViewController::LoadPrevImageIfHave() {
  const std::vector<std::string> photos = AlbumFolder::Current().Photos();
  // An empty folder passes an empty source, so the slot does not go on showing a photo that has
  // been deleted.
  PictureSlot::Show(_capturePrevImage,
                    photos.empty() ? PictureSource() : AlbumReader::Source(photos.front(), true));
}

// --- How the screen lies.

void CameraViewController::Arrange(bool isLandscape) {
  _shutterArea->ConstraintCount = isLandscape ? 1 : 3;
  if (isLandscape) {
    Place(_shutterArea->Owner(), {1, 0.5f}, {-36, 0});
    Place(_rightButtons, {1, 0}, {-330, 40});
    Place(_topButtons, {1, 1}, {-330, -36});
  } else {
    Place(_shutterArea->Owner(), {0.5f, 0}, {0, 72});
    Place(_rightButtons, {1, 0}, {-30, 372});
    Place(_topButtons, {1, 1}, {-30, -36});
  }
  PlaceSelfieButtons();
  PlaceStepButton();
  const float margin = isLandscape ? EmoteMenuLandscapeMargin : 0;
  // Lying, the menus keep 550 free at either side: on a canvas 1920 wide, 820 remain for them.
  // Upright they take the full width.
  RectTransform::Of(_emoteContents)->Stretch(margin, 0, margin, 0);
}

// On an upright screen the menus would cover them.
void CameraViewController::PlaceSelfieButtons() {
  const bool isLandscape = GlobalUIManager::IsScreenLandscape();
  const bool isMenuOpen =
      std::ranges::any_of(Menus(), [](UIPanel* menu) { return menu->Owner()->IsActiveSelf(); });
  // With a menu open the buttons move up to 600 + 24 = 624, just above it; otherwise they stand at
  // 372, level with the right-hand group, which is hidden while an upright screen shows a menu.
  const Vector2 upright{30, isMenuOpen ? MenuHeight + 24 : 372};
  Place(_selfieCameraController->Owner(), {0, 0}, isLandscape ? Vector2{40, 40} : upright);
  _rightButtons->SetActive(isLandscape || !isMenuOpen);
}

}  // namespace Zorvan::UI::Scene::Global
