/*
 * Stores all files of a work as one pack, in a folder named by a hash of the work's name, under
 * the stamp as file name. Find gives them back only if the checksum still fits; a missing or
 * damaged pack counts as not found, so the caller has to make the work itself.
 */
#include "studio/frame/ArtCache.h"

#include <algorithm>
#include <cstdlib>
#include <vector>

#include "engine/store/AtomicFile.h"
#include "engine/store/Hash.h"
#include "engine/store/ReadFile.h"

namespace Zorvan::Studio {

namespace fs = std::filesystem;

namespace {

constexpr std::size_t MostOfAWork = 3;

// Each file is its path, its length and its bytes; a sum at the end tells a damaged store.
std::string Pack(const ArtCache::Files& files) {
  std::string packed;
  // The length is what lets the bytes contain line breaks: "xyz" at Room/a becomes the lines
  // Room/a and 3, then xyz, with the next path right behind it. A path can't contain a line break.
  for (const auto& [path, bytes] : files)
    packed += path + "\n" + std::to_string(bytes.size()) + "\n" + bytes;
  return packed + Sha256Hex(packed);
}

std::optional<ArtCache::Files> Unpack(std::string_view packed) {
  constexpr std::size_t SumLength = 64;
  if (packed.size() < SumLength) return std::nullopt;
  const std::string_view sum = packed.substr(packed.size() - SumLength);
  packed.remove_suffix(SumLength);
  // The parsing below relies on this check: lengths and line breaks are where Pack put them.
  if (Sha256Hex(packed) != sum) return std::nullopt;
  const auto line = [&] {
    const std::size_t end = packed.find('\n');
    const std::string text(packed.substr(0, end));
    packed.remove_prefix(end + 1);
    return text;
  };
  ArtCache::Files files;
  while (!packed.empty()) {
    const std::string path = line();
    const std::size_t length = std::stoull(line());
    files[path] = packed.substr(0, length);
    packed.remove_prefix(length);
  }
  return files;
}

}  // namespace

fs::path ArtCache::UsualFolder() {
  // A variable that is set but empty ends the search here with an empty path, which turns the
  // cache off.
  if (const char* chosen = std::getenv("ZORVAN_ART_CACHE")) return chosen;
  if (const char* caches = std::getenv("XDG_CACHE_HOME")) return fs::path(caches) / "zorvan-art";
  const char* home = std::getenv("HOME");
  return home ? fs::path(home) / ".cache/zorvan-art" : fs::path();
}

fs::path ArtCache::ShelfOf(const std::string& work) const {
  return _folder / Sha256Hex(work).substr(0, 24);
}

std::optional<ArtCache::Files> ArtCache::Find(const std::string& work,
                                              const std::string& stamp) const {
  const auto packed = _folder.empty() ? std::nullopt : ReadFile(ShelfOf(work) / stamp);
  return packed ? Unpack(*packed) : std::nullopt;
}

void ArtCache::Keep(const std::string& work, const std::string& stamp, const Files& files) const {
  if (_folder.empty()) return;
  try {
    const fs::path shelf = ShelfOf(work);
    fs::create_directories(shelf);
    WriteFileAtomically(shelf / stamp, Pack(files));
    std::vector<fs::path> kept;
    for (const auto& entry : fs::directory_iterator(shelf)) kept.push_back(entry.path());
    // Newest first, so that everything from index 3 on is oldest. The pack just written is counted
    // too. Find doesn't renew the time, so age runs from the writing and not from the last use.
    std::ranges::sort(kept, std::greater(), [](const fs::path& one) {
      return fs::last_write_time(one);
    });
    for (std::size_t i = MostOfAWork; i < kept.size(); ++i) fs::remove(kept[i]);
  } catch (const std::exception&) {
    // It is made anew next time.
  }
}

}  // namespace Zorvan::Studio
