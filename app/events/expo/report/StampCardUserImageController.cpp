/*
 * Holds one picture of the report and lets the user replace it from the album. A tap opens the
 * album, the chosen photo is cut, and the result goes through SetImage, which shows it and tells
 * the observers.
 */
#include "app/events/expo/report/StampCardUserImageController.h"

#include "app/core/MainSystem.h"
#include "app/live/gifts/PhotoGiftUpload.h"
#include "app/media/photos/CameraView.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

// None when the user does not want it after all.
Task<std::shared_ptr<Texture>> CutOutAsync(std::shared_ptr<const Texture> photo) {
  // Filled from inside the inner task; a cancelled crop leaves it null, which the caller reads as
  // a change of mind.
  std::shared_ptr<Texture> cut;
  co_await WithoutCancel(StartTask([&]() -> Task<> {
    cut = co_await PhotoGiftUpload::CropImageAsync(StampCardUserImageController::USER_IMAGE_WIDTH,
                                                   StampCardUserImageController::USER_IMAGE_HEIGHT,
                                                   photo);
  }));
  co_return cut;
}

}  // namespace

void StampCardUserImageController::OnCreate() {
  _image->SetActive(false);
  _selectButton->AddClickWithAnimation([this] { SelectUserImageAsync().Forget(); }, Se::Select);
}

void StampCardUserImageController::SetImage(Picture sprite) {
  if (!sprite) return;
  _image->SetSprite(sprite);
  _image->SetActive(true);
  // Set last, so observers are told when the image is already showing.
  _userImageSprite.Set(std::move(sprite));
}

Task<> StampCardUserImageController::SelectUserImageAsync() {
  const CancelToken token = LifeToken();
  ViewManager& views = *MainSystem::Instance()->ViewManager;
  // Another place was tapped in the same moment.
  if (views.PeekViewType() == ViewClass::Of<CameraView>()) co_return;
  const Ref<CameraView> album = co_await views.AddViewAsync<CameraView>(
      {.Mode = CameraView::PhotoProcessingMode::AlbumOnlyModeMaintain});
  while (album) {
    // A completion source gives one result, so a new one is handed to the album for each round.
    const CompletionSource<CameraView::Photo> choice(token);
    album->SelectImageCompletionSource = choice;
    const CameraView::Photo photo = co_await choice.GetTask();
    const std::shared_ptr<Texture> cut = co_await CutOutAsync(photo->Texture());
    token.ThrowIfCanceled();
    // Without a cut the album stays open for another choice.
    if (!cut) continue;
    co_await WaitUntil([] { return !Platform::Current().Device().Gallery->IsCropping(); }, token);
    // The user may have closed the album during the waits, so it is tested again.
    if (album) co_await album->CloseViewAsync();
    token.ThrowIfCanceled();
    SetImage(std::make_shared<Sprite>(cut));
    co_return;
  }
}

}  // namespace Zorvan
