/*
 * Loads a picture from the assets or the web into the image on the same object. The static calls
 * add the component when it is first needed, so later requests for that image meet the same one.
 * Each request cancels the one before through Supersede and checks its own token after the wait,
 * so that a late result can't replace a newer picture.
 */
#include "app/ui/graphics/RemotePicture.h"

#include "app/assets/CachedImageLoader.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "engine/assets/AssetError.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

namespace {

std::shared_ptr<void> ReleaserOf(RemoteAssetManager& assets, std::string address) {
  // Points at nothing and exists for its deleter, which runs when the last owner lets go. It holds
  // the manager weakly, so a picture that outlives the manager releases nothing.
  return {nullptr, [manager = assets.weak_from_this(), address](void*) {
            if (const auto alive = manager.lock()) alive->ReleaseAsset(address);
          }};
}

}  // namespace

Task<> RemotePicture::ShowAsync(Image* image, std::string address, bool isNativeSize) {
  return image->Owner()->GetOrAdd<RemotePicture>()->LoadAssetAsync(std::move(address),
                                                                   isNativeSize);
}

void RemotePicture::ShowUrl(RawImage* image, std::string url) {
  image->Owner()->GetOrAdd<RemotePicture>()->DownloadAsync(std::move(url), false).Forget();
}

void RemotePicture::ShowUserIcon(RawImage* image, std::string url) {
  image->Owner()->GetOrAdd<RemotePicture>()->DownloadAsync(std::move(url), true).Forget();
}

void RemotePicture::OnDestroyed() {
  _latest.Cancel();
  _held = nullptr;
}

CancelToken RemotePicture::Supersede() {
  // The new source is in place before the old one is canceled. It is linked to the life token, so
  // the end of the widget cancels it too.
  std::exchange(_latest, CancelSource::Linked({LifeToken()})).Cancel();
  return _latest.Token();
}

Task<> RemotePicture::LoadAssetAsync(std::string address, bool isNativeSize) {
  const CancelToken token = Supersede();
  // By now the request before is already canceled, so an unknown address stops that one as well
  // and leaves the picture as it is.
  if (!AssetLoader::Current().Has(address)) co_return;
  std::shared_ptr<Sprite> sprite;
  try {
    sprite = co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<Sprite>(address, token);
  } catch (const AssetError&) {
    co_return;
  }
  // Taken before the checks that follow, so that a canceled request or an empty result also
  // releases the loaded asset.
  std::shared_ptr<void> held = ReleaserOf(*MainSystem::Instance()->RemoteAssets, address);
  token.ThrowIfCanceled();
  if (!sprite) co_return;
  _held = std::move(held);
  Get<Image>()->SetSprite(std::move(sprite));
  if (isNativeSize) Get<Image>()->SetNativeSize();
}

Task<> RemotePicture::DownloadAsync(std::string url, bool isUserIcon) {
  const CancelToken token = Supersede();
  Get<RawImage>()->ShowIfAny(nullptr);
  // Without an address a plain picture stays off, but a user icon goes on to its loader, which is
  // asked even then.
  if (url.empty() && !isUserIcon) co_return;
  std::shared_ptr<Texture> texture =
      co_await (isUserIcon ? CachedImageLoader::LoadUserIconAsync(url, token)
                           : CachedImageLoader::LoadImageAsync(url, token));
  token.ThrowIfCanceled();
  Get<RawImage>()->ShowIfAny(std::move(texture));
}

}  // namespace Zorvan
