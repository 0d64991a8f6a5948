/*
 * Runs either the camera with its album or the album alone as a picker, as the mode in InitAsync
 * decides. Camera mode first moves old photos and tidies the album folder; after that the two
 * child controllers are initialized and swap places through UpdateViewType. The main camera, the
 * player's hold and the shared controls are borrowed from the rest of the app, and EndViewAsync
 * and Format give them back.
 */
#include "app/media/photos/CameraView.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/media/MediaTexts.h"
#include "app/media/album/AlbumFolder.h"
#include "app/media/album/OldPhotos.h"
#include "app/media/album/PhotoStorage.h"
#include "app/text/LocalizedText.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/Outline.h"

namespace Zorvan {

namespace {

constexpr int BACK_UP_RETRY_MAX_COUNT = 2;
// How often the first backup has failed in this run of the app.
const AppStatic<int> FailedBackups;

DeviceGallery& DevicePhotos() {
  return *Platform::Current().Device().Gallery;
}

Task<bool> ShowBackupErrorDialogAsync() {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.Message = Texts::AnErrorOccurredWhileBackingUpPhotosText()});
  // An answer other than OK is not counted, and CloseAfterAsync then leaves the view open.
  if (answer.SelectOK) ++*FailedBackups;
  co_return answer.SelectOK;
}

}  // namespace

void CameraView::OnCreate() {
  UIViewBase::OnCreate();
  LocalizedText::Show(_pictureBackupText, Texts::MovingOldPhotosText);
  _mainCam = MainSystem::Instance()->CharacterCameraManager->MainCamera();
  _cameraView->OnUseCamera.AddListener([this] { OnUseCamera.Invoke(); });
}

Task<> CameraView::InitAsync(const Params& params, CancelToken token) {
  _photoProcessingMode = params.Mode;
  GlobalUIManager& ui = GlobalUIManager::Current();
  // Read before the panel is switched off, so that EndViewAsync restores the state found here and
  // does not show a panel that was hidden.
  _elPanelActive = ui.IsElPanelActive();
  ui.SetElPanelActive(false);
  ui.SetShareControlEnable(false);
  if (_photoProcessingMode == PhotoProcessingMode::CameraMode) {
    // Not awaited, so InitAsync does not wait for the old photos or the folder work.
    StartCameraAsync().Forget();
  } else {
    StartPicker();
  }
  co_return;
}

void CameraView::BeginView() {
  PlaySe(Se::MenuOpen);
}

Task<> CameraView::StartCameraAsync() {
  {
    const Ref<MainSystem> mainSystem = MainSystem::Instance();
    mainSystem->EnableAndroidBackKey = false;
    // Holds the main system and not the view, and so frees the back key also after an early return
    // or a cancellation.
    const AtEnd started([mainSystem] { mainSystem->EnableAndroidBackKey = true; });
    if (!co_await TakeOverOldPhotosAsync()) co_return;
    // The folder is copied into the job, so the worker does not touch the view.
    co_await OrNone(OnWorker([album = AlbumFolder::Current()] {
                      album.DeleteSharePicture();
                      album.CheckImageConsistency();
                    }),
                    LifeToken());
  }
  LifeToken().ThrowIfCanceled();
  _noOutlines = Outline::HideAll();
  _albumView->Initialized(
      {.OnChangeView = [this] { UpdateViewType(ViewType::Camera); },
       .WaitForPhoto =
           [this](CancelToken token) { return _cameraView->WaitForPhotoAsync(token); }});
  _cameraView->Initialized([this] { UpdateViewType(ViewType::Album); });
  UpdateViewType(ViewType::Camera);
}

Task<bool> CameraView::TakeOverOldPhotosAsync() {
  OldPhotos old;
  _pictureBackupProcessUI->SetActive(old.HasAny());
  const AtEnd done([this] {
    if (!IsDestroyed()) _pictureBackupProcessUI->SetActive(false);
  });
  // After two failures the old photos wait for another day.
  OldPhotos::Outcome outcome = *FailedBackups < BACK_UP_RETRY_MAX_COUNT
                                   ? co_await old.FirstTimeAlbumBackupProcessAsync()
                                   : OldPhotos::Outcome::Waits;
  // The change of format needs a finished backup. With 0 or 1 failures the backup is tried; at 2
  // the outcome is Waits, this step is skipped, and the camera starts all the same.
  if (outcome == OldPhotos::Outcome::Finished)
    outcome = co_await old.AlbumChangeFormatProcessAsync();
  LifeToken().ThrowIfCanceled();
  if (outcome == OldPhotos::Outcome::NoRoom) {
    // Not awaited, so StartCameraAsync can end and free the back key while the dialog is still
    // open.
    CloseAfterAsync(PhotoStorage::ShowWarningAsync()).Forget();
  } else if (outcome == OldPhotos::Outcome::NotSaved) {
    CloseAfterAsync(ShowBackupErrorDialogAsync()).Forget();
  } else {
    co_return true;
  }
  co_return false;
}

Task<> CameraView::CloseAfterAsync(Task<bool> dialog) {
  if (co_await dialog) co_await CloseViewAsync();
}

void CameraView::StartPicker() {
  _albumView->Initialized({.OnSelectImage = [this](Photo photo) {
    if (_photoProcessingMode == PhotoProcessingMode::AlbumOnlyModeMaintain) {
      // With no source set the photo is dropped; a source that already has its result ignores a
      // second one.
      if (SelectImageCompletionSource) SelectImageCompletionSource->TrySetResult(photo);
      return;
    }
    OnSelectImage.Invoke(photo);
    CloseViewAsync().Forget();
  }});
  UpdateViewType(ViewType::Album);
}

void CameraView::UpdateViewType(ViewType type) {
  const bool isAlbum = type == ViewType::Album;
  // Nobody sees the world behind the album.
  if (_mainCam) _mainCam->SetEnabled(!isAlbum);
  _standing = isAlbum ? PlayerHold::Take() : PlayerHold();
  _bg->SetActive(isAlbum);
  _cameraView->SetActive(!isAlbum);
  _albumView->SetActive(isAlbum);
  isAlbum ? _albumView->Open() : _cameraView->Open();
}

void CameraView::SetEmoteButtonInteractable(bool isInteractable) {
  if (_cameraView->IsActive()) _cameraView->SetEmoteButtonInteractable(isInteractable);
}

Task<> CameraView::BackButtonActionAsync() {
  // Goes back one step at a time: from the album by its own back button, then out of an open menu,
  // then out of the view. A picker closes at once.
  if (_photoProcessingMode == PhotoProcessingMode::CameraMode) {
    if (_albumView->IsActive()) {
      _albumView->OnClickBackButton();
      co_return;
    }
    if (_cameraView->IsActive() && _cameraView->CloseMenu()) co_return;
  }
  co_await CloseViewAsync();
}

bool CameraView::CanCloseView() const {
  const bool isCropping = _photoProcessingMode == PhotoProcessingMode::AlbumOnlyModeMaintain &&
                          DevicePhotos().IsCropping();
  // Asking has an effect: during a crop the first call cancels it and refuses, and a later call,
  // with no crop running, lets the view close.
  if (isCropping) DevicePhotos().CancelCrop();
  return !isCropping;
}

Task<> CameraView::EndViewAsync(CancelToken token) {
  _cameraView->RestoreGlobalUI();
  GlobalUIManager& ui = GlobalUIManager::Current();
  ui.SetShareControlEnable(true);
  ui.SetElPanelActive(_elPanelActive);
  // The view may be closed from the album, where UpdateViewType has switched the camera off.
  if (_mainCam) _mainCam->SetEnabled(true);
  PlaySe(Se::MenuClose);
  co_return;
}

void CameraView::Format() {
  _standing = {};
  _noOutlines = {};
  // Releases whoever still waits for a photo, who would otherwise wait for ever.
  if (SelectImageCompletionSource) SelectImageCompletionSource->TrySetCanceled();
  OnUseCamera.RemoveAllListeners();
}

}  // namespace Zorvan
