/*
 * Keeps files below one folder and takes their paths relative to it. Paths to read, write, list or
 * delete first go through FullPath, which throws std::invalid_argument when one leads out of the
 * folder. Writes use a temporary file and a rename, so readers don't meet half a file. What List
 * returns can be given back to Read or Delete.
 */
#include "engine/store/FileStore.h"

#include <filesystem>

#include "engine/store/AtomicFile.h"
#include "engine/store/ReadFile.h"
#include "engine/text/Ascii.h"

namespace Zorvan {

namespace fs = std::filesystem;

FileStore::FileStore(const std::string& folder) {
  fs::path path = fs::absolute(folder).lexically_normal();
  // A trailing slash leaves an empty last part, so "/a/b/" is cut back to "/a/b".
  if (!path.has_filename()) path = path.parent_path();
  fs::create_directories(path);
  _folder = path.string();
}

std::string FileStore::FullPath(std::string_view path) const {
  // Joining keeps a full path as it is.
  const fs::path full = (fs::path(_folder) / path).lexically_normal();
  // In /srv/data, "a/../b" gives "b" and passes, while "../b" stays "../b" and is refused. The
  // folder itself passes too, so Delete has its own check. A zero byte would cut the path short in
  // system calls.
  const fs::path inside = full.lexically_relative(_folder);
  if (inside.empty() || *inside.begin() == ".." || path.find('\0') != std::string_view::npos) {
    throw std::invalid_argument("The path leaves the folder: " + std::string(path));
  }
  return full.string();
}

std::optional<std::string> FileStore::Read(std::string_view path) const {
  return ReadFile(FullPath(path));
}

void FileStore::Write(std::string_view path, std::string_view bytes) const {
  const std::string full = FullPath(path);
  // The temporary file is made beside the target, so the folder must exist first.
  fs::create_directories(fs::path(full).parent_path());
  WriteFileAtomically(full, bytes);
}

bool FileStore::Exists(std::string_view path) const {
  std::error_code ignored;
  return fs::exists(FullPath(path), ignored);
}

std::int64_t FileStore::Size(std::string_view path) const {
  std::error_code error;
  const auto size = fs::file_size(FullPath(path), error);
  return error ? 0 : static_cast<std::int64_t>(size);
}

void FileStore::CreateFolder(std::string_view path) const {
  fs::create_directories(FullPath(path));
}

void FileStore::Delete(std::string_view path) const {
  const std::string full = FullPath(path);
  // An empty path is a slip, not a wish to lose everything.
  if (fs::path(full) / "" == fs::path(_folder) / "") {
    throw std::invalid_argument("DeleteAll empties the folder, Delete doesn't.");
  }
  fs::remove_all(full);
}

void FileStore::DeleteAll(std::span<const std::string> kept) const {
  for (const auto& entry : fs::directory_iterator(_folder)) {
    // Only names at the top are compared; a kept folder keeps all that is in it.
    const std::string name = entry.path().filename().string();
    if (std::find(kept.begin(), kept.end(), name) == kept.end()) fs::remove_all(entry.path());
  }
}

std::vector<std::string> FileStore::List(std::string_view folder,
                                         std::string_view extension) const {
  std::vector<std::string> files;
  std::error_code error;
  // A folder that is missing sets the error and gives an empty list. Folders below this one aren't
  // searched.
  for (const auto& entry : fs::directory_iterator(FullPath(folder), error)) {
    const std::string found = entry.path().extension().string();
    if (!entry.is_regular_file(error)) continue;
    if (!extension.empty() && !Ascii::IsSame(found, extension)) continue;
    files.push_back(entry.path().lexically_relative(_folder).string());
  }
  std::sort(files.begin(), files.end());
  return files;
}

std::int64_t FileStore::FreeMegabytes() const {
  // A value set here answers in place of the disk.
  if (_freeMegabytes) return *_freeMegabytes;
  std::error_code error;
  const auto space = fs::space(_folder, error);
  return error ? 0 : static_cast<std::int64_t>((space.available + 1023) / (1024 * 1024));
}

}  // namespace Zorvan
