#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/AssetError.h"
#include "engine/assets/BundleCache.h"
#include "engine/assets/Catalog.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioClip;
class Sprite;
class Texture;

// Makes an asset of a kind from a file's bytes, named by its key; throws when it can't. Every kind
// that can be loaded has one.
template <class T>
std::shared_ptr<T> DecodeAsset(std::string_view bytes, const std::string& key);
template <>
std::shared_ptr<std::string> DecodeAsset(std::string_view bytes, const std::string& key);
template <>
std::shared_ptr<Texture> DecodeAsset(std::string_view bytes, const std::string& key);
template <>
std::shared_ptr<Sprite> DecodeAsset(std::string_view bytes, const std::string& key);
template <>
std::shared_ptr<AudioClip> DecodeAsset(std::string_view bytes, const std::string& key);

// Finds assets by key: in the catalogues that were loaded, then among the files that come with the
// app. A key is exact but for its file suffix, which may be left out or another. Loaded assets live
// as long as somebody holds them.
class AssetLoader {
 public:
  static AssetLoader& Current();

  // The catalogue's id.
  Task<std::string> LoadCatalogAsync(std::string url, CancelToken token = {});
  void ForgetCatalogs();
  // Addresses and labels.
  std::set<std::string> KeysOf(const std::string& catalogId) const;
  std::set<std::string> AllKeys() const;

  // Downloads count the bundles of all keys and what those depend on, each once. Unknown keys add
  // nothing.
  std::int64_t DownloadSize(const std::vector<std::string>& keys);
  Task<> DownloadAsync(std::vector<std::string> keys,
                       std::function<void(std::int64_t done, std::int64_t total)> progress,
                       CancelToken token = {});
  BundleCache& Bundles() { return _bundles; }
  // Deletes the bundles that the catalogue does not name.
  void RemoveUnreferencedBundles(const std::string& catalogId);
  // Deletes the keys' own bundles, not those that they depend on or share with other keys.
  void RemoveOwnBundles(const std::vector<std::string>& keys);

  bool Has(std::string_view key) const;
  std::vector<std::string> KeysWithLabel(std::string_view label) const;

  // Fetches the asset's bundles first where they are missing.
  template <class T>
  Task<std::shared_ptr<T>> LoadAsync(std::string key, CancelToken token = {}) {
    co_await FetchAsync(key, token);
    token.ThrowIfCanceled();
    co_return Load<T>(key);
  }
  // At once; the asset's bundle must be on the device.
  template <class T>
  std::shared_ptr<T> Load(const std::string& key) {
    return DecodeAsset<T>(Read(key), key);
  }
  // Valid until bundles are closed or removed.
  std::string_view Read(const std::string& key);

 private:
  struct Place {
    const CatalogAsset* Asset;
    const Catalog* From;
  };

  std::optional<Place> Find(std::string_view key) const;
  std::vector<std::pair<CatalogBundle, std::string>> MissingBundles(
      const std::vector<std::string>& keys);
  Task<> FetchAsync(std::string key, CancelToken token);

  struct Loaded {
    Catalog Content;
    std::string BaseUrl;
    std::map<std::string, const CatalogAsset*, std::less<>> ByKey;
  };

  std::vector<std::unique_ptr<Loaded>> _catalogs;
  BundleCache _bundles;
  std::map<std::string, std::string, std::less<>> _ownFiles;
};

}  // namespace Zorvan
