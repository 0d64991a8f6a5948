#pragma once

#include <cstddef>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

// The files that a key may stand for: it may have the file's suffix, another or none.
class FilesByKey {
 public:
  // How many there are by now that differ from it only in their suffix.
  std::size_t Add(const std::string& file);
  // Sorted.
  std::vector<std::string> Find(std::string_view key) const;

 private:
  // By what they are called without their suffix.
  std::map<std::string, std::set<std::string>, std::less<>> _files;
};

}  // namespace Zorvan
