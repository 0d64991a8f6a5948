/*
 * Keeps a text record of which work made which files, and changes the folder and the record
 * together. The constructor locks the folder and reads the record; Enter and Strike then change
 * files first and save the record after, and the destructor gives the lock back. A file that two
 * works list stays until the last of them lets go of it.
 */
#include "studio/frame/Ledger.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <sstream>

#include "engine/store/AtomicFile.h"
#include "engine/store/ReadFile.h"

namespace Zorvan::Studio {

namespace fs = std::filesystem;

namespace {

// A line "stamp name" for each work, and below it its files, indented by a blank.
constexpr char FileName[] = "ledger.txt";

}  // namespace

Ledger::Ledger(fs::path folder) : _folder(std::move(folder)) {
  fs::create_directories(_folder);
  _lock = open(_folder.c_str(), O_RDONLY | O_CLOEXEC);
  if (_lock < 0) throw std::system_error(errno, std::generic_category(), _folder);
  // Blocks until any other holder has closed the folder. It comes before the reading, or the
  // record could be out of date by the time it is used.
  flock(_lock, LOCK_EX);

  std::istringstream lines(ReadFile(_folder / FileName).value_or(""));
  Entry* entry = nullptr;
  for (std::string line; std::getline(lines, line);) {
    // The first blank decides: "ab12 room/chair" has it at 4 and starts an entry, "
    // Room/chair.model" has it at 0 and adds a path to the entry above. So a stamp can't contain a
    // blank, but a name can.
    const std::size_t blank = line.find(' ');
    if (blank == 0 && entry) {
      entry->Paths.push_back(line.substr(1));
    } else if (blank != line.npos) {
      entry = &_entries[line.substr(blank + 1)];
      entry->Stamp = line.substr(0, blank);
    }
  }
}

Ledger::~Ledger() {
  close(_lock);
}

std::vector<std::string> Ledger::Works() const {
  std::vector<std::string> names;
  for (const auto& [name, entry] : _entries) names.push_back(name);
  return names;
}

bool Ledger::IsCurrent(const std::string& work, const std::string& stamp) const {
  const auto entry = _entries.find(work);
  return entry != _entries.end() && entry->second.Stamp == stamp &&
         std::ranges::all_of(entry->second.Paths,
                             [&](const std::string& path) { return fs::exists(_folder / path); });
}

void Ledger::Enter(const std::string& work, const std::string& stamp,
                   const std::map<std::string, std::string>& files) {
  Entry fresh{stamp, {}};
  for (const auto& [path, bytes] : files) {
    fs::create_directories((_folder / path).parent_path());
    // A missing file counts as different. One with the same bytes is left alone and keeps its
    // time.
    if (ReadFile(_folder / path) != bytes) WriteFileAtomically(_folder / path, bytes);
    fresh.Paths.push_back(path);
  }
  // Puts the new entry in place and walks through the paths of the old one.
  for (const std::string& path : std::exchange(_entries[work], fresh).Paths) {
    if (!files.contains(path) && OtherOwner(work, path).empty()) Remove(path);
  }
  // Until this point the record on disk holds the old stamp, so a run that breaks off doesn't pass
  // for finished.
  Save();
}

void Ledger::Strike(const std::string& work) {
  for (const std::string& path : _entries[work].Paths) {
    if (OtherOwner(work, path).empty()) Remove(path);
  }
  _entries.erase(work);
  Save();
}

std::string Ledger::OtherOwner(const std::string& work, const std::string& path) const {
  for (const auto& [name, entry] : _entries) {
    if (name != work && std::ranges::count(entry.Paths, path)) return name;
  }
  return {};
}

// A folder that is left empty goes too, or it would be packed as a bundle.
void Ledger::Remove(const std::string& path) const {
  std::error_code notEmpty;
  // For Room/interior/chair.model it tries the file, then Room/interior, then Room, and stops at
  // the first folder that isn't empty. The path is relative and ends as an empty one, so the art
  // folder itself stays.
  for (fs::path part = path; !part.empty() && !notEmpty; part = part.parent_path()) {
    fs::remove(_folder / part, notEmpty);
  }
}

void Ledger::Save() const {
  std::string text;
  for (const auto& [name, entry] : _entries) {
    text += entry.Stamp + " " + name + "\n";
    for (const std::string& path : entry.Paths) text += " " + path + "\n";
  }
  WriteFileAtomically(_folder / FileName, text);
}

}  // namespace Zorvan::Studio
