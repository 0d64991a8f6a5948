/*
 * Finds the file that a key means and makes an asset of its bytes. Resolve asks the added files
 * first, then the catalogues, then the app's own folder; Read takes the bytes of the chosen file
 * from memory, disk or an open bundle, and Load decodes them. FetchAsync goes ahead of that: it
 * downloads a file and, round by round, what it names, and has models and some pictures read on
 * other threads. The loader doesn't own what it gives out: _held has weak pointers, so an asset is
 * shared only while somebody still uses it.
 */
#include <algorithm>
#include <filesystem>

#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/AssetReferences.h"
#include "engine/assets/PicturesAhead.h"
#include "engine/assets/ReadTuned.h"
#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/graphics/Sprite.h"
#include "engine/model/SharedModel.h"
#include "engine/store/ReadFile.h"
#include "engine/text/Ascii.h"

// From a key to its file, and from there to the asset.
namespace Zorvan {

namespace {

namespace fs = std::filesystem;

// Assets are read within each other; no sound file needs a longer chain.
constexpr std::size_t MostNested = 24;

// "a.glb#b" gives "a.glb"; without a '#', find returns npos and the key stays whole. The result is
// a view into the key that was passed.
std::string_view WithoutFragment(std::string_view key) {
  return key.substr(0, key.find('#'));
}

// Only the file's suffix is lowered, so the wanted one must be in lower case already.
bool HasSuffix(std::string_view file, std::string_view suffix) {
  return Ascii::Lower(file.substr(WithoutSuffix(file).size())) == suffix;
}

// The exact key wins if its suffix is wanted or it has none. After that the order of the suffixes
// decides, not that of the files: for "a" with ".png .jpg", "a.png" is taken even when "a.jpg" is
// listed before it.
std::optional<std::string> Choose(const std::vector<std::string>& files, std::string_view key,
                                  std::string_view suffixes) {
  const std::vector<std::string_view> wanted = SplitTuned(suffixes, ' ');
  const auto fits = [&](std::string_view file) {
    return wanted.empty() || WithoutSuffix(file) == file ||
           std::ranges::any_of(wanted, [&](std::string_view one) { return HasSuffix(file, one); });
  };
  if (std::ranges::count(files, key) > 0 && fits(key)) return std::string(key);
  for (const std::string_view suffix : wanted) {
    for (const std::string& file : files) {
      if (HasSuffix(file, suffix)) return file;
    }
  }
  // Here no file has a wanted suffix, so this finds one without a suffix, or the first of all when
  // no suffixes were given.
  const auto any = std::ranges::find_if(files, fits);
  return any == files.end() ? std::nullopt : std::optional(*any);
}

// The casts hold only because the type is part of the key in _held. A texture or sprite can be
// destroyed while somebody still has a pointer to it, so a live pointer alone is not enough.
bool IsUsable(const std::shared_ptr<void>& asset, std::type_index type) {
  if (!asset) return false;
  if (type == typeid(Texture*)) return !static_cast<Texture*>(asset.get())->IsDestroyed();
  return type != typeid(Sprite*) || !static_cast<Sprite*>(asset.get())->IsDestroyed();
}

// What other threads work on for one fetch.
struct Readings {
  bool AreOver() const {
    return std::ranges::all_of(Models, SharedModel::IsOver) &&
           std::ranges::none_of(Pictures, [](const std::string& file) {
             return PicturesAhead::Current().IsDecoding(file);
           });
  }

  std::vector<SharedModel::Reading> Models;
  std::vector<std::string> Pictures;
};

}  // namespace

void AssetLoader::AddFile(const std::string& key, std::string bytes) {
  _added[key] = {.Bytes = std::move(bytes)};
  _addedFiles.Add(key);
  // The key may now lead to another file, as added ones go before the others. Assets in use stay
  // with their owners; only later loads start anew.
  _held.clear();
  PicturesAhead::Current().Clear();
}

void AssetLoader::AddFolder(const std::string& folder) {
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    // The key is relative to the folder, with forward slashes: "x/ui/a.png" in the folder "x"
    // becomes "ui/a.png".
    const std::string key = entry.path().lexically_relative(folder).generic_string();
    // Only the path is kept here; Read gets the bytes when they are first asked for.
    _added[key] = {.Path = entry.path()};
    _addedFiles.Add(key);
  }
  _held.clear();
  PicturesAhead::Current().Clear();
}

std::vector<std::string> AssetLoader::CatalogFilesOf(std::string_view key) const {
  std::vector<std::string> files;
  for (const auto& catalog : _catalogs) {
    std::ranges::move(catalog->Files.Find(WithoutFragment(key)), std::back_inserter(files));
  }
  return files;
}

std::vector<std::string> AssetLoader::OwnFilesOf(std::string_view key) const {
  // By one name only: whoever thinks of others would have a folder kept again under each.
  const bool isUsual = fs::path(key).lexically_normal().native() == key;
  // Keys must stay below the asset folder, so ".." anywhere and a leading '/' find nothing, nor
  // does an unusual spelling such as "a//b".
  if (!isUsual || key.find("..") != key.npos || key.starts_with('/')) return {};
  // Without a '/', npos + 1 wraps round to 0, and the folder is empty: the asset folder itself.
  const std::string folder(key.substr(0, key.rfind('/') + 1));
  const std::string path = AssetFolder() + "/" + folder;
  std::error_code error;
  // A folder is listed once and then answered from _ownFolders. One that isn't there gets no
  // entry, so wrong keys don't fill the map.
  if (!_ownFolders.contains(path) && !fs::is_directory(path, error)) return {};
  const auto [files, isNew] = _ownFolders.try_emplace(path);
  if (isNew) {
    for (const auto& entry : fs::directory_iterator(path, error)) {
      if (entry.is_regular_file(error))
        files->second.Add(folder + entry.path().filename().string());
    }
  }
  return files->second.Find(key);
}

std::optional<std::string> AssetLoader::Resolve(std::string_view key,
                                                std::string_view suffixes) const {
  // A key such as "#b" is empty after this and names no file.
  key = WithoutFragment(key);
  if (key.empty()) return std::nullopt;
  if (auto added = Choose(_addedFiles.Find(key), key, suffixes)) return added;
  if (auto downloaded = Choose(CatalogFilesOf(key), key, suffixes)) return downloaded;
  return Choose(OwnFilesOf(key), key, suffixes);
}

// Added files and the app's own have no place in a catalogue and count as present. For the others
// the first bundle decides, the same one that Read opens.
bool AssetLoader::IsOnDevice(const std::string& file) {
  const auto place = _added.contains(file) ? std::nullopt : Find(file);
  return !place || _bundles.Has(place->From->Bundles[place->Asset->Bundles[0]]);
}

std::string_view AssetLoader::Read(const std::string& key, std::string_view suffixes) {
  const std::optional<std::string> file = Resolve(key, suffixes);
  // Resolve fails both for an unknown key and for one whose files have other suffixes; Has tells
  // the two apart.
  if (!file && Has(key)) throw WrongAssetKind("\"" + key + "\" is an asset of another kind");
  if (!file) throw AssetError("there is no asset \"" + key + "\"");
  const auto added = _added.find(*file);
  // An added file hides a downloaded one of the same name, so the catalogues aren't asked then.
  if (const auto place = added == _added.end() ? Find(*file) : std::nullopt) {
    const Bundle* bundle = _bundles.Open(place->From->Bundles[place->Asset->Bundles[0]]);
    const std::string_view* bytes = bundle ? bundle->Find(*file) : nullptr;
    if (!bytes) throw AssetError("\"" + key + "\" has not been downloaded");
    return *bytes;
  }
  LocalFile& local =
      added != _added.end()
          ? added->second
          : _ownFiles.try_emplace(*file, LocalFile{.Path = AssetFolder() + "/" + *file})
                .first->second;
  // The bytes are kept, and the returned view points into them. After a failed read they stay
  // unset, so the next call tries again.
  if (!local.Bytes) local.Bytes = ReadFile(local.Path);
  if (!local.Bytes) throw AssetError("\"" + key + "\" can't be read");
  return *local.Bytes;
}

// Gives the files for the next round of FetchAsync. The set of known files is shared by all
// rounds, so a file comes up once, and files that name each other come to an end. The given files
// must be on the device already, as Read throws otherwise.
Task<std::vector<std::string>> AssetLoader::FilesNamedByAsync(
    std::vector<std::string> files, std::shared_ptr<std::set<std::string>> known,
    CancelToken token) {
  std::vector<std::string> named;
  std::set<std::string> keys;
  for (const std::string& file : files) {
    if (!AssetReferences::CanHaveAny(file)) continue;
    if (!_fetching.IsLeft()) co_await NextFrame(token);
    for (const std::string& key : AssetReferences::Of(Read(file), file)) {
      if (!keys.insert(key).second) continue;
      // Which file of that name is meant shows only when it is loaded.
      const std::string_view name = WithoutFragment(key);
      for (const auto& some : {_addedFiles.Find(name), CatalogFilesOf(name), OwnFilesOf(name)}) {
        for (const std::string& one : some) {
          if (known->insert(one).second) named.push_back(one);
        }
      }
    }
  }
  co_return named;
}

Task<> AssetLoader::FetchAsync(std::string key, std::string_view suffixes, CancelToken token) {
  token.ThrowIfCanceled();
  const std::optional<std::string> first = Resolve(key, suffixes);
  // An unknown key is no error here; Read throws when it is loaded.
  if (!first) co_return;
  const auto known = std::make_shared<std::set<std::string>>(std::set{*first});
  bool hasModel = false;
  // If "a.scene" names "b.glb" and that names "c.png", the rounds are these three files in turn,
  // and the empty fourth ends the loop.
  for (std::vector<std::string> files{*first}; !files.empty();
       files = co_await FilesNamedByAsync(files, known, token)) {
    co_await DownloadAsync(files, nullptr, token);
    // Stays true for later rounds, since the textures of a model come up only in the round after
    // it.
    hasModel |= std::ranges::any_of(files, AssetReferences::IsModel);
    Readings readings;
    PicturesAhead& ahead = PicturesAhead::Current();
    for (const std::string& file : files) {
      if (!_fetching.IsLeft()) co_await NextFrame(token);
      // Models are always begun. A picture is begun only if no texture of it is held, and either a
      // model has come up or it is the requested file itself and there is no time to decode it
      // now.
      if (AssetReferences::IsModel(file)) {
        readings.Models.push_back(SharedModel::BeginReading(Read(file), file));
      } else if (PicturesAhead::IsPicture(file) && !Held(file, typeid(Texture*)) &&
                 !Held(std::string(WithoutSuffix(file)), typeid(Texture*)) &&
                 (hasModel || (file == first && !ahead.HasTimeNowFor(Read(file).size())))) {
        ahead.Begin(file, Read(file));
        readings.Pictures.push_back(file);
      }
    }
    // Always for a frame at least: what happens must not depend on what another app has read.
    if (readings.Models.empty() && readings.Pictures.empty()) continue;
    co_await WaitUntil([readings] { return readings.AreOver(); }, token);
  }
}

// Null also for an asset that nobody owns any more or that was destroyed; Load then decodes it
// anew and replaces the entry.
std::shared_ptr<void> AssetLoader::Held(const std::string& key, std::type_index type) const {
  const auto found = _held.find({key, type});
  const std::shared_ptr<void> asset = found == _held.end() ? nullptr : found->second.lock();
  return IsUsable(asset, type) ? asset : nullptr;
}

// A part that fails is reported and becomes null, so the asset around it can still load.
std::shared_ptr<void> AssetLoader::LoadPart(const std::function<std::shared_ptr<void>()>& load) {
  try {
    return load();
  } catch (const EndlessAsset&) {
    // A file that names itself twice would be read without end.
    throw;
  } catch (const std::exception&) {
    App::Current().ReportFailure(std::current_exception());
    return nullptr;
  }
}

std::shared_ptr<void> AssetLoader::Load(const std::string& key, std::type_index type,
                                        std::string_view suffixes, Decoder decode) {
  if (std::shared_ptr<void> held = Held(key, type)) return held;
  // _nested counts the loads that are under way within each other: 24 may be open, and the 25th
  // throws. AtEnd counts down on exceptions too.
  if (_nested >= MostNested) throw EndlessAsset("\"" + key + "\" needs itself");
  ++_nested;
  const AtEnd done([this] { --_nested; });
  std::shared_ptr<void> asset;
  try {
    asset = decode(Read(key, suffixes), key);
  } catch (const std::logic_error& error) {
    throw AssetError("\"" + key + "\": " + error.what());
  }
  // Reached only after decoding went well, so a failure leaves no entry. An expired entry may
  // still be there, hence the assignment.
  _held.insert_or_assign({key, type}, asset);
  return asset;
}

}  // namespace Zorvan
