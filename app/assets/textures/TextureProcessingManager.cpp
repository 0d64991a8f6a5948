/*
 * Serves pictures by URL from a file cache, and makes framed versions of gift photos beside them.
 * A request tries the cached file first and downloads the picture when that gives nothing, then
 * stores it as PNG for the next time. Framing starts from the same plain photo, fetched through
 * the same path, and its result is found again under a second name made from the same URL. Files
 * are what the calls share: one call leaves a picture, a later one finds it by its name alone.
 */
#include "app/assets/textures/TextureProcessingManager.h"

#include <system_error>

#include "app/assets/NetworkUtils.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterPhotoItemGiftController.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tasks.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

constexpr const char* Folder = "Texture";

FileStore& Files() {
  return Platform::Current().Cache();
}

// Pictures from different places may have the same name. Very long names fit no file system.
std::string FilePathOf(const std::string& url, const std::string& kind = "") {
  // "a/b/cat.png" gives "cat.png". Without a slash, npos + 1 wraps round to 0 and the whole text
  // is the name.
  std::string name = url.substr(url.rfind('/') + 1);
  // The front is cut, not the end, so that the file extension stays.
  if (name.size() > 100) name.erase(0, name.size() - 100);
  // The hash covers the whole URL, so equal last parts from different places get different files.
  // For one URL, the kind keeps the plain and the framed picture apart.
  return std::string(Folder) + "/" + Sha256Hex(url).substr(0, 32) + kind + "_" + name;
}
std::string CombinedFilePathOf(const std::string& url) {
  return FilePathOf(url, "_combined");
}

Task<std::shared_ptr<Texture>> LoadTextureAsync(std::string filePath) {
  return OnWorker([files = Files(), filePath] {
    const std::optional<std::string> file = files.Read(filePath);
    // A file that can't be read gives null and not an error, which callers have to check.
    return file ? Texture::Decode(*file) : nullptr;
  });
}

}  // namespace

void TextureProcessingManager::OnCreate() {
  // The accessor in the header dereferences this, so nothing may be framed before OnCreate has
  // run.
  _nftTextureProcessingController = Owner()->Add<Zorvan::NftTextureProcessingController>();
}

Task<std::shared_ptr<Texture>> TextureProcessingManager::DownloadOrLoadTextureAsync(
    std::string url) {
  const std::string filePath = FilePathOf(url);
  if (Files().Exists(filePath)) {
    // A file that is there but yields no picture doesn't end the request: it is downloaded anew
    // and written over.
    if (const auto known = co_await LoadTextureAsync(filePath)) co_return known;
  }

  std::shared_ptr<Texture> texture;
  try {
    texture = co_await NetworkUtils::DownloadTexture2DAsync(url);
  } catch (const Canceled&) {
    co_return Texture::White();
  }
  const std::string png = co_await OnWorker([texture] { return texture->EncodePng(); });
  try {
    Files().Write(filePath, png);
  } catch (const std::system_error&) {
    // It will be downloaded again.
  }
  co_return texture;
}

Task<std::shared_ptr<Texture>> TextureProcessingManager::GetOrCreateCombinedTextureAsync(
    Box<GiftedItemInfo> giftedItemInfo, std::int32_t masterItemId) {
  if (!giftedItemInfo) co_return Texture::White();
  // A full disk has no room for the framed photo.
  if (!co_await OrFalse(CombineTextures(giftedItemInfo, masterItemId), {})) {
    co_return co_await DownloadOrLoadTextureAsync(giftedItemInfo->PhotoUrl);
  }
  // CombineTextures also ends normally without making a file, as for T-shirts or an unknown item.
  // Then there is nothing to read here and the result is null.
  co_return co_await LoadTextureAsync(CombinedFilePathOf(giftedItemInfo->PhotoUrl));
}

Task<> TextureProcessingManager::CombineTextures(Box<GiftedItemInfo> giftedItemInfo,
                                                 std::int32_t masterItemId) {
  if (!giftedItemInfo) co_return;
  const MasterPhotoItemGift* found =
      MasterDataManager::Current().PhotoItemGift->GetRecordById(masterItemId);
  // T-shirts wear the plain photo.
  if (!found || found->Type == EnumPhotoItemType::T_SHIRT) co_return;
  // Copied before the first co_await, so that the rest doesn't depend on the table's pointer while
  // this is suspended.
  const MasterPhotoItemGift gift = *found;

  const std::string filePath = CombinedFilePathOf(giftedItemInfo->PhotoUrl);
  // The file's existence alone counts as done, so a framed picture is not made again until the
  // cache is removed.
  if (Files().Exists(filePath)) co_return;
  const auto photo = co_await DownloadOrLoadTextureAsync(giftedItemInfo->PhotoUrl);
  if (photo == Texture::White()) co_return;
  co_await NftTextureProcessingController().CombineTexturesAsync(gift, giftedItemInfo, filePath,
                                                                 photo, gift.Param1);
}

Task<> TextureProcessingManager::CombineTextures(List<ItemDetails> items) {
  // One after another, so a photo that comes twice in the list is already in the cache the second
  // time.
  for (const ItemDetails& item : items) {
    co_await CombineTextures(item.GiftedItemInfo, item.MasterItemId);
  }
}

void TextureProcessingManager::RemoveCacheTexture() {
  Files().Delete(Folder);
}

}  // namespace Zorvan
