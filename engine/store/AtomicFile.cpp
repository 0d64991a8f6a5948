/*
 * Replaces a file by writing the new bytes under a temporary name in the same folder, flushing
 * them to the disk and renaming the result over the target. A failed write or rename removes the
 * temporary file and throws with the errno of the step that failed. A process killed in between
 * leaves a .tmp file, which the clean-up finds by that ending.
 */
#include "engine/store/AtomicFile.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <filesystem>
#include <system_error>

namespace Zorvan {

namespace {

constexpr const char* Unfinished = ".tmp";

[[noreturn]] void ThrowLastError(const std::string& path) {
  throw std::system_error(errno, std::generic_category(), "Can't write " + path);
}

bool WriteAll(int file, std::string_view bytes) {
  while (!bytes.empty()) {
    // One call may take only a part of the bytes, so the view shrinks by what was taken until it
    // is empty.
    const ssize_t count = write(file, bytes.data(), bytes.size());
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) return false;
    bytes.remove_prefix(static_cast<std::size_t>(count));
  }
  // Without this, a power failure after the rename could leave the final name with missing
  // content.
  return fsync(file) == 0;
}

}  // namespace

void WriteFileAtomically(const std::string& path, std::string_view bytes, FileAccess access) {
  // Two writers of one file must not share a temporary name.
  static std::atomic<unsigned> counter = 0;
  const std::string temporary =
      path + "." + std::to_string(getpid()) + "-" + std::to_string(++counter) + Unfinished;

  const mode_t mode = access == FileAccess::OwnerOnly ? 0600 : 0644;
  const int file = open(temporary.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, mode);
  if (file < 0) ThrowLastError(path);
  // A left-over of an earlier run may have been opened: its rights are set anew.
  const bool isWritten = fchmod(file, mode) == 0 && WriteAll(file, bytes);
  // close and unlink may overwrite errno, so the cause is kept across both.
  const int error = errno;
  close(file);
  if (!isWritten || rename(temporary.c_str(), path.c_str()) != 0) {
    errno = isWritten ? errno : error;
    const int reason = errno;
    unlink(temporary.c_str());
    errno = reason;
    ThrowLastError(path);
  }
}

void RemoveUnfinishedFiles(const std::string& folder) {
  std::error_code error;
  // Collected first, so that the folder doesn't change while the iterator walks it.
  std::vector<std::filesystem::path> unfinished;
  std::filesystem::recursive_directory_iterator entry(folder, error);
  for (; !error && entry != end(entry); entry.increment(error)) {
    if (entry->path().extension() == Unfinished) unfinished.push_back(entry->path());
  }
  for (const std::filesystem::path& file : unfinished) std::filesystem::remove(file, error);
}

}  // namespace Zorvan
