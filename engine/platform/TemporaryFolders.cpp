#include "engine/platform/TemporaryFolders.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <map>
#include <mutex>
#include <stdexcept>

#include "engine/store/FileLock.h"

namespace Zorvan {

namespace {

constexpr std::string_view FolderPrefix = "zorvan-app-";

std::mutex Mutex;
std::map<std::string, FileLock> Locks;

bool IsOfThisUser(const std::filesystem::path& folder) {
  struct stat info {};
  return lstat(folder.c_str(), &info) == 0 && S_ISDIR(info.st_mode) && info.st_uid == geteuid();
}

// Earlier versions named theirs "zorvan-" and six letters and didn't lock them. But each had its preferences
// open for as long as it ran, and SQLite holds a lock on this file while somebody has.
bool IsLeftByEarlierVersion(const std::filesystem::path& folder) {
  constexpr std::string_view Prefix = "zorvan-";
  const std::string name = folder.filename().string();
  if (!name.starts_with(Prefix) || name.size() != Prefix.size() + 6) return false;
  const int file = open((folder / "preferences.db-shm").c_str(), O_RDWR | O_NOFOLLOW | O_CLOEXEC);
  if (file < 0) return false;
  struct flock anybody {.l_type = F_WRLCK, .l_whence = SEEK_SET};
  const bool isFree = fcntl(file, F_GETLK, &anybody) == 0 && anybody.l_type == F_UNLCK;
  close(file);
  return isFree;
}

}  // namespace

std::string TemporaryFolders::Make() {
  static std::once_flag once;
  std::call_once(once, RemoveAbandoned);
  const std::string pattern =
      (std::filesystem::temp_directory_path() / FolderPrefix).string() + "XXXXXX";
  for (;;) {
    std::string path = pattern;
    if (!mkdtemp(path.data())) throw std::runtime_error("can't create a folder for the app's files");
    FileLock lock(path);
    // An app that starts at this moment may have taken it for abandoned. Where the folder is gone by
    // now, the lock has made a file.
    if (lock.IsTaken()) continue;
    if (!std::filesystem::is_directory(path)) {
      std::filesystem::remove(path);
      continue;
    }
    const std::lock_guard guard(Mutex);
    Locks.emplace(path, std::move(lock));
    return path;
  }
}

void TemporaryFolders::Remove(const std::string& path) {
  std::error_code ignored;
  std::filesystem::remove_all(path, ignored);
  const std::lock_guard guard(Mutex);
  Locks.erase(path);
}

void TemporaryFolders::RemoveAbandoned() {
  std::error_code ignored;
  for (const auto& entry :
       std::filesystem::directory_iterator(std::filesystem::temp_directory_path(), ignored)) {
    if (!IsOfThisUser(entry.path())) continue;
    const bool isOfAnApp = entry.path().filename().string().starts_with(FolderPrefix);
    if (!isOfAnApp && !IsLeftByEarlierVersion(entry.path())) continue;
    const FileLock lock(entry.path().string());
    if (lock.IsOurs()) std::filesystem::remove_all(entry.path(), ignored);
  }
}

}  // namespace Zorvan
