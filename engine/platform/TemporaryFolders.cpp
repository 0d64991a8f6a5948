#include "engine/platform/TemporaryFolders.h"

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
    // An app that starts at this moment may have taken it for abandoned.
    if (lock.IsTaken() || !std::filesystem::exists(path)) continue;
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
    const bool isOfAnApp = entry.path().filename().string().starts_with(FolderPrefix);
    if (!isOfAnApp || !IsOfThisUser(entry.path())) continue;
    const FileLock lock(entry.path().string());
    if (lock.IsOurs()) std::filesystem::remove_all(entry.path(), ignored);
  }
}

}  // namespace Zorvan
