/*
 * Turns source folders into bundles named by their hash, and a catalogue that lists them.
 * WriteBundles first takes out the folders that are only copied; the places of the remaining names
 * are the numbers by which assets refer to bundles. The files of each name are then merged, packed
 * and written, while their keys go to the catalogue and to BundleReferences. The catalogue is
 * written last, so a run that fails the check of references leaves bundles behind but no new
 * catalogue.
 */
#include "engine/assets/BundleWriter.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>
#include <stdexcept>
#include <vector>

#include "engine/assets/Bundle.h"
#include "engine/assets/BundleLabels.h"
#include "engine/assets/BundleReferences.h"
#include "engine/assets/Catalog.h"
#include "engine/json/Json.h"
#include "engine/store/AtomicFile.h"
#include "engine/store/Hash.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {

namespace {

namespace fs = std::filesystem;

// The folders that this label stands for are in no bundle: each of their files is served by itself.
constexpr char Apart[] = "apart";

// A source need not have the folder. Where two sources have the same path, the later one
// overwrites the earlier.
void CopyFiles(const fs::path& folder, const fs::path& target) {
  if (!fs::is_directory(folder)) return;
  fs::copy(folder, target, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
}

// The set merges folders of one name and sorts them, so the bundles' numbers don't hang on the
// order in which the file system lists folders.
std::vector<std::string> FoldersIn(const std::vector<std::string>& sources) {
  std::set<std::string> names;
  for (const std::string& source : sources) {
    for (const auto& entry : fs::directory_iterator(source)) {
      const std::string name = entry.path().filename();
      if (entry.is_directory() && !name.starts_with('.')) names.insert(name);
    }
  }
  return {names.begin(), names.end()};
}

void AddFiles(Bundle::Files& files, const fs::path& folder) {
  if (!fs::is_directory(folder)) return;
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    auto bytes = ReadFile(entry.path());
    if (!bytes) throw std::runtime_error("can't read " + entry.path().string());
    // The key is the path below the folder, with '/' on every platform. A later source replaces a
    // file of the same key.
    files[entry.path().lexically_relative(folder).generic_string()] = std::move(*bytes);
  }
}

}  // namespace

void WriteBundles(const std::vector<std::string>& sources, const std::string& target,
                  const std::string& version) {
  fs::create_directories(target);
  const BundleLabels labels(ReadFile(sources.at(0) + "/labels.txt").value_or(""));
  std::vector<std::string> names = FoldersIn(sources);
  // Has to come before the first use of indexOf, because erasing shifts the places that it
  // returns. A bundle that needs an "apart" folder ends in indexOf's exception, as that name is
  // gone.
  std::erase_if(names, [&](const std::string& name) {
    if (!labels.Of(name).contains(Apart)) return false;
    for (const std::string& source : sources) {
      CopyFiles(fs::path(source) / name, fs::path(target) / name);
    }
    return true;
  });
  const auto indexOf = [&](const std::string& name) {
    const auto found = std::ranges::find(names, name);
    if (found == names.end()) throw std::runtime_error("labels.txt names no folder: " + name);
    return static_cast<std::int32_t>(found - names.begin());
  };

  Catalog catalog;
  catalog.Bundles.Edit();
  catalog.Assets.Edit();
  std::map<std::string, std::string> owners;
  BundleReferences references;
  for (const std::string& name : names) {
    Bundle::Files files;
    for (const std::string& source : sources) AddFiles(files, fs::path(source) / name);
    const std::string bytes = Bundle::Write(files);
    const std::string hash = Sha256Hex(bytes);
    // Changed content gets a new file name, so a bundle of an earlier run isn't overwritten by a
    // different one.
    const std::string fileName = name + "_" + hash.substr(0, 16) + ".bundle";
    WriteFileAtomically(target + "/" + fileName, bytes);
    catalog.Bundles.Add(
        {.Name = fileName, .Hash = hash, .Size = static_cast<std::int64_t>(bytes.size())});

    CatalogAsset asset;
    // The bundle's own number must go in first. With the folders Basics and Rooms and the line
    // "Rooms < Basics", assets of Rooms get 1, 0.
    asset.Bundles.Add(indexOf(name));
    for (const std::string& needed : labels.NeedsOf(name)) asset.Bundles.Add(indexOf(needed));
    for (const std::string& label : labels.Of(name)) asset.Labels.Add(label);
    for (const auto& [key, content] : files) {
      // Which of the two showed would hang on the folders' names.
      const auto [owner, isNew] = owners.emplace(key, name);
      if (!isNew) throw std::runtime_error(key + " is in " + owner->second + " and in " + name);
      asset.Key = key;
      catalog.Assets.Add(asset);
      references.Add(name, key, content);
    }
  }
  if (const std::string late = references.Unannounced(labels); !late.empty()) {
    throw std::runtime_error("These would be fetched after the announced download:\n" + late);
  }
  // The hash is taken while Id is still empty, and only then becomes the Id. The .hash file below
  // differs from it: that one covers the indented text, Id included, just as it is written.
  catalog.Id = Sha256Hex(ToJson(catalog)).substr(0, 32);
  const std::string json = ToJson(catalog, JsonStyle::Indented);
  const std::string path = target + "/catalog_" + version;
  WriteFileAtomically(path + ".json", json);
  WriteFileAtomically(path + ".hash", Sha256Hex(json));
}

}  // namespace Zorvan
