#include "city/server/FileVersions.h"

#include <sys/stat.h>

#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

// Anybody can ask for the version of a film, and reading that takes long.
constexpr std::size_t LargestFile = 32 << 20;

}  // namespace

std::string FileVersions::Of(const FileSlice& file) {
  struct stat status {};
  if (file.Size() > LargestFile || fstat(file.Descriptor(), &status) != 0) return "";
  const timespec& changed = status.st_ctim;
  const std::lock_guard lock(_mutex);
  Known& known = _known[{status.st_dev, status.st_ino}];
  if (known.Version.empty() || known.Seconds != changed.tv_sec ||
      known.Nanoseconds != changed.tv_nsec)
    known = {changed.tv_sec, changed.tv_nsec, Of(file.Bytes())};
  return known.Version;
}

std::string FileVersions::Of(std::string_view bytes) {
  return Sha256Hex(bytes).substr(0, 16);
}

}  // namespace Zorvan
