/*
 * Keeps named credentials in a map and mirrors them in a text file that the constructor reads. Set
 * and Delete change a copy of the map and pass it to Replace, which writes the whole file before
 * it takes the copy over. With an empty path only the map changes.
 */
#include "engine/store/SecureStore.h"

#include <sys/stat.h>

#include <filesystem>
#include <fstream>

#include "engine/store/AtomicFile.h"
#include "engine/store/Base64.h"

namespace Zorvan {

// One entry a line: name and value in Base64, a blank between them.
SecureStore::SecureStore(std::string path) : _path(std::move(path)) {
  std::filesystem::create_directories(std::filesystem::absolute(_path).parent_path());
  std::ifstream file(_path);
  // Rights that were widened from outside, by a copied backup say, are narrowed again.
  if (file) chmod(_path.c_str(), 0600);
  std::string line;
  while (std::getline(file, line)) {
    // Base64 has no blanks, so the first one ends the name. Lines that have none or can't be
    // decoded are skipped, and the next change writes the file without them.
    const auto blank = line.find(' ');
    if (blank == std::string::npos) continue;
    const auto name = DecodeBase64(std::string_view(line).substr(0, blank));
    const auto value = DecodeBase64(std::string_view(line).substr(blank + 1));
    if (name && value) _entries[*name] = *value;
  }
}

std::string SecureStore::Get(std::string_view name) const {
  const auto found = _entries.find(name);
  return found == _entries.end() ? std::string() : found->second;
}

bool SecureStore::Has(std::string_view name) const {
  return _entries.contains(name);
}

void SecureStore::Set(std::string_view name, std::string_view value) {
  Entries entries = _entries;
  entries[std::string(name)] = value;
  Replace(std::move(entries));
}

void SecureStore::Delete(std::string_view name) {
  if (!Has(name)) return;
  Entries entries = _entries;
  entries.erase(std::string(name));
  Replace(std::move(entries));
}

void SecureStore::Replace(Entries entries) {
  if (!_path.empty()) {
    std::string lines;
    for (const auto& [name, value] : entries) {
      lines += EncodeBase64(name) + ' ' + EncodeBase64(value) + '\n';
    }
    // This must come before the map is replaced: when it throws, the old entries still stand.
    WriteFileAtomically(_path, lines, FileAccess::OwnerOnly);
  }
  _entries = std::move(entries);
}

}  // namespace Zorvan
