/*
 * Turns the gallery's callbacks into tasks: each request gets a callback that completes a source,
 * and the coroutine waits for that source. A picked picture goes from path to texture, through the
 * crop and back to a texture. A saved one goes through the permission check and PNG encoding to
 * the gallery. Picking ends with Canceled when there is no picture, while saving answers with a
 * value.
 */
#include "app/ui/pictures/ImageUtility.h"

#include "app/core/Constants.h"
#include "app/core/device/DevicePictures.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "engine/core/Tasks.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {

namespace {

DeviceGallery& Gallery() { return *Platform::Current().Device().Gallery; }

// A file that can't be read goes to the decoder as empty data, and the caller tests the result for
// null.
std::shared_ptr<Texture> Load(const std::string& path) {
  return Texture::Decode(ReadFile(path).value_or(""));
}

}  // namespace

Task<std::shared_ptr<Texture>> ImageUtility::GetImageFromGalleryAsync(CropShape shape, float width,
                                                                      float height) {
  const CompletionSource<std::string> picked;
  // The callback holds its own copy of the source, so it doesn't refer to a local of this
  // coroutine.
  Gallery().Pick("image/*", [picked](std::string path) { picked.TrySetResult(std::move(path)); });
  const std::string path = co_await picked.GetTask();
  // An empty path and a file that gives no texture end the same way, as Canceled.
  const std::shared_ptr<Texture> source = path.empty() ? nullptr : Load(path);
  if (!source) throw Canceled();

  const CompletionSource<std::optional<DevicePicture>> cropped;
  Gallery().Crop({.Picture = ToDevicePicture(*source),
                  .Width = static_cast<int>(width),
                  .Height = static_cast<int>(height),
                  .IsOval = shape == CropShape::Oval},
                 [cropped](std::optional<DevicePicture> result) {
                   cropped.TrySetResult(std::move(result));
                 });
  const std::optional<DevicePicture> result = co_await cropped.GetTask();
  if (!result) throw Canceled();
  co_return ToTexture(*result);
}

Task<GallerySave> ImageUtility::AddToGalleryAsync(std::shared_ptr<const Texture> texture,
                                                  std::string fileName) {
  // This check comes before the encoding, so no work is spent on a picture that may not be stored.
  if (!RuntimePermissionUtil::HasUserAuthorizedStorageAndroid()) co_return GallerySave::Denied;
  // The worker's function shares ownership of the texture, which therefore lives until the
  // encoding is done.
  std::string png = co_await OnWorker([texture] { return texture->EncodePng(); });
  const CompletionSource<GallerySave> saved;
  Gallery().Save({Constants::GALLERY_NAME, fileName, std::move(png)},
                 [saved](GallerySave result) { saved.TrySetResult(result); });
  co_return co_await saved.GetTask();
}

Task<bool> ImageUtility::SaveImageToGalleryAsync(std::shared_ptr<Texture> texture,
                                                 std::string fileName) {
  if (!co_await RuntimePermissionUtil::RequestStorageImagePermissionAsync()) co_return false;
  // Any result other than Saved becomes false, just like a refused permission above.
  co_return co_await AddToGalleryAsync(texture, fileName) == GallerySave::Saved;
}

}  // namespace Zorvan
