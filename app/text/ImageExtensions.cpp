/*
 * Loads sprites by address and puts them into images, either exactly as addressed or in the
 * variant for the current language. Each load suspends, so the image is held by a Ref and checked
 * again before it is touched.
 */
#include "app/text/ImageExtensions.h"

#include <algorithm>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/Image.h"

namespace Zorvan::ImageExtensions {

namespace {

// The address whose English variant this may be.
std::string WithoutLanguage(std::string address) {
  // Without a slash, find_last_of gives npos, and adding 1 wraps to 0, the start of the name.
  const std::size_t name = address.find_last_of('/') + 1;
  const std::size_t end = std::min(address.find('.', name), address.size());
  if (!std::string_view(address).substr(name, end - name).ends_with("-en")) return address;
  // "ui/en/title-en.png" becomes "ui/en/title.png" here and "ui/title.png" below. The suffix goes
  // first, as it lies behind the folder and leaves the name offset valid.
  address.erase(end - 3, 3);
  if (std::string_view(address).substr(0, name).ends_with("en/")) address.erase(name - 3, 3);
  return address;
}

RemoteAssetManager& Assets() {
  return *MainSystem::Instance()->RemoteAssets;
}

void Show(Image* image, std::shared_ptr<Sprite> sprite, bool isNativeSize) {
  // Decided before the move, which leaves the sprite pointer empty.
  const bool hasSize = isNativeSize && sprite;
  image->SetSprite(std::move(sprite));
  if (hasSize) image->SetNativeSize();
}

}  // namespace

Task<> SetSpriteAsync(Image* image, std::string address, bool isNativeSize, CancelToken token) {
  const Ref<Image> target = image;
  if (!AssetLoader::Current().Has(address)) co_return;
  std::shared_ptr<Sprite> sprite =
      co_await Assets().LoadAssetAsync<Sprite>(address, token);
  if (target && sprite) Show(target, std::move(sprite), isNativeSize);
}

Task<> SetSpriteByAddressOnCurrentLanguageAsync(Image* image, std::string address,
                                                bool isNativeSize) {
  const Ref<Image> target = image;
  std::shared_ptr<Sprite> sprite = co_await Assets().LoadOnCurrentLanguageAsync<Sprite>(address);
  // An empty sprite is passed on here, unlike in SetSpriteAsync, and so clears the image.
  if (target) Show(target, std::move(sprite), isNativeSize);
}

Task<> SetSpriteOnCurrentLanguageAsync(Image* image, bool isNativeSize) {
  // The current sprite's name serves as the address, so an image without a sprite has nothing to
  // start from.
  if (!image->GetSprite()) co_return;
  co_await SetSpriteByAddressOnCurrentLanguageAsync(
      image, WithoutLanguage(image->GetSprite()->Name), isNativeSize);
}

}  // namespace Zorvan::ImageExtensions
