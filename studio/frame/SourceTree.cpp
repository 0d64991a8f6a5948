/*
 * Walks from a source file through everything it uses and sums that up as one hash and one latest
 * time. StateOf follows the paths, while Open reads each file once and remembers it, so many works
 * can share one tree cheaply. Edits made after a file was first opened go unnoticed by the same
 * tree.
 */
#include "studio/frame/SourceTree.h"

#include <set>

#include "engine/store/Hash.h"
#include "engine/store/ReadFile.h"

namespace Zorvan::Studio {

namespace fs = std::filesystem;

namespace {

// A plain search of the text, without a preprocessor: includes in angle brackets are left out, and
// those inside comments or inactive branches count.
std::vector<std::string> IncludesOf(const std::string& text) {
  constexpr std::string_view opening = "#include \"";
  std::vector<std::string> paths;
  for (auto at = text.find(opening); at != text.npos; at = text.find(opening, at)) {
    at += opening.size();
    paths.push_back(text.substr(at, text.find('"', at) - at));
  }
  return paths;
}

}  // namespace

SourceTree::State SourceTree::StateOf(const std::string& sourceFile) {
  const std::string first = fs::path(sourceFile).lexically_proximate(_root).generic_string();
  if (!fs::exists(_root / first)) throw std::runtime_error("can't find " + sourceFile);

  // Each path is followed once, so headers that include each other come to an end. The set is
  // sorted, so the hash doesn't depend on the order of the walk.
  std::set<std::string> reached{first};
  for (std::vector<std::string> open{first}; !open.empty();) {
    const File& file = Open(open.back());
    open.pop_back();
    for (const std::string& used : file.Uses) {
      if (reached.insert(used).second) open.push_back(used);
    }
  }
  State state;
  for (const std::string& path : reached) {
    state.Hash += Open(path).Own.Hash;
    state.ChangedAt = std::max(state.ChangedAt, Open(path).Own.ChangedAt);
  }
  state.Hash = Sha256Hex(state.Hash);
  return state;
}

const SourceTree::File& SourceTree::Open(const std::string& path) {
  const auto [entry, isNew] = _files.try_emplace(path);
  File& file = entry->second;
  if (!isNew) return file;
  const auto text = ReadFile(_root / path);
  // A path that isn't below the root stays as an empty entry, with no hash and the earliest time.
  if (!text) return file;
  file.Own.Hash = Sha256Hex(*text);
  // A text file changes the hash but not the time, as it needs no compiling.
  if (!path.ends_with(".txt")) file.Own.ChangedAt = fs::last_write_time(_root / path);
  file.Uses = IncludesOf(*text);
  if (path.ends_with(".h")) {
    for (std::string& source : SourcesOf(path)) file.Uses.push_back(std::move(source));
  }
  return file;
}

std::vector<std::string> SourceTree::SourcesOf(const std::string& header) const {
  const fs::path folder = fs::path(header).parent_path();
  const std::string stem = fs::path(header).stem();
  std::vector<std::string> sources;
  for (const auto& entry : fs::directory_iterator(_root / folder)) {
    const std::string name = entry.path().filename();
    if (!name.starts_with(stem) || !name.ends_with(".cpp")) continue;
    // For Tune.h, TuneDrums.cpp counts as a part of it unless there is a TuneDrums.h; Tune.cpp
    // always counts.
    if (name != stem + ".cpp" && fs::exists(fs::path(entry).replace_extension(".h"))) continue;
    sources.push_back((folder / name).generic_string());
  }
  return sources;
}

}  // namespace Zorvan::Studio
