/*
 * Holds an flock on a file or folder while the object lives, taken without waiting; closing the
 * descriptor releases it.
 */
#include "engine/store/FileLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <utility>

namespace Zorvan {

// If open fails, flock gets -1 and sets EBADF, so the lock is neither ours nor taken.
FileLock::FileLock(const std::string& path)
    : _file(std::filesystem::is_directory(path)
                ? open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)
                : open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)),
      _error(flock(_file, LOCK_EX | LOCK_NB) == 0 ? 0 : errno) {}

// The source is left with -1, so its destructor doesn't release the lock.
FileLock::FileLock(FileLock&& other) noexcept
    : _file(std::exchange(other._file, -1)), _error(other._error) {}

bool FileLock::IsTaken() const { return _error == EWOULDBLOCK; }

FileLock::~FileLock() {
  if (_file >= 0) close(_file);
}

}  // namespace Zorvan
