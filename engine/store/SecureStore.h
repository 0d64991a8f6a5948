#pragma once

#include <map>
#include <string>
#include <string_view>

namespace Zorvan {

// Credentials, in a file of their own that only its owner can read. Each change is written at
// once; it throws std::system_error, and changes nothing, when that fails.
class SecureStore {
 public:
  // In memory only.
  SecureStore() = default;
  explicit SecureStore(std::string path);

  // Empty when there is no such entry.
  std::string Get(std::string_view name) const;
  bool Has(std::string_view name) const;
  void Set(std::string_view name, std::string_view value);
  void Delete(std::string_view name);

 private:
  using Entries = std::map<std::string, std::string, std::less<>>;

  void Replace(Entries entries);

  std::string _path;
  Entries _entries;
};

}  // namespace Zorvan
