/*
 * Plays the share sheet, the photo picker and the cropper. Answers are posted, so a callback runs
 * after the call has returned. A crop stays in _crop from Crop until EndCrop, which takes it out
 * and posts the cut picture or none.
 */
#include "engine/device/DeviceSharing.h"

#include "engine/device/DeviceLife.h"

namespace Zorvan {

void DeviceSharing::Share(SharedContent content) {
  Shared.push_back(std::move(content));
  _post([this] {
    _life.Leave();
    _life.Return();
  });
}

struct DeviceGallery::OpenCrop {
  CropRequest Request;
  std::function<void(std::optional<DevicePicture>)> Done;
};

void DeviceGallery::Pick(const std::string& mimeType, std::function<void(std::string)> done) {
  // The path is copied now, so changing PickedPath before the job runs does not alter this answer.
  _post([done = std::move(done), path = PickedPath] { done(path); });
}

void DeviceGallery::Save(GalleryPicture picture, std::function<void(GallerySave)> done) {
  if (SaveAnswer == GallerySave::Saved) Saved.push_back(std::move(picture));
  _post([done = std::move(done), answer = SaveAnswer] {
    if (done) done(answer);
  });
}

void DeviceGallery::Crop(CropRequest request,
                         std::function<void(std::optional<DevicePicture>)> done) {
  // One crop at a time: an older one still open is answered as cancelled.
  EndCrop(false);
  _crop = std::make_shared<OpenCrop>(std::move(request), std::move(done));
  if (!ConfirmsCrop) return;
  // The weak pointer ties the confirmation to this crop, so an earlier job can't confirm a later
  // one.
  _post([this, crop = std::weak_ptr(_crop)] {
    if (_crop && _crop == crop.lock()) EndCrop(true);
  });
}

namespace {

// The largest part around the middle that has the wanted shape, brought to the wanted size.
DevicePicture CutMiddle(const CropRequest& request) {
  const DevicePicture& source = request.Picture;
  DevicePicture result{request.Width, request.Height, {}};
  // Without a usable size the result keeps the wanted size but has no pixels.
  if (source.Width <= 0 || source.Height <= 0 || request.Width <= 0 || request.Height <= 0) {
    return result;
  }
  // A 400x300 source for a 100x100 result gives the smaller of 4 and 3, so 300x300 pixels are
  // used, from column 50 and row 0.
  const double scale = std::min(static_cast<double>(source.Width) / request.Width,
                                static_cast<double>(source.Height) / request.Height);
  const double left = (source.Width - request.Width * scale) / 2;
  const double top = (source.Height - request.Height * scale) / 2;
  result.Pixels.resize(static_cast<std::size_t>(request.Width) * request.Height * 4);
  auto* target = result.Pixels.data();
  for (int y = 0; y < request.Height; ++y) {
    // The half aims at the middle of the target pixel; the limit keeps rounding inside the source.
    const int row = std::min(static_cast<int>(top + (y + 0.5) * scale), source.Height - 1);
    for (int x = 0; x < request.Width; ++x, target += 4) {
      const int column = std::min(static_cast<int>(left + (x + 0.5) * scale), source.Width - 1);
      std::memcpy(target,
                  &source.Pixels[(static_cast<std::size_t>(row) * source.Width + column) * 4], 4);
    }
  }
  return result;
}

}  // namespace

void DeviceGallery::EndCrop(bool isConfirmed) {
  // Answered once, and closed before the answer is heard.
  const auto crop = std::exchange(_crop, nullptr);
  if (!crop) return;
  _post([crop, isConfirmed] {
    crop->Done(isConfirmed ? std::optional(CutMiddle(crop->Request)) : std::nullopt);
  });
}

}  // namespace Zorvan
