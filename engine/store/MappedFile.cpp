/*
 * Maps a regular file read-only and gives its bytes as a view, while MappedMemory owns the mapping
 * and ends it with the last copy of the MappedFile.
 */
#include "engine/store/MappedFile.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/core/AtEnd.h"
#include "engine/store/MappedMemory.h"

namespace Zorvan {

std::optional<MappedFile> MappedFile::Open(const std::string& path) {
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0) return std::nullopt;
  // A mapping outlives its descriptor, so the file can be closed on every way out, success
  // included.
  const AtEnd closed([file] { close(file); });
  struct stat status;
  if (fstat(file, &status) != 0 || !S_ISREG(status.st_mode)) return std::nullopt;
  std::optional<MappedFile> mapped(std::in_place);
  const auto size = static_cast<std::size_t>(status.st_size);
  if (size == 0) return mapped;  // an empty file can't be mapped
  void* memory = mmap(nullptr, size, PROT_READ, MAP_PRIVATE | MAP_POPULATE, file, 0);
  if (memory == MAP_FAILED) return std::nullopt;
  mapped->_memory = MappedMemory::Own(memory, size);
  mapped->_bytes = {static_cast<const char*>(memory), size};
  return mapped;
}

}  // namespace Zorvan
