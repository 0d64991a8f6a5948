/*
 * Packs the source folders into bundles in the target folder, unless nothing has changed since the
 * last run. A listing of the sources, kept beside the target, tells that. Otherwise the models are
 * tried first, the bundles of the former catalogue are marked as fresh, the new ones are written,
 * and files that have been left untouched for an hour are removed. The listing is written last, so
 * it stands only for a run that came to its end.
 */
#include <chrono>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <set>
#include <vector>

#include "engine/assets/BundleWriter.h"
#include "engine/assets/Catalog.h"
#include "engine/device/DeviceInfo.h"
#include "engine/json/Json.h"
#include "engine/model/Glb.h"
#include "engine/model/SharedModel.h"
#include "engine/store/AtomicFile.h"
#include "engine/store/ReadFile.h"

namespace {

namespace fs = std::filesystem;

// Path, size and time stand for the file; its content is not read.
std::string StampOf(const fs::path& file) {
  return file.string() + " " + std::to_string(fs::file_size(file)) + " " +
         std::to_string(fs::last_write_time(file).time_since_epoch().count()) + "\n";
}

// Changes when any of the files does, or this program.
std::string ListingOf(const std::vector<std::string>& sources) {
  // A set, since directories are walked in no fixed order and the listing must come out the same
  // each time.
  std::set<std::string> lines{StampOf(fs::canonical("/proc/self/exe"))};
  for (const std::string& source : sources) {
    for (const auto& entry : fs::recursive_directory_iterator(source)) {
      if (entry.is_regular_file()) lines.insert(StampOf(entry.path()));
    }
  }
  std::string listing;
  for (const std::string& line : lines) listing += line;
  return listing;
}

// A model that the app can't read would be missing from somebody's wardrobe or home.
void RefuseBrokenModels(const std::vector<std::string>& sources) {
  // The faults are gathered, so one run names all broken models and not just the first.
  std::string faults;
  for (const std::string& source : sources) {
    for (const auto& entry : fs::recursive_directory_iterator(source)) {
      if (entry.path().extension() != ".glb") continue;
      try {
        Zorvan::SharedModel(Zorvan::ReadGlb(Zorvan::ReadFile(entry.path()).value()),
                            entry.path().filename());
      } catch (const std::exception& fault) {
        faults += entry.path().string() + ": " + fault.what() + "\n";
      }
    }
  }
  if (!faults.empty()) throw std::runtime_error("These models can't be read:\n" + faults);
}

// A city that runs has delivered these until now, and goes on for apps with the catalogue before.
void KeepFormerBundles(const fs::path& target, const std::string& version) {
  // Must be read before WriteBundles runs, while the catalogue is still that of the run before.
  const auto catalog = Zorvan::ReadFile(target / ("catalog_" + version + ".json"));
  if (!catalog) return;
  for (const auto& bundle : Zorvan::FromJson<Zorvan::Catalog>(*catalog).Bundles) {
    std::error_code isMissing;
    // The new time makes RemoveOldFiles spare the bundle, however long ago it was written. One
    // that is gone is passed over.
    fs::last_write_time(target / bundle.Name.Str(), fs::file_time_type::clock::now(), isMissing);
  }
}

void RemoveOldFiles(const fs::path& target) {
  const auto hourAgo = fs::file_time_type::clock::now() - std::chrono::hours(1);
  // Gathered first and removed afterwards, as it is unspecified whether a running iterator notices
  // removed files.
  std::vector<fs::path> old;
  for (const auto& entry : fs::recursive_directory_iterator(target)) {
    if (entry.is_regular_file() && entry.last_write_time() < hourAgo) old.push_back(entry);
  }
  for (const fs::path& file : old) fs::remove(file);
}

}  // namespace

// The build packs the downloadable assets with this program, for the version that it builds.
int main(int argc, char** argv) {
  if (argc < 3) {
    std::fprintf(stderr, "usage: %s TARGET SOURCE...\n", argv[0]);
    return 2;
  }
  try {
    const std::string target = argv[1];
    const std::vector<std::string> sources(argv + 2, argv + argc);
    const std::string listing = ListingOf(sources);
    // For the target "out" this is "out.packed", which lies outside the folder that RemoveOldFiles
    // goes through. If it is missing, the comparison fails and everything is packed.
    if (Zorvan::ReadFile(target + ".packed") == listing) return 0;
    RefuseBrokenModels(sources);
    // Gone before the target is touched: if a later step fails, the next run can't take the
    // half-done folder for finished.
    fs::remove(target + ".packed");
    const std::string version = Zorvan::DeviceInfo().AppVersion;
    KeepFormerBundles(target, version);
    Zorvan::WriteBundles(sources, target, version);
    RemoveOldFiles(target);
    Zorvan::WriteFileAtomically(target + ".packed", listing);
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
