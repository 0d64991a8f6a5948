#pragma once

#include <memory>
#include <optional>

#include "app/core/input/PlayerHold.h"
#include "app/media/album/AlbumViewController.h"
#include "app/media/photos/CameraViewController.h"
#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

class Camera;

// Takes photos and selfies of the world, and shows the album. For others it is a picker of photos:
//   const Ref<CameraView> view = co_await viewManager().ChangeViewAsync<CameraView>(
//       {.Mode = CameraView::PhotoProcessingMode::AlbumOnlyMode});
//   if (view) view->OnSelectImage.AddListener(this, [this](auto photo) { Crop(photo); });
class CameraView : public UIViewBase {
 public:
  enum class PhotoProcessingMode {
    CameraMode,
    AlbumOnlyMode,          // the first photo that is picked closes the view
    AlbumOnlyModeMaintain,  // the view stays, and hands over one photo after the other
  };
  struct Params {
    PhotoProcessingMode Mode = PhotoProcessingMode::CameraMode;
  };
  using Photo = std::shared_ptr<const Sprite>;

  // A photo is being taken.
  UiEvent<> OnUseCamera;
  UiEvent<Photo> OnSelectImage;
  // For AlbumOnlyModeMaintain: who waits for a photo puts one here. It is cancelled with the view.
  std::optional<CompletionSource<Photo>> SelectImageCompletionSource;

  bool IsSelfieMode() const { return _cameraView->IsSelfieMode(); }
  // Without effect while the album shows.
  void SetEmoteButtonInteractable(bool isInteractable);

  // Whoever waits for a photo would not hear of one that is picked in a view that was built again.
  bool IsCachedView() const override {
    return _photoProcessingMode != PhotoProcessingMode::CameraMode;
  }
  bool TakesWorldTaps() const override { return true; }
  Task<> BackButtonActionAsync() override;
  bool CanCloseView() const override;
  void BeginView() override;
  Task<> EndViewAsync(CancelToken token) override;
  void Format() override;

 protected:
  void OnCreate() override;
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  enum class ViewType { Camera, Album };

  Task<> StartCameraAsync();
  // False when the camera can't start: a dialog says why, and closes the view.
  Task<bool> TakeOverOldPhotosAsync();
  Task<> CloseAfterAsync(Task<bool> dialog);
  void StartPicker();
  void UpdateViewType(ViewType type);

  PhotoProcessingMode _photoProcessingMode = PhotoProcessingMode::CameraMode;
  Ref<Camera> _mainCam;
  bool _elPanelActive = false;
  // While the album shows.
  PlayerHold _standing;
  std::shared_ptr<void> _noOutlines;

  ELEMENT(UI::Scene::Global::CameraViewController, _cameraView);
  ELEMENT(SceneObject, _bg);
  ELEMENT(AlbumViewController, _albumView);
  ELEMENT(SceneObject, _pictureBackupProcessUI);
  ELEMENT(Text, _pictureBackupText);
};

}  // namespace Zorvan
