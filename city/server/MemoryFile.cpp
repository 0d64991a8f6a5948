/*
 * Copies the bytes into an anonymous memfd and opens that again as a FileSlice.
 */
#include "city/server/MemoryFile.h"

#include <sys/mman.h>
#include <unistd.h>

#include <stdexcept>
#include <string>

#include "engine/core/AtEnd.h"

namespace Zorvan {

FileSlice MemoryFile(std::string_view bytes) {
  const int file = memfd_create("bytes", MFD_CLOEXEC);
  const AtEnd opened([file] { close(file); });
  while (!bytes.empty()) {
    const ssize_t written = write(file, bytes.data(), bytes.size());
    if (written <= 0) throw std::runtime_error("there is no memory for a file");
    bytes.remove_prefix(static_cast<std::size_t>(written));
  }
  // Opening the /proc path makes a second open file, which stands at position 0 and outlasts the
  // close of `file` on return.
  auto whole = FileSlice::Open("/proc/self/fd/" + std::to_string(file));
  if (!whole) throw std::runtime_error("a file in memory can't be read");
  return std::move(*whole);
}

}  // namespace Zorvan
