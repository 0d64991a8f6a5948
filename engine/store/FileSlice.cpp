/*
 * Opens a regular file once and hands out views of it, each with its own start and size over one
 * shared descriptor that closes with the last view. Reads name their position, so views don't
 * disturb each other. Only a view of the whole file keeps the path, which linking needs.
 */
#include "engine/store/FileSlice.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <stdexcept>

namespace Zorvan {

std::optional<FileSlice> FileSlice::Open(const std::string& path) {
  // A pipe would wait for somebody to write.
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK);
  if (file < 0) return std::nullopt;
  FileSlice whole;
  whole._path = path;
  whole._file = std::shared_ptr<const int>(new int(file), [](const int* opened) {
    close(*opened);
    delete opened;
  });
  struct stat status {};
  if (fstat(file, &status) != 0 || !S_ISREG(status.st_mode)) return std::nullopt;
  // Whoever sends it should find the next piece in memory, not wait for the disk.
  posix_fadvise(file, 0, 0, POSIX_FADV_SEQUENTIAL);
  whole._size = static_cast<std::size_t>(status.st_size);
  return whole;
}

FileSlice FileSlice::Part(std::size_t start, std::size_t size) const {
  FileSlice part = *this;
  // Both values are cut to this slice: of one at 100 with 50 bytes, Part(20, 100) starts at 120
  // with 30, and Part(80, 10) is empty at 150.
  part._start += std::min(start, _size);
  part._size = std::min(size, _size - std::min(start, _size));
  if (part._size < _size) part._path.clear();
  return part;
}

std::string FileSlice::Bytes() const {
  std::string bytes(_size, '\0');
  for (std::size_t done = 0; done < _size;) {
    const ssize_t read = pread(*_file, &bytes[done], _size - done,
                               static_cast<off_t>(_start + done));
    if (read <= 0) throw std::runtime_error("a file has become shorter while it was read");
    done += static_cast<std::size_t>(read);
  }
  return bytes;
}

bool FileSlice::LinkTo(const std::string& path) const {
  // link fails when the name exists, so the new link gets a side name first and the rename puts it
  // in the target's place in one step.
  const std::string linked = path + ".link";
  std::remove(linked.c_str());
  return !_path.empty() && link(_path.c_str(), linked.c_str()) == 0 &&
         std::rename(linked.c_str(), path.c_str()) == 0;
}

}  // namespace Zorvan
