#include "app/assets/RemoteAssetManager.h"

#include <algorithm>

#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/assets/NetworkUtils.h"
#include "engine/assets/AssetError.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Thing.h"

// The catalogue. Downloads, loading and objects have files of their own.
namespace Zorvan {

namespace {

const DeviceInfo& Info() {
  return Platform::Current().Device().Info;
}

}  // namespace

RemoteAssetManager::RemoteAssetManager() {
  Thing::ServeScenes();
}

RemoteAssetManager::~RemoteAssetManager() = default;

std::string RemoteAssetManager::RemoteURL() {
  return ZorvanServiceSettings::Current().S3Url + "/assets/builds/" + RemoteAssetPath + "/Android";
}

// Each version of the app has a catalogue of its own.
std::string RemoteAssetManager::CatalogName() {
  return "catalog_" + Info().AppVersion + ".json";
}
std::string RemoteAssetManager::CatalogHashName() {
  return "catalog_" + Info().AppVersion + ".hash";
}

Task<> RemoteAssetManager::InitializeAsync() {
  // A title that was left while it waited for the network may still be at it.
  if (!_setup.IsPending()) _setup = SetupAsync();
  return _setup;
}

Task<> RemoteAssetManager::SetupAsync() {
  co_await ClearAsync();
  while (!Info().IsNetworkReachable) co_await Delay(1);
  AssetLoader& loader = AssetLoader::Current();
  loader.ForgetCatalogs();
  ClearLocalizeCache();
  const std::string id = co_await loader.LoadCatalogAsync(CatalogURL());
  try {
    _currentHash = co_await GetCatalogHashManually();
  } catch (const Canceled&) {
    // Nobody has been told.
    throw DownloadError("download of " + CatalogHashURL() + " failed");
  }
  _catalogId = id;
  _validKeys = loader.KeysOf(id);
}

void RemoteAssetManager::Invalidate() {
  _currentHash.reset();
  _catalogId = "";
}

Task<bool> RemoteAssetManager::IsNewAssetAvailable() {
  if (!_currentHash || _currentHash->empty()) co_return false;
  const std::string published = co_await GetCatalogHashManually();
  const bool isNew = _currentHash && !published.empty() && published != *_currentHash;
  // Whoever hears of it leads the user back to the title; nobody needs to be told twice.
  if (isNew) _currentHash.reset();
  co_return isNew;
}

Task<std::string> RemoteAssetManager::GetCatalogHashManually() {
  return NetworkUtils::DownloadTextAsync(CatalogHashURL());
}

const std::set<std::string>& RemoteAssetManager::AllAssetKeys() {
  if (!_allAssetKeys) _allAssetKeys = AssetLoader::Current().AllKeys();
  return *_allAssetKeys;
}

const std::map<std::string, std::string>& RemoteAssetManager::AssetNameAddressDict() {
  if (!_assetNameAddressDict) {
    _assetNameAddressDict.emplace();
    for (const std::string& key : AllAssetKeys()) {
      const std::size_t slash = key.rfind('/');
      if (slash != std::string::npos) (*_assetNameAddressDict)[key.substr(slash + 1)] = key;
    }
  }
  return *_assetNameAddressDict;
}

void RemoteAssetManager::ClearLocalizeCache() {
  _allAssetKeys.reset();
  _assetNameAddressDict.reset();
}

}  // namespace Zorvan
