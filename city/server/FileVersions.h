#pragma once

#include <cstdint>
#include <map>
#include <mutex>
#include <string>
#include <utility>

#include "engine/store/FileSlice.h"

namespace Zorvan {

// Short texts that follow from what is in files: an update writes them all anew, but changes few.
class FileVersions {
 public:
  // Reads it only when it has changed since the last time.
  std::string Of(const FileSlice& file);
  static std::string Of(std::string_view bytes);

 private:
  struct Known {
    std::int64_t Seconds = 0, Nanoseconds = 0;
    std::string Version;
  };

  std::mutex _mutex;
  // By their places on the disks.
  std::map<std::pair<std::uint64_t, std::uint64_t>, Known> _known;
};

}  // namespace Zorvan
