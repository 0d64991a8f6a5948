#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

// Several files in one, as they are downloaded together.
class Bundle {
 public:
  using Files = std::map<std::string, std::string, std::less<>>;

  static std::string Write(const Files& files);
  // None when the bytes are no whole bundle.
  static std::optional<Bundle> Read(std::string bytes);

  const std::string_view* Find(std::string_view key) const;

 private:
  std::string _bytes;
  std::map<std::string, std::string_view, std::less<>> _files;
};

}  // namespace Zorvan
