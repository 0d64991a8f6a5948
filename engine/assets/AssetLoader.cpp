/*
 * Keeps the loaded catalogues and works out from them which bundles a set of keys needs, which are
 * still to be downloaded and which to delete; it also makes texts, pictures, sprites and sounds
 * from a file's bytes. A catalogue is read, checked and indexed on a worker, and joins the list
 * only if that succeeds. Checking, sizing and downloading share the step from keys to bundles, and
 * the latter two then leave out what is on the device. Keys are looked up in the catalogues loaded
 * so far, so those come first.
 */
#include "engine/assets/AssetLoader.h"

#include <algorithm>

#include "engine/assets/LoadedBytes.h"
#include "engine/assets/PicturesAhead.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/audio/SoundPieces.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Tasks.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"
#include "engine/store/MappedMemory.h"

namespace Zorvan {

namespace {

// Of a catalogue's bundles, whatever it announces: they must not fill the disk.
constexpr std::int64_t MostBytes = std::int64_t{4} << 30;
// Far more than we have. Some questions go through all of them.
constexpr std::size_t MostAssets = 100'000;
// Files that differ only in their suffix. Whoever names one of them looks at all.
constexpr std::size_t MostAlike = 64;

// A key that is a file's whole key stands for that file alone.
std::set<std::string> CatalogFilesOfAll(const AssetLoader& loader,
                                        const std::vector<std::string>& keys) {
  std::set<std::string> all;
  for (const std::string& key : keys) {
    std::vector<std::string> files = loader.CatalogFilesOf(key);
    // With bell.ogg and bell.wav in the catalogues, "bell" stands for both, while "bell.wav"
    // leaves out the other.
    if (std::ranges::count(files, key) > 0) files = {key};
    all.insert(files.begin(), files.end());
  }
  return all;
}

}  // namespace

template <>
std::shared_ptr<std::string> DecodeAsset(std::string_view bytes, const std::string& key) {
  return std::make_shared<std::string>(bytes);
}

template <>
std::shared_ptr<Texture> DecodeAsset(std::string_view bytes, const std::string& key) {
  // Pictures opened ahead are asked for by their whole key, so a key without its suffix is
  // resolved first. The bytes are opened here only if none was ready.
  const std::string file = AssetLoader::Current().Resolve<Texture>(key).value_or(key);
  std::shared_ptr<Texture> texture = PicturesAhead::Current().Take(file);
  if (!texture) {
    texture = PicturesAhead::Open(bytes);
    if (!texture) throw AssetError("\"" + key + "\" is no picture");
    if (Platform::IsWatched()) texture->Pixels();
  }
  texture->Name = key;
  return texture;
}

template <>
std::shared_ptr<Sprite> DecodeAsset(std::string_view bytes, const std::string& key) {
  // The bytes go unused: loading the texture by the same key lets the sprite share the one that
  // others may hold already.
  return std::make_shared<Sprite>(AssetLoader::Current().Load<Texture>(key));
}

template <>
std::shared_ptr<AudioClip> DecodeAsset(std::string_view bytes, const std::string& key) {
  const std::shared_ptr<AudioClip> clip = OpenAudio(std::string(bytes), key);
  return CountLoaded(clip, SoundPieces::MostKept(clip->Frames()) * clip->Channels() * sizeof(float));
}

AssetLoader& AssetLoader::Current() {
  static AppStatic<AssetLoader> loader{[] {
    App::Current().OnPhase(FramePhase::Destruction, MappedMemory::LetRest);
    return AssetLoader();
  }};
  return *loader;
}

Task<std::string> AssetLoader::LoadCatalogAsync(std::string url, CancelToken token) {
  HttpRequest request;
  request.Url = url;
  HttpResponse response = co_await SendHttp(std::move(request), token);
  if (!response.IsSuccess()) throw AssetError("no catalogue at " + url + ": " + response.Error);
  auto loaded = co_await OnWorker(
      [url, json = std::move(response.Body)] { return Open(json, url); });
  std::string id = loaded->Content.Id;
  _catalogs.push_back(std::move(loaded));
  co_return id;
}

std::unique_ptr<AssetLoader::Loaded> AssetLoader::Open(const std::string& catalog,
                                                       const std::string& url) {
  auto loaded = std::make_unique<Loaded>();
  loaded->Content = FromJson<Catalog>(catalog);
  std::int64_t rest = MostBytes;
  for (const CatalogBundle& bundle : loaded->Content.Bundles) {
    // Taking sizes off what is left avoids a sum that could overflow. After a bundle of 3 GiB, 1
    // GiB is left and one of 2 GiB is refused. A negative size would add room, so it is refused
    // too.
    if (bundle.Size < 0 || bundle.Size > rest)
      throw AssetError("the catalogue at " + url + " announces too much");
    rest -= bundle.Size;
  }
  if (loaded->Content.Assets.size() > MostAssets)
    throw AssetError("the catalogue at " + url + " has too many files");
  const auto bundles = static_cast<std::int32_t>(loaded->Content.Bundles.size());
  for (const CatalogAsset& asset : loaded->Content.Assets) {
    // Later code indexes bundles without asking again, and RemoveOwnBundles reads the first one,
    // so an asset must have one at least.
    const bool isSound = !asset.Bundles.empty() &&
                         std::all_of(asset.Bundles.begin(), asset.Bundles.end(),
                                     [&](std::int32_t i) { return i >= 0 && i < bundles; });
    if (!isSound) throw AssetError("the catalogue at " + url + " names a bundle that it lacks");
    // The indexes point into Content, which therefore must not change once they are built. Of two
    // assets with the same key, the first is the one found by it.
    loaded->ByKey.emplace(asset.Key, &asset);
    for (const String& label : asset.Labels) loaded->ByLabel[label].push_back(&asset);
    if (loaded->Files.Add(asset.Key) > MostAlike)
      throw AssetError("the catalogue at " + url + " has too many files of one name");
  }
  // "packs/list.json" gives "packs/". Without a slash, npos + 1 wraps to 0 and the base is empty.
  loaded->BaseUrl = url.substr(0, url.rfind('/') + 1);
  return loaded;
}

void AssetLoader::ForgetCatalogs() {
  _catalogs.clear();
  // Only weak pointers are dropped: assets in use live on, but the next load of their key makes a
  // new one. Downloaded bundles are not touched here.
  _held.clear();
  PicturesAhead::Current().Clear();
}

std::set<std::string> AssetLoader::KeysOf(const std::string& catalogId) const {
  std::set<std::string> keys;
  for (const auto& catalog : _catalogs) {
    if (catalog->Content.Id != catalogId) continue;
    for (const CatalogAsset& asset : catalog->Content.Assets) {
      keys.insert(asset.Key);
      for (const String& label : asset.Labels) keys.insert(label);
    }
  }
  return keys;
}

std::set<std::string> AssetLoader::AllKeys() const {
  std::set<std::string> keys;
  for (const auto& catalog : _catalogs) keys.merge(KeysOf(catalog->Content.Id));
  return keys;
}

std::vector<std::string> AssetLoader::KeysWithLabel(std::string_view label) const {
  std::vector<std::string> keys;
  for (const auto& catalog : _catalogs) {
    const auto labelled = catalog->ByLabel.find(label);
    if (labelled == catalog->ByLabel.end()) continue;
    for (const CatalogAsset* asset : labelled->second) keys.push_back(asset->Key);
  }
  return keys;
}

std::optional<AssetLoader::Place> AssetLoader::Find(std::string_view file) const {
  // Catalogues are asked in the order they were loaded, and the first that has the file wins.
  for (const auto& catalog : _catalogs) {
    const auto found = catalog->ByKey.find(file);
    if (found != catalog->ByKey.end()) return Place{found->second, &catalog->Content};
  }
  return std::nullopt;
}

std::vector<BundleSource> AssetLoader::BundlesOf(const std::vector<std::string>& keys) const {
  const std::set<std::string> files = CatalogFilesOfAll(*this, keys);
  std::vector<BundleSource> bundles;
  for (const auto& catalog : _catalogs) {
    // Indices mean something only within their own catalogue, so each has its own set. Files that
    // need bundles 0 and 2, and 1 and 2, give 0, 1 and 2 once each. A key counts both as a file
    // and as a label.
    std::set<std::int32_t> needed;
    for (const std::string& file : files) {
      if (const auto found = catalog->ByKey.find(file); found != catalog->ByKey.end()) {
        needed.insert(found->second->Bundles.begin(), found->second->Bundles.end());
      }
    }
    for (const std::string& key : keys) {
      const auto labelled = catalog->ByLabel.find(key);
      if (labelled == catalog->ByLabel.end()) continue;
      for (const CatalogAsset* asset : labelled->second)
        needed.insert(asset->Bundles.begin(), asset->Bundles.end());
    }
    for (const std::int32_t index : needed) {
      const CatalogBundle& bundle = catalog->Content.Bundles[index];
      bundles.emplace_back(bundle, catalog->BaseUrl + bundle.Name.Str());
    }
  }
  return bundles;
}

std::vector<BundleSource> AssetLoader::MissingOf(std::vector<BundleSource> bundles) {
  std::erase_if(bundles, [this](const BundleSource& one) { return _bundles.Has(one.first); });
  return bundles;
}

Task<> AssetLoader::CheckAsync(const std::vector<std::string>& keys) {
  // The keys are turned into bundles during this call, so the task does not hold on to the
  // caller's list.
  return _bundles.CheckAsync(BundlesOf(keys));
}

std::int64_t AssetLoader::DownloadSize(const std::vector<std::string>& keys) {
  std::int64_t size = 0;
  for (const auto& [bundle, url] : MissingOf(BundlesOf(keys))) size += bundle.Size;
  return size;
}

Task<> AssetLoader::DownloadAsync(std::vector<std::string> keys,
                                  std::function<void(std::int64_t, std::int64_t)> progress,
                                  CancelToken token) {
  const std::vector<BundleSource> bundles = BundlesOf(keys);
  // What is missing is asked only after the check, so that the answer rests on what it found.
  co_await _bundles.CheckAsync(bundles);
  const std::vector<BundleSource> missing = MissingOf(bundles);
  std::int64_t total = 0, done = 0;
  for (const auto& [bundle, url] : missing) total += bundle.Size;
  // Bundles come one after another, and done is the size of the finished ones: of 30 and 70 bytes,
  // 20 received of the second report 50 of 100. With nothing missing, progress is not called.
  for (const auto& [bundle, url] : missing) {
    co_await _bundles.DownloadAsync(
        bundle, url,
        [progress, done, total](std::int64_t received) {
          if (progress) progress(done + received, total);
        },
        token);
    done += bundle.Size;
  }
}

void AssetLoader::RemoveUnreferencedBundles(const std::string& catalogId) {
  // Only this catalogue's hashes are spared, so bundles that just another loaded catalogue names
  // go as well. An id that is not loaded spares none.
  std::set<std::string> hashes;
  for (const auto& catalog : _catalogs) {
    if (catalog->Content.Id != catalogId) continue;
    for (const CatalogBundle& bundle : catalog->Content.Bundles) hashes.insert(bundle.Hash);
  }
  _bundles.RemoveAllBut(hashes);
}

void AssetLoader::RemoveOwnBundles(const std::vector<std::string>& keys) {
  const std::set<std::string> files = CatalogFilesOfAll(*this, keys);
  for (const auto& catalog : _catalogs) {
    // An asset's first bundle is its own, and the others are those it depends on. If a and b both
    // have bundle 3 first, removing a alone leaves it in place, since b puts it among the shared
    // ones.
    std::set<std::int32_t> own, shared;
    for (const CatalogAsset& asset : catalog->Content.Assets) {
      (files.contains(asset.Key.Str()) ? own : shared).insert(asset.Bundles[0]);
    }
    for (const std::int32_t bundle : own) {
      if (!shared.contains(bundle)) _bundles.Remove(catalog->Content.Bundles[bundle]);
    }
  }
}

}  // namespace Zorvan
