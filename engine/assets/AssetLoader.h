#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/assets/AssetError.h"
#include "engine/assets/BundleCache.h"
#include "engine/assets/Catalog.h"
#include "engine/assets/FilesByKey.h"
#include "engine/core/FrameShare.h"
#include "engine/core/Task.h"
#include "engine/json/Json.h"

namespace Zorvan {

class AnimationClip;
class AudioClip;
class Sprite;
class Texture;

// Makes an asset of a kind from a file's bytes, named by its key; throws when it can't. Every kind
// that can be loaded has one, or a static FromFile with the same arguments; records come as JSON.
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

template <>
std::shared_ptr<AnimationClip> DecodeAsset(std::string_view bytes, const std::string& key);

// The files that a kind of asset is made of, the preferred first; empty for any.
template <class T>
constexpr std::string_view SuffixesOf() {
  if constexpr (std::is_same_v<T, Texture> || std::is_same_v<T, Sprite>) {
    return ".png .jpg .jpeg";
  } else if constexpr (std::is_same_v<T, AudioClip>) {
    return ".ogg .wav";
  } else if constexpr (std::is_same_v<T, AnimationClip>) {
    return ".anim .glb";
  } else if constexpr (requires { T::Suffixes; }) {
    return T::Suffixes;
  } else if constexpr (IsRecord<T>) {
    return ".json";
  } else {
    return {};
  }
}

// Finds assets by key: among the files that were added, in the catalogues that were loaded, then
// among the files that come with the app. A key is exact but for its file suffix, which may be left
// out or another. A loaded asset lives, and is the one that its key gives, as long as somebody
// holds it.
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
  // Before the first question about many keys: what earlier runs have downloaded is read on another
  // thread, to see that it is whole.
  Task<> CheckAsync(const std::vector<std::string>& keys);
  Task<> DownloadAsync(std::vector<std::string> keys,
                       std::function<void(std::int64_t done, std::int64_t total)> progress,
                       CancelToken token = {});
  BundleCache& Bundles() { return _bundles; }
  // Deletes the bundles that the catalogue does not name.
  void RemoveUnreferencedBundles(const std::string& catalogId);
  // Deletes the keys' own bundles, not those that they depend on or share with other keys.
  void RemoveOwnBundles(const std::vector<std::string>& keys);

  // Files that need no download, for the studio and for tests. A file's path below the folder is
  // its key.
  void AddFile(const std::string& key, std::string bytes);
  void AddFolder(const std::string& folder);

  // The whole key of the file that a key stands for.
  std::optional<std::string> Resolve(std::string_view key, std::string_view suffixes = {}) const;
  template <class T>
  std::optional<std::string> Resolve(std::string_view key) const {
    return Resolve(key, SuffixesOf<T>());
  }
  // All that it may stand for in the catalogues.
  std::vector<std::string> CatalogFilesOf(std::string_view key) const;
  bool Has(std::string_view key) const { return Resolve(key).has_value(); }
  bool IsOnDevice(const std::string& file);
  std::vector<std::string> KeysWithLabel(std::string_view label) const;

  // Downloads what is missing of a file and of all that it names, and has the models among them
  // read.
  Task<> FetchAsync(std::string key, std::string_view suffixes, CancelToken token = {});

  template <class T>
  Task<std::shared_ptr<T>> LoadAsync(std::string key, CancelToken token = {}) {
    if (!Held(key, typeid(T*))) co_await FetchAsync(key, SuffixesOf<T>(), token);
    token.ThrowIfCanceled();
    co_return Load<T>(key);
  }
  // At once; throws an AssetError unless the asset's bundle is on the device. Nothing here waits for
  // the network: whoever sends the bytes could hold up the app.
  template <class T>
  std::shared_ptr<T> Load(const std::string& key) {
    return std::static_pointer_cast<T>(Load(key, typeid(T*), SuffixesOf<T>(), Decode<T>));
  }
  // For what another file names. One that can't be read is reported and is none, so that it keeps
  // nobody from the rest.
  template <class T>
  std::shared_ptr<T> LoadPart(const std::string& key) {
    return std::static_pointer_cast<T>(LoadPart([&] { return Load<T>(key); }));
  }
  // Valid until bundles are closed or removed.
  std::string_view Read(const std::string& key, std::string_view suffixes = {});

 private:
  struct Place {
    const CatalogAsset* Asset;
    const Catalog* From;
  };
  struct LocalFile {
    std::string Path;
    std::optional<std::string> Bytes;
  };
  using Decoder = std::shared_ptr<void> (*)(std::string_view bytes, const std::string& key);

  template <class T>
  static std::shared_ptr<void> Decode(std::string_view bytes, const std::string& key) {
    if constexpr (requires { T::FromFile(bytes, key); }) {
      return T::FromFile(bytes, key);
    } else if constexpr (IsRecord<T>) {
      return std::make_shared<T>(FromJson<T>(bytes));
    } else {
      return DecodeAsset<T>(bytes, key);
    }
  }
  std::shared_ptr<void> Load(const std::string& key, std::type_index type,
                             std::string_view suffixes, Decoder decode);
  static std::shared_ptr<void> LoadPart(const std::function<std::shared_ptr<void>()>& load);
  std::shared_ptr<void> Held(const std::string& key, std::type_index type) const;

  // By its whole key.
  std::optional<Place> Find(std::string_view file) const;
  std::vector<BundleSource> BundlesOf(const std::vector<std::string>& keys) const;
  std::vector<BundleSource> MissingOf(std::vector<BundleSource> bundles);
  // Those that are not known yet, and become so.
  Task<std::vector<std::string>> FilesNamedByAsync(std::vector<std::string> files,
                                                   std::shared_ptr<std::set<std::string>> known,
                                                   CancelToken token);

  struct Loaded {
    Catalog Content;
    std::string BaseUrl;
    std::map<std::string, const CatalogAsset*, std::less<>> ByKey;
    std::map<std::string, std::vector<const CatalogAsset*>, std::less<>> ByLabel;
    FilesByKey Files;
  };
  static std::unique_ptr<Loaded> Open(const std::string& catalog, const std::string& url);
  std::vector<std::string> OwnFilesOf(std::string_view key) const;

  std::vector<std::unique_ptr<Loaded>> _catalogs;
  BundleCache _bundles;
  std::map<std::string, LocalFile, std::less<>> _added;
  FilesByKey _addedFiles;
  // By their folder, which is read once.
  mutable std::map<std::string, FilesByKey> _ownFolders;
  std::map<std::string, LocalFile, std::less<>> _ownFiles;
  std::map<std::pair<std::string, std::type_index>, std::weak_ptr<void>> _held;
  std::size_t _nested = 0;
  // For all that is fetched at the same time.
  FrameShare _fetching;
};

// "@key" in a template; an empty text is none, and so is what can't be read.
template <class T>
bool ReadTuned(std::string_view text, std::shared_ptr<T>& asset) {
  if (text.starts_with('@')) text.remove_prefix(1);
  asset = text.empty() ? nullptr
                       : AssetLoader::Current().LoadPart<std::remove_const_t<T>>(std::string(text));
  return true;
}

// For a flow that means nothing without the asset: it ends here when that is none.
template <class T>
const T& Needed(const std::shared_ptr<T>& asset) {
  if (!asset) throw AssetError("what is needed here can't be read, or was never named");
  return *asset;
}

}  // namespace Zorvan
