#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Zorvan {

// A file on this device with the ids of what the user has seen already.
class LocalIdFile {
 public:
  explicit constexpr LocalIdFile(const char* path) : _path(path) {}

  // None when the file is missing; one that can't be read, such as that of an earlier version, is
  // empty.
  std::optional<std::vector<std::int64_t>> Load() const;
  std::optional<std::string> Read() const;
  static std::vector<std::int64_t> Parse(const std::string& text);
  void Save(const std::vector<std::int64_t>& ids) const;
  void Delete() const;

 private:
  const char* _path;
};

}  // namespace Zorvan
