#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

struct ZipEntry {
  std::string Name;
  std::string Bytes;

  bool operator==(const ZipEntry&) const = default;
};

// Archives in memory, deflated. Both throw std::runtime_error.
std::string WriteZip(const std::vector<ZipEntry>& entries);
// A small archive can hold any amount, so it must say that all of it fits into `mostBytes`.
std::vector<ZipEntry> ReadZip(std::string_view archive, std::size_t mostBytes);

}  // namespace Zorvan
