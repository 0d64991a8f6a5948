/*
 * Makes sources that hold a name for comparing and a loader that runs when a slot shows them. The
 * name begins with the kind, so the same text as an asset and as a web address stays two pictures.
 * Richer kinds fall back on plainer ones: a character on its user icon, that on the profile icon,
 * and a gift without a photo on the item's thumbnail. A result without a sprite means that there
 * is no picture.
 */
#include "app/ui/pictures/PictureSource.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/api/ops/item/ItemDetailsExtensions.h"
#include "app/assets/CachedImageLoader.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/assets/textures/TextureProcessingManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "engine/assets/AssetError.h"

namespace Zorvan {

namespace {

using Loaded = PictureSource::Loaded;

constexpr const char* ProfileIcon = "imgProfileDefault@2x";

Loaded ToLoaded(std::shared_ptr<Texture> texture) {
  if (!texture || texture == CachedImageLoader::DefaultTexture()) return {};
  return {std::make_shared<Sprite>(std::move(texture))};
}

Task<Loaded> LoadAssetAsync(std::string key, CancelToken token) {
  // A key that resolves to nothing ends here as missing, without a load.
  if (!AssetLoader::Current().Resolve<Sprite>(key)) co_return Loaded();
  // Held only weakly, since a picture on show may outlast the manager.
  const auto assets = MainSystem::Instance()->RemoteAssets->weak_from_this();
  std::shared_ptr<Sprite> sprite;
  try {
    sprite = co_await assets.lock()->LoadAssetAsync<Sprite>(key, token);
  } catch (const AssetError&) {
    co_return Loaded();
  }
  // The pointer is null, yet the deleter still runs when the last copy goes. So the asset is
  // released once for this load, unless the manager has gone first.
  std::shared_ptr<void> held(nullptr, [assets, key](void*) {
    if (const auto alive = assets.lock()) alive->ReleaseAsset(key);
  });
  co_return Loaded{std::move(sprite), std::move(held)};
}

Task<Loaded> LoadUserIconAsync(std::string url, CancelToken token) {
  if (!url.empty()) {
    const auto icon = ToLoaded(
        co_await CachedImageLoader::LoadImageAsync(url, token, CachedImageLoader::LongestIconSide));
    if (icon.Sprite) co_return icon;
  }
  // Reached with an empty address as well as with one that gave no picture.
  co_return co_await LoadAssetAsync(ProfileIcon, token);
}

Task<Loaded> LoadCharacterAsync(std::string characterId, CancelToken token) {
  std::string url;
  try {
    const auto profiles = co_await NetworkClientCharacter::Current().RequestCharacterGetProfile(
        {characterId}, RequestLevel::Silent, token);
    if (!profiles.empty()) url = profiles[0].CharacterPublicProfile->IconPath.Str();
  } catch (const Canceled&) {
    // Throws on only if this load itself was cancelled. Otherwise the address stays empty and the
    // profile icon is shown.
    token.ThrowIfCanceled();
  }
  co_return co_await LoadUserIconAsync(std::move(url), token);
}

Task<Loaded> LoadFramedPhotoAsync(Box<GiftedItemInfo> gift, std::int32_t masterItemId) {
  co_return ToLoaded(
      co_await MainSystem::Instance()->TextureProcessingManager->GetOrCreateCombinedTextureAsync(
          gift, masterItemId));
}

}  // namespace

PictureSource PictureSource::Asset(std::string key) {
  if (key.empty()) return {};
  return {"asset " + key, [key](CancelToken token) { return LoadAssetAsync(key, token); }};
}

PictureSource PictureSource::LocalizedAsset(std::string key) {
  // The variant is chosen when the source is made, not when it loads, so a change of language
  // needs a new source. Its name holds the chosen address, which lets a slot see that the picture
  // differs.
  const std::string own = RemoteAssetManager::AddressInCurrentLanguage(key);
  return Asset(AssetLoader::Current().Resolve<Sprite>(own) ? own : std::move(key));
}

PictureSource PictureSource::Url(std::string url) {
  if (url.empty()) return {};
  return {"url " + url, [url](CancelToken token) -> Task<Loaded> {
            co_return ToLoaded(co_await CachedImageLoader::LoadImageAsync(url, token));
          }};
}

PictureSource PictureSource::UserIcon(std::string url) {
  // Unlike Url, an empty address still makes a source here, because the profile icon is to be
  // shown for it.
  return {"icon " + url, [url](CancelToken token) { return LoadUserIconAsync(url, token); }};
}

PictureSource PictureSource::Character(std::string characterId) {
  return {"character " + characterId,
          [characterId](CancelToken token) { return LoadCharacterAsync(characterId, token); }};
}

PictureSource PictureSource::Item(std::int32_t masterItemId) {
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(masterItemId);
  return item ? Asset(MasterItemExtensions::ThumbnailAddress(*item)) : PictureSource();
}

PictureSource PictureSource::Item(const ItemDetails& copy) {
  const MasterItem* item = GetMasterItem(copy);
  // The order of the checks matters: copies that aren't gifts leave first, then message gifts with
  // a picture of their own, then gifts without a photo. Only the rest get a framed photo.
  if (!item || !IsGiftedItem(copy)) return Item(copy.MasterItemId);
  if (MasterItemExtensions::IsReceivedMessageItemGift(*item))
    return Asset(MasterItemExtensions::LocalizedAddressS(*item));
  const Box<GiftedItemInfo> gift = copy.GiftedItemInfo;
  if (gift->PhotoUrl.empty()) return Item(copy.MasterItemId);
  const std::int32_t id = copy.MasterItemId;
  // The id is part of the name because the framed picture is made from both, so one photo on two
  // items counts as two pictures. The loader ignores the token; a slot that has moved on drops the
  // late result itself.
  return {"photo " + std::to_string(id) + " " + gift->PhotoUrl.Str(),
          [gift, id](CancelToken) { return LoadFramedPhotoAsync(gift, id); }};
}

}  // namespace Zorvan
