/*
 * Lets the performer choose a photo from the album, cuts it to the gift's size and sends it as her
 * answer. ProcessPhotoUpload starts OpenAlbumAsync, whose view starts UploadAsync for a chosen
 * photo; that crops, encodes, sends and confirms, in this order. Nothing is kept between the steps
 * but the id, the width and the callback that are passed along.
 */
#include "app/live/gifts/PhotoGiftUpload.h"

#include "app/api/facade/NetworkClientInventory.h"
#include "app/core/MainSystem.h"
#include "app/core/device/DevicePictures.h"
#include "app/live/LiveTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterPhotoItemGiftController.h"
#include "app/media/photos/CameraView.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Tasks.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

// In pixels.
constexpr int IMAGE_TRIMMING_WIDTH = 740, IMAGE_TRIMMING_HEIGHT = 1042;
constexpr int IMAGE_TSHIRT_TRIMMING_WIDTH = 642;

int WidthOf(const MasterLiverGift& gift) {
  // Param1 is here the id of a photo item. A shirt is cut to 642 by 1042 pixels; other types, and
  // an id without a record, to 740 by 1042.
  const auto* print = MasterDataManager::Current().PhotoItemGift->GetRecordById(gift.Param1);
  const bool isShirt = print && print->Type == EnumPhotoItemType::T_SHIRT;
  return isShirt ? IMAGE_TSHIRT_TRIMMING_WIDTH : IMAGE_TRIMMING_WIDTH;
}

Task<> UploadAsync(std::int64_t userGiftId, int width, std::shared_ptr<const Texture> photo,
                   std::function<void()> onUploaded) {
  const auto cut = co_await PhotoGiftUpload::CropImageAsync(width, IMAGE_TRIMMING_HEIGHT, photo);
  // Encoding runs on a worker so that it does not hold up the frames. The lambda has its own share
  // in the picture, which keeps it alive until then.
  std::string png = co_await OnWorker([cut] { return cut->EncodePng(); });
  // If the request returns false, neither the confirmation nor onUploaded follows.
  if (!co_await NetworkClientInventory::Current().RequestGiftUseForPhotoItem(userGiftId,
                                                                             std::move(png))) {
    co_return;
  }
  co_await OkCancelDialog::OpenAsync(
      {.Message = Texts::PostedAPhotoText(), .OKButtonText = Texts::ConfirmationText()});
  if (onUploaded) onUploaded();
}

Task<> OpenAlbumAsync(std::int64_t userGiftId, int width, bool isAddView,
                      std::function<void()> onUploaded) {
  ViewManager& views = *MainSystem::Instance()->ViewManager;
  const CameraView::Params album{CameraView::PhotoProcessingMode::AlbumOnlyMode};
  Ref<CameraView> view;
  if (isAddView) {
    view = co_await views.AddViewAsync<CameraView>(album);
  } else {
    view = co_await views.ChangeViewAsync<CameraView>(album);
  }
  // Without a view there is nobody to choose a photo, and the gift stays as it is.
  if (!view) co_return;
  // Captures copies, because this coroutine has ended long before a photo is chosen.
  view->OnSelectImage.AddListener([=](CameraView::Photo photo) {
    UploadAsync(userGiftId, width, photo->Texture(), onUploaded).Forget();
  });
}

}  // namespace

void PhotoGiftUpload::ProcessPhotoUpload(GiftDetail giftDetail, MasterLiverGift masterLiverGift,
                                         bool isAddView, std::function<void()> onUploaded) {
  // The upload goes on after this call returns; onUploaded is called only after the confirmation
  // has been closed, and may be empty.
  OpenAlbumAsync(giftDetail.Gift.UserGiftId, WidthOf(masterLiverGift), isAddView,
                 std::move(onUploaded))
      .Forget();
}

Task<std::shared_ptr<Texture>> PhotoGiftUpload::CropImageAsync(
    int width, int height, std::shared_ptr<const Texture> original) {
  // Turns the gallery's callback into something to await. The callback holds its own copy, through
  // which it completes the task awaited below.
  const CompletionSource<std::optional<DevicePicture>> cropped;
  Platform::Current().Device().Gallery->Crop(
      {.Picture = ToDevicePicture(*original), .Width = width, .Height = height},
      [cropped](std::optional<DevicePicture> result) { cropped.TrySetResult(std::move(result)); });
  const std::optional<DevicePicture> result = co_await cropped.GetTask();
  // No picture means that nothing was cropped. The exception ends UploadAsync at its first step,
  // so nothing is sent and the gift is not used.
  if (!result) throw Canceled();
  co_return ToTexture(*result);
}

}  // namespace Zorvan
